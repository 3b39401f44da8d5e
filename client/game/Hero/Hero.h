// A hero that somebody has, for all who show him, and what his owner does with him. What has become of him
// stands in HeroModel and FormationModel when the window has closed.
#pragma once

#include "network/messages/Ids.h"

#include <functional>

class Game;

struct HeroView {
    int resId = 0;  // His card.
    ObjectId objId = 0;  // 0: nobody has him, and the window tells what his card says.
    std::function<void()> change = {};  // With it the window has a button that leads to others for his place.
    bool isNew = false;  // He has only just come: there is much to read and nothing to press.
};
void openHeroInfo(Game&, const HeroView&, std::function<void()> closed = {});
void openHeroEnhance(Game&, ObjectId hero, std::function<void()> closed = {});
void openHeroAdvance(Game&, ObjectId hero, std::function<void()> closed = {});
