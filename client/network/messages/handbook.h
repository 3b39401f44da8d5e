// The album of heroes, equipment and books that the player has had.
#pragma once

#include "network/Message.h"

struct Collected {  // Rows of their tables.
    using Form = ReturnReply;
    std::vector<int> card, equip, gong;

    void fields(auto& field)
    {
        field("card", card);
        field("equip", equip);
        field("gong", gong);
    }
};

struct getHandBook {
    static constexpr auto route = "handbook/getAll";
    using Reply = Collected;
    void fields(auto&) { }
};

// For developers: every hero there is.
struct gmAddAllCard {
    static constexpr auto route = "gmCard/allCard";
    using Reply = Done<NumberedReply>;
    void fields(auto&) { }
};
