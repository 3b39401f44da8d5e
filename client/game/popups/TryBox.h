// Asks before today's tries are bought: "是否花费 50元宝 购买一次 精英副本 的挑战次数？"
//     askForTry(m_game, {.name = "@Elite", .price = 50, .bought = 1, .limit = 3}, *this, [this] { buy(); });
// Who can't pay, or has bought all that the day allows, is told so and may think again. Whoever opens the
// question adds a Refresher and closes it when another offer holds, as after midnight.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

class Game;
class Node;
class ShadeLayer;

struct TryOffer {
    std::string name = {};  // What is tried; without it, this stage.
    int64_t price = 0;  // In gold.
    std::optional<int> tokens = {};  // Reset tokens that he has, where one of them does as well.
    std::optional<int> bought = {}, limit = {};  // Purchases today.
    int left = 0;  // Tries that he still has.
    bool operator==(const TryOffer&) const = default;
};
ShadeLayer& askForTry(Game&, const TryOffer&, const Node& owner, std::function<void()> buy);
