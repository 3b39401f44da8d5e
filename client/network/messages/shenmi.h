// The mystery shop.
#pragma once

#include "network/Message.h"

namespace shenmi {

struct getData {
    static constexpr auto route = "shenmi/list";
    int refresh = 2;  // 1 draws other goods.
    void fields(auto& field) { field("refresh", refresh); }
};

struct checkTime {
    static constexpr auto route = "shenmi/verify";
    void fields(auto&) { }
};

struct exchange {
    static constexpr auto route = "shenmi/exchange";
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

}
