// The album of heroes, equipment and books that the player has had.
#pragma once

#include "network/Message.h"

struct getHandBook {
    static constexpr auto route = "handbook/getAll";
    void fields(auto&) { }
};

// For developers: every hero there is.
struct gmAddAllCard {
    static constexpr auto route = "gmCard/allCard";
    using Reply = Done<NumberedReply>;
    void fields(auto&) { }
};
