// What only developers may ask of the server's clock.
#pragma once

#include "network/messages/usr.h"

// Lets it run ahead. The answer tells the new time, as hearts do.
struct passTime {
    static constexpr auto route = "usr/gmTime";
    using Reply = HeartReply;
    int64_t seconds = 0;
    void fields(auto& field) { field("seconds", seconds); }
};
