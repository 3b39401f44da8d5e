// What the wheel of the treasure hunt can bring.
#pragma once

#include "server/game/Luck.h"

struct HuntPrize : Prize {
    int place = 1;  // Of the wheel.
};
std::vector<HuntPrize> huntPrizes(
    int wish);  // 1 to 4: what stands in the places that the player chooses for.
