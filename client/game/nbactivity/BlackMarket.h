// The market behind the treasure hunt, over its page. The page hears how many points are left.
#pragma once

#include <cstdint>
#include <functional>

class Game;
class Node;

void openBlackMarket(Game&, Node& page, std::function<void(int64_t points)> changed);
