// Meridians.
#pragma once

#include "network/Message.h"

namespace channel {

struct info {
    static constexpr auto route = "channel/main";
    void fields(auto&) { }
};

struct upgrade {
    static constexpr auto route = "channel/lvUp";
    std::optional<int> t;  // The kind, while none is chosen.
    void fields(auto& field) { field("t", t); }
};

struct reset {
    static constexpr auto route = "channel/reset";
    void fields(auto&) { }
};

}

// For developers.
struct gmAddStar {
    static constexpr auto route = "channel/addStar";
    using Reply = Done<NumberedReply>;
    std::string num = "1000";
    void fields(auto& field) { field("num", num); }
};
