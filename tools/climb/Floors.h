// How strong the parties of the tower must be, so that players get past each when they have its level.
#pragma once

void weighFloors();  // Writes content/world/rules/tower_strength.json, and tells how far players come.
