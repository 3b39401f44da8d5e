// How strong the foes of each stage must be, so that it is won about when a player has their level.
#pragma once

// Writes content/world/weights.json, and the tower's. What players of lower levels meet stays as it is.
void weighAll(int fromLevel);
void weighFirst();  // Only the stages that beginners come to.
