// The world boss.
#pragma once

#include "network/Message.h"

namespace worldBoss {

struct history {
    static constexpr auto route = "bossbattle/history";
    void fields(auto&) { }
};

struct rank {
    static constexpr auto route = "bossbattle/top";
    void fields(auto&) { }
};

struct state {
    static constexpr auto route = "bossbattle/state";
    void fields(auto&) { }
};

struct pay {
    static constexpr auto route = "bossbattle/pay";
    int use = 0;  // 1 and 2 inspire, for silver and gold; 3 revives.
    void fields(auto& field) { field("use", use); }
};

struct battle {
    static constexpr auto route = "bossbattle/pve";
    void fields(auto&) { }
};

struct result {
    static constexpr auto route = "bossbattle/result";
    void fields(auto&) { }
};

}
