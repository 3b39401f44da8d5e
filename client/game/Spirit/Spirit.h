// Orbs of true qi, for all who show one, and what their owner does with them. What has become of one stands
// in SpiritModel and FormationModel when the window has closed.
#pragma once

#include "game/owned/ThingView.h"

class Game;

void openSpiritInfo(Game&, int orb, std::function<void()> closed = {});  // What its kind does.
void openSpirit(Game&, const ThingView&, std::function<void()> closed = {});
void openSpiritUpgrade(Game&, ObjectId orb, std::function<void()> closed = {});
