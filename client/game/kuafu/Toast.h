// Lets the player drink to the champions with one of his cups, or with ten. `drunk` hears how many it took.
#pragma once

#include <functional>

class Game;

void openToast(Game&, int cups, std::function<void(int spent)> drunk);
