// The masters of a place in the line-up, who reward a hero whose things are all well kept. Tells why not when
// they aren't open for the player, or nobody there reads two books.
#pragma once

#include <functional>

class Game;

void openMasters(Game&, int pos, std::function<void()> closed = {});
