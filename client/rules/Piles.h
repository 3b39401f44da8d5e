// Three chests with silver bring one pile of it.
#pragma once

#include "network/messages/Reward.h"

// Each kind once, in the order in which it came first.
std::vector<RewardTriple> piled(const std::vector<RewardTriple>&);
