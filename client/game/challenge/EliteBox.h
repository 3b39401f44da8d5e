// A step of the elite ladder: who stands there, what he pays and may drop, and the way into the fight.
#pragma once

class Game;

void openElite(Game&, int step);
