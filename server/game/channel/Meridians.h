// Meridians of a role, and the stars that open them.
#pragma once

#include "network/messages/channel.h"
#include "server/game/Adds.h"

// Whoever hands out stars adds all that a role has ever won:
//     const Adds<WonStars> campaign([](Role& role, WonStars& stars) { stars.count += starsOf(role); });
struct WonStars {
    int count = 0;
};

struct Meridians {
    static constexpr auto part = "meridians";
    int kind = 0;  // 0: none is chosen.
    int opened = 0;  // How often a point was opened since.
    int spent = 0;  // Stars.

    void fields(auto& field)
    {
        field("kind", kind);
        field("opened", opened);
        field("spent", spent);
    }
};

channel::State meridians(Role&);  // As messages tell them.
