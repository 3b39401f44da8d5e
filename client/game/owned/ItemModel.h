// What lies in the bag, a store for each tab. Books have their own, since each of them is one of its kind.
#pragma once

#include "game/owned/Stacks.h"

struct ItemModel final : Stacks<getBag> {
    explicit ItemModel(Game& game)
        : Stacks(game)
    {
        game.server.onReply<ItemUsed>(*this, [this](const ItemUsed& used) { set(used.bags.items); });
    }
};

struct GiftModel final : Stacks<gift::list> {
    explicit GiftModel(Game& game)
        : Stacks(game)
    {
        game.server.onReply<ItemUsed>(*this, [this](const ItemUsed& used) { set(used.bags.gifts); });
    }
};
