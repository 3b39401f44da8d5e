// What an action refuses in words of its own, because a player can meet it by ordinary taps. Rows of the
// error table that several features share; those of one alone stand beside it.
#pragma once

#include "server/Handler.h"

namespace Error {
enum : int {
    Outdated = 2800003,  // What the player sees has changed meanwhile, as after a midnight.
    Told = 2800004,  // The text that refuse() is given is all he reads.
};
}
