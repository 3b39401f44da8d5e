// What heroes and pets have in common on the way to their next class.
#pragma once

#include "network/messages/card.h"

class Game;
class Node;

void showAdvanceCosts(Game&, Node& place, const std::vector<AdvanceCost>&);  // In place of those before.
bool isEnough(const std::vector<AdvanceCost>&);

// A row of what has become of them.
template <class Layout> void showRise(Layout& layout, size_t row, int64_t before, int64_t after)
{
    layout.before[row]->setText(std::to_string(before));
    layout.after[row]->setText(std::to_string(after));
    layout.up[row]->setVisible(after > before);
}

// The light that gathers before what has become of them is shown. Nothing can be touched until it bursts.
void playAdvance(Node& window, std::function<void()> burst);
