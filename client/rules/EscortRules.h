// What an escort costs and brings: numbers of the settings' table by name, and a cart's load.
#pragma once

#include "data/data_config_yabiao_config_yabiao.h"
#include "data/data_yabiao_jiangli_yabiao_jiangli.h"
#include "rules/LevelRewards.h"

namespace EscortRules {

constexpr int best = 4;  // Of the carts, from 1.
constexpr double room = 220;  // Seconds, in which a cart goes as far as it is high with its words.

enum Setting {  // Rows of the table.
    FreeRoll = 1,  // Then one for each roll that costs gold, up to
    LastRoll = 7,
    Pause = 8,  // Seconds between two looks at other carts.
    MostCarts = 9,
    NoonBonus = 10,
    EveningBonus = 11,
    Escorts = 12,  // A day.
    Robberies = 13,  // The same.
    RobbedAtMost = 14,  // A cart.
    Loss = 15,  // Percent of the load at each robbery.
    Minutes = 16,
    HurryPrice = 17,
    RollPrice = 18,
    BestPrice = 19,
    Bonus = 21,  // Percent of the usual load.
};

inline const std::vector<int>& values(Setting setting)
{
    return table<data_config_yabiao_config_yabiao>()[setting].value;
}
inline int value(Setting setting)
{
    return values(setting).at(0);
}

inline std::vector<RewardTriple> load(int quality, int level)
{
    const auto& row = table<data_yabiao_jiangli_yabiao_jiangli>()[quality];
    return levelRewards(row.rewardTypes, row.rewardIds, row.fix, row.ratio, level);
}

}
