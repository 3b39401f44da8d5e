// Many beginners side by side: how they get on, and with what they come to each stage.
#pragma once

#include "Teams.h"

void showBeginners();  // How often they lose to each stage, and for how long one holds them.
std::map<int, std::vector<Fighters>> beginnersTeams();  // By stage.
