// A hero that somebody has, for all who show him.
#pragma once

#include "network/messages/Ids.h"

#include <functional>

class Game;

struct HeroView {
    int resId = 0;  // His card.
    ObjectId objId = 0;
};
void openHeroInfo(Game&, const HeroView&, std::function<void()> closed = {});
