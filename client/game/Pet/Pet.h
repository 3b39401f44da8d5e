// What a kind of pet is like, for all who show one.
#pragma once

#include <functional>

class Game;

void openPetInfo(Game&, int pet, std::function<void()> closed = {});
