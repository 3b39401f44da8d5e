// What the world's dragon and a guild's leave to whom, by rank of damage: the client shows it, the server
// pays it.
#pragma once

#include "data/data_boss_boss.h"
#include "data/data_boss_qinglong_boss_qinglong.h"
#include "rules/LevelRewards.h"

inline std::vector<RewardTriple> dragonRewards(const data_boss_boss& row, int level)
{
    constexpr int s_silver = 2;  // It is counted a level.
    std::vector<RewardTriple> rewards;
    for (size_t i = 0; i < row.itemid.size(); i++)
        rewards.push_back({ITEM_TYPE(row.type[i]), row.itemid[i],
            row.num[i]
                * (ITEM_TYPE(row.type[i]) == ITEM_TYPE::daoju && row.itemid[i] == s_silver ? level : 1)});
    return rewards;
}

inline std::vector<RewardTriple> dragonRewards(const data_boss_qinglong_boss_qinglong& row, int dragon)
{
    return levelRewards(row.type, row.itemid, row.fix, row.ratio, dragon);
}
