// Another try for today: asks what it costs, and buys it. DungeonModel hears what came of it.
#pragma once

#include <functional>

class Game;
class Node;

void buyEliteTry(Game&, const Node& owner);
void buyActivityTry(Game&, int activity, const Node& owner);
void buyTrueBodyTry(Game&, const Node& owner);
