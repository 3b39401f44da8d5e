// Whether the player has left for another screen that waits for its answer. Until then he sees the old one.
#pragma once

#include <functional>

class Game;
class Node;

bool isOnTheWay(Game&);

// News that lead from this screen to another wait until nothing has come of the way that he has chosen
// himself.
void whenHeStays(Game&, Node& screen, std::function<void()> lead);
