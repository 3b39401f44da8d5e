// Who fights for the player in the war of servers.
#pragma once

#include "network/messages/cross.h"

#include <functional>

class Game;
class Node;

// Shows whom the player is about to attack. He goes with the team of last time, or puts together another one.
// `askAnew` is called when he is back from the fight, and when he has chosen from an old list.
struct WarFoe {
    cross::Player player;
    cross::crossPvp::Why why = cross::crossPvp::Challenge;
    std::string sign;
};
void openWarFoe(Game&, const WarFoe&, std::function<void()> askAnew);

// Lets him choose who fights while he is away, and in the finals.
void arrangeDefence(Game&, const Node& owner);
