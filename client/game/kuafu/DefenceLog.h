// Who has attacked the player, and how it went. `mayFight` tells him when he can't take revenge today.
#pragma once

#include <functional>

class Game;

void openDefenceLog(Game&, std::function<bool()> mayFight);
