// How strong the parties of the tower must be, so that players get past each when they have its level.
#pragma once

#include "Teams.h"

void weighFloors(const Teams&);  // Writes content/world/rules/tower_strength.json.
int climbedBy(const Fighters&, Dice&);  // So many floors, one after the other.
