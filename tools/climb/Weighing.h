// How strong the foes of each stage must be, so that it is won about when a player has their level.
#pragma once

#include "network/messages/BattleRecord.h"

// Writes content/world/weights.json, and the tower's. What players of lower levels meet stays as it is.
void weighAll(int fromLevel);
bool isUndecided(const BattleRecord&);  // Somebody still stood on both sides.
void compareTeams();  // Prints how far very different line-ups of equal cost come.
