// What heroes and pets have in common on the way to their next class.
#pragma once

#include "network/messages/card.h"

class Game;
class Node;

void showAdvanceCosts(Game&, Node& place, const std::vector<AdvanceCost>&);  // In place of those before.
bool isEnough(const std::vector<AdvanceCost>&);

// The light that gathers before what has become of them is shown. Nothing can be touched until it bursts.
void playAdvance(Node& window, std::function<void()> burst);
