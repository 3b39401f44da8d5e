// What the player owns.
#pragma once

#include "network/Message.h"

// For developers: adds n of an item. Kind 0 are the currencies: 1 gold, 2 silver, 3 stamina.
struct gmAdd {
    static constexpr auto route = "packet/gmAdd";
    using Reply = Done<NumberedReply>;
    std::string id;
    std::string n;
    std::string t;

    void fields(auto& field)
    {
        field("id", id);
        field("n", n);
        field("t", t);
    }
};
