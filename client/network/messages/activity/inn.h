// Rests at the inn, once at noon and once in the evening.
#pragma once

#include "network/Message.h"
#include "network/messages/PlayerNumbers.h"

namespace nbHuodong {

struct state {
    static constexpr auto route = "usr/sleep";
    struct Reply {
        using Form = NumberedReply;
        int open = 0;  // Above 0: he may rest now.
        void fields(auto& field) { field("1", open); }
    };
    void fields(auto&) { }
};

struct sleep {
    static constexpr int gain = 50;  // Stamina.
    static constexpr auto route = "usr/sleepOp";
    struct Reply {
        using Form = NumberedReply;
        int stamina = 0;  // After resting.
        void fields(auto& field) { field("1", stamina); }
        PlayerNumbers changes() const { return {.tili = stamina}; }
    };
    void fields(auto&) { }
    auto touches() const { return std::tuple(state()); }
};

}
