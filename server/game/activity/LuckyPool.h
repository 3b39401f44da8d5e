// The points of luck that the lucky pool is drawn with. In one run of it hiring heroes brings them, in the
// next summoning pets. Both return how many there were; none while it's closed or wants the other.
#pragma once

#include "network/messages/shop.h"
#include "server/game/Luck.h"

int gatherLuck(Role&, Recruiting, int draws);
int gatherLuckOfPets(Role&, int draws);

const std::vector<Prize>& luckyPrizes(int ring);  // Of the common one, 1, or the super one, 2.
