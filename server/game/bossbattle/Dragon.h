// The world's dragon, who wakes every evening, and whom everybody fights together.
#pragma once

#include "server/game/bossbattle/BossFight.h"

namespace Dragon {

BossFight& fight(World&);  // As it stands now; while he sleeps, the last one.
int untilAwake(World&);  // Seconds; 0: he is awake.
std::vector<RewardTriple> rewards(int rank, int level);

}
