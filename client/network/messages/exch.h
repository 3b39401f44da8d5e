// The exchange activity.
#pragma once

#include "network/Message.h"

namespace exchangeSystem {

struct getExchangeList {
    static constexpr auto route = "exch/list";
    void fields(auto&) { }
};

struct giftPreView {
    static constexpr auto route = "exch/award";
    void fields(auto&) { }
};

struct refresh {
    static constexpr auto route = "exch/refresh";
    int id = 0;
    void fields(auto& field) { field("exchId", id); }
};

struct exchange {
    static constexpr auto route = "exch/exch";
    int id = 0;
    void fields(auto& field) { field("exchId", id); }
};

}
