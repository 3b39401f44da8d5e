// The favour register.
#pragma once

#include "network/Message.h"

namespace jianghu {

struct list {
    static constexpr auto route = "road/list";
    void fields(auto&) { }
};

struct send {
    static constexpr auto route = "road/use";
    int cardId = 0;
    std::optional<int> itemId;  // Without it, all gifts.
    int multi = 2;  // 2 one gift, 1 all of them.

    void fields(auto& field)
    {
        field("cardId", cardId);
        field("itemId", itemId);
        field("multi", multi);
    }
};

}
