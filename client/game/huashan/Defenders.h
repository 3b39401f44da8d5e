// Who holds a floor of the tower. From here the player sends a team against them.
#pragma once

#include "network/messages/swordfight.h"

#include <functional>

class Game;

// Fought: the window has gone, and the record waits to be seen.
void openDefenders(Game&, const TowerState&, int floor, std::function<void(const TowerFought&)> fought);

std::string towerMemo(const Game&, std::string_view what);  // The name of a setting that each role has.
inline constexpr std::string_view chosenTeam = "huashan_form_info";
