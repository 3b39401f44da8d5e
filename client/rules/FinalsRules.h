// The finals of the war of servers as both ends know them. Their four rounds, from 1, leave 8, 4, 2 players
// and the champion of sixteen; a window for bets goes before each.
#pragma once

#include "data/data_kuafu_configelse_kuafu_configelse.h"
#include "network/messages/cross.h"

namespace FinalsRules {

constexpr int players = 16, rounds = 4;

constexpr int leftAfter(int round)
{
    return players >> round;
}
constexpr int betsOn(WarStage stage)  // The round that can be bet on, 0 for none.
{
    const int since = int(stage) - int(WarStage::BetOn16);
    return stage >= WarStage::BetOn16 && stage <= WarStage::BetOn2 && since % 2 == 0 ? since / 2 + 1 : 0;
}
constexpr int over(WarStage stage)  // So many have been fought.
{
    return stage < WarStage::Of16 ? 0 : std::min(rounds, (int(stage) - int(WarStage::Of16)) / 2 + 1);
}

enum Amount { Stake = 9, Winnings = 10, OneCup = 11, TenCups = 13 };
inline RewardTriple amount(Amount of)
{
    const auto& row = table<data_kuafu_configelse_kuafu_configelse>()[int(of)];
    return {ITEM_TYPE(row.type.value_or(0)), row.item.value_or(0), row.num.value_or(0)};
}

}
