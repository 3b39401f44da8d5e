// What the buildings of a guild cost and need, and whom it has room for.
#pragma once

#include "constant/Guild.h"

#include <cstdint>
#include <optional>

namespace GuildRules {

int highest(GUILD_BUILD_TYPE);  // 0 for those that can't be raised.
int64_t cost(GUILD_BUILD_TYPE, int level);  // Of the next level, in the guild's funds.

struct Need {
    GUILD_BUILD_TYPE building;
    int level;
};
std::optional<Need> need(GUILD_BUILD_TYPE, int level);  // What must stand before the next level.

int room(int hall);  // Members, by the hall's level.

}
