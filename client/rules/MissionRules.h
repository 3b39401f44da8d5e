// The kinds of missions, as tables number them.
#pragma once

#include "rules/LevelRewards.h"

namespace MissionRules {
enum Category { Daily = 1, Road = 2, Carnival = 3 };
}
