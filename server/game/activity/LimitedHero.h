// Whom the page of limited heroes brings, and how often.
#pragma once

#include "server/game/Luck.h"

std::vector<int> limitedHeroes(int day);  // Those of its week, the one who is sure first.
std::vector<Prize> limitedPrizes(int day);
