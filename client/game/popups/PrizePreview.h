// What a game of luck can bring, four things in a row; a tap on one tells what it is:
//
//     openPrizes(m_game, rewardEntries(slot.rewards));
#pragma once

#include "utility/RewardEntry.h"

class Game;

void openPrizes(Game&, std::vector<RewardEntry>);
void openPrizePool(Game&, int pool);  // All of a row of data_daojuku_daojuku.
