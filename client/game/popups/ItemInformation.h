// What a thing is, over all that the player sees: one call for every kind of thing.
//     ItemInformation::open(m_game, reward);
//     ItemInformation::open(m_game, {.type = ITEM_TYPE::xiake, .id = 101}, {.curNum = 12, .limitNum = 80});
// Nothing below reacts meanwhile, so a second one can't be opened by a tap.
#pragma once

#include "utility/RewardEntry.h"

#include <functional>

class Game;
class Node;

namespace ItemInformation {

struct Counter {
    int curNum = 0, limitNum = 0;  // Owned and needed.
};

void open(Game&, const RewardEntry&, Counter = {});

// Tells the owner, if he is still there, once it is closed.
void open(Game&, const RewardEntry&, const Node& owner, std::function<void()> endFunc);

}
