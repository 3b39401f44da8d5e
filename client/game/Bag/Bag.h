// What others open of the bag. The screen itself is GAME_STATE::STATE_BEIBAO; told 1 or 2 it shows things or
// books.
#pragma once

#include <functional>

class Game;
class Node;

// Uses things that lie in the bag, and asks before what has to be asked: how many, which one of several, a
// name.
void useThing(Game&, int item, const Node& owner);

// What the owner of a gift may choose from, for all who show one.
void openGiftChoice(Game&, int gift, std::function<void()> closed = {});
