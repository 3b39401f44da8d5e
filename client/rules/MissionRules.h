// What tables say of missions and chests.
#pragma once

#include "network/messages/Reward.h"

// Of a row with its rewards in rewardTypes, rewardIds and rewardNums.
template <class Row> std::vector<RewardTriple> rewardsOf(const Row& row)
{
    std::vector<RewardTriple> rewards;
    for (size_t i = 0; i < row.rewardIds.size(); i++)
        rewards.push_back({ITEM_TYPE(row.rewardTypes[i]), row.rewardIds[i], row.rewardNums[i]});
    return rewards;
}

namespace MissionRules {
enum Category { Daily = 1, Road = 2, Carnival = 3 };
}
