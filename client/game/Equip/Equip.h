// A piece of equipment that somebody has, for all who show one, and what its owner does with it. What has
// become of it stands in EquipModel and FormationModel when the window has closed.
#pragma once

#include "game/owned/ThingView.h"

class Game;

void openEquipInfo(Game&, const ThingView&, std::function<void()> closed = {});
void openStrengthen(Game&, ObjectId piece, std::function<void()> closed = {});
void openBaptize(Game&, ObjectId piece, std::function<void()> closed = {});

// What the quench screen is told: STATE_CULIAN_MAIN.
struct QuenchPlace {
    int pos = 1;  // Of the line-up,
    int subpos = 1;  // and the equipment there, 1 to 4.
};
