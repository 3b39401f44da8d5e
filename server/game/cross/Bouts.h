// The finals as rows of lists tell them.
#pragma once

#include "server/game/cross/Finals.h"

namespace War {

Finals& enterFinals(Role&);  // Refuses before the sixteen are known.
cross::Bout::Fighter fighter(Role& viewer, const Standing&);

}
