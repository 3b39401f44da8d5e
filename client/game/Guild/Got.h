// What a player gets from his guild.
#pragma once

#include "network/messages/Reward.h"

class Game;

void takeIn(Game&);  // Asks for what the player has now, where a reply doesn't tell it.
void showGot(Game&, const std::vector<RewardTriple>&);  // The same, and shows what he got, if it is anything.
