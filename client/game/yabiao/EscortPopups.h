// What opens over the road: the choice of a cart, a cart seen closely, and what an escort has brought.
#pragma once

#include "network/messages/detainDart.h"

#include <functional>

class Game;
class ShadeLayer;

// Closes when a cart was sent, which is told with its quality and key.
void openCartChoice(
    Game&, const yaBiaoSystem::CartChoice&, std::function<void(int quality, const std::string& key)> sent);

void openCartLoad(Game&, const std::vector<RewardTriple>&);

struct CartCalls {
    std::function<void()> ended;  // It was no longer on its way.
    std::function<void(
        const yaBiaoSystem::CartRobbery&, const yaBiaoSystem::CartDetail::Cart&, int levelBefore)>
        fought;
};
ShadeLayer& openCart(Game&, const yaBiaoSystem::CartEntry&, const yaBiaoSystem::CartDetail&, CartCalls);
