// What heroes are hired with: gold, or silver as long as a store examines the game. Those who are there for a
// few days always take gold.
#pragma once

#include "game/Player.h"
#include "network/messages/shop.h"

struct ShopCoin {
    explicit ShopCoin(const Player& player, Recruiting kind = Recruiting::Great)
        : isGold(kind == Recruiting::Limited || player.isAppOpen("appstore"))
        , held(isGold ? player.m_gold : player.m_silver)
    {
    }
    const bool isGold;
    const int64_t held;
    const std::string_view name = isGold ? "@Goldlabel" : "@SilverLabel";
    const std::string_view picture = isGold ? "theme/gold.png" : "theme/silver.png";
    const std::string_view tooLittle = isGold ? "@PriceEnough" : "@SilverCoinEnough";
};
