// Opens the war of servers at some time of its week, for samples.
#pragma once

#include <functional>

class Game;
class Role;

Game& enterWar(int weekday, int hour,
    const std::function<void(Role&)>& change = {});  // 1, Monday, to 7. Before its door.
Game& openWar(int weekday, int hour, const std::function<void(Role&)>& change = {});
