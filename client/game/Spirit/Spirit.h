// What a kind of orb (true qi) does, for all who show one.
#pragma once

#include <functional>

class Game;

void openSpiritInfo(Game&, int orb, std::function<void()> closed = {});
