// Martial-art books.
#pragma once

#include "network/messages/packet.h"

struct sendKongFuQiangHuaRes {
    static constexpr auto route = "gong/lvUp";
    int op = 1;  // 1 shows what it would bring, 2 does it.
    std::string cids;  // Joined ids. The book, then those that it is fed with.

    void fields(auto& field)
    {
        field("op", op);
        field("cids", cids);
    }
};

namespace skill {

struct refine {
    static constexpr auto route = "gong/propUp";
    int op = 1;  // 1 shows, 2 does.
    ObjectId id = 0;

    void fields(auto& field)
    {
        field("op", op);
        field("id", id);
    }
};

struct sell {
    static constexpr auto route = "gong/sell";
    using Reply = Sold;
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("cids", ids); }
    auto touches() const { return std::tuple(getKongFuList()); }
};

}
