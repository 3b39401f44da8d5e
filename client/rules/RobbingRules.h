// What robbing the rich brings: silver for the damage done, and more at each tier.
#pragma once

#include <cstdint>

namespace RobbingRules {

constexpr int dungeon = 1;  // Among the activities.
constexpr int rounds = 5;

int64_t silver(int64_t damage);

}
