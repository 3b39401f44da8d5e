// What the tournament's ranks bring at the end of a week.
#pragma once

#include "network/messages/Reward.h"

struct data_biwu_jiangli_biwu_jiangli;

namespace TournamentRules {

std::vector<RewardTriple> rewards(const data_biwu_jiangli_biwu_jiangli& ranks, int level);  // Of the player.
std::vector<RewardTriple> rewards(int rank, int level);

}
