// How the others come into the world and grow. Features see them as people() does (server/game/People.h).
#pragma once

#include "server/World.h"

void makeOthers(World&);  // Those who were there before anybody looked.
void growOlder(World&);  // To what they have become by today.
const std::vector<int64_t>& others(World&);  // Their ids; none as long as nobody has looked.

// Makes of a role what a typical player has at this level; with more or less zeal, more or less of it.
void train(Role&, int level, double zeal = 1);
