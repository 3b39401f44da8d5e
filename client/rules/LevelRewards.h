// Rewards as the rows of tables name them. Some grow with a level, the player's or a boss's: "fix" + "ratio"
// × level, without a fraction.
#pragma once

#include "network/messages/Reward.h"

#include <algorithm>

// Of a row whose columns stand side by side; they have other names from table to table.
inline std::vector<RewardTriple> rewardsOf(const auto& types, const auto& ids, const auto& counts)
{
    std::vector<RewardTriple> rewards;
    for (size_t i = 0; i < ids.size(); i++)
        rewards.push_back({ITEM_TYPE(types[i]), ids[i], counts[i]});
    return rewards;
}
template <class Row> std::vector<RewardTriple> rewardsOf(const Row& row)
{
    return rewardsOf(row.rewardTypes, row.rewardIds, row.rewardNums);
}

inline int levelCount(double fixed, double each, int level)
{
    return Message::asCount(fixed + each * level + 1e-9);  // 0.1 × 30 is 3, whatever the binary digits say.
}

// Those that grow:
//     levelRewards(row.rewardTypes, row.rewardIds, row.fix, row.ratio, player.m_level)
inline std::vector<RewardTriple> levelRewards(
    const auto& types, const auto& ids, const auto& fixed, const auto& each, int level)
{
    std::vector<RewardTriple> rewards;
    for (size_t i = 0; i < std::min(types.size(), ids.size()); i++)
        rewards.push_back({ITEM_TYPE(types[i]), ids[i], levelCount(fixed[i], each[i], level)});
    return rewards;
}
