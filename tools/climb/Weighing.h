// How strong the foes of each stage must be, so that it is won about when a player has their level.
#pragma once

void weighStages();  // Writes content/world/weights.json.
void compareTeams();  // Prints how far very different line-ups of equal cost come.
