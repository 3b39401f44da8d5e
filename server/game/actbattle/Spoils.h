// What a won dungeon brings besides money: some of what it shows.
#pragma once

#include "network/messages/Reward.h"
#include "server/Dice.h"

std::vector<RewardTriple> eliteSpoils(const std::vector<RewardTriple>& shown, Dice&);
std::vector<RewardTriple> activitySpoils(const std::vector<RewardTriple>& shown, int difficulty, Dice&);

// Silver and hero souls, as much as some fights on a stage of this level.
std::vector<RewardTriple> dungeonPay(int level);
