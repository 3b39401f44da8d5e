// True qi: collecting and changing it.
#pragma once

#include "network/messages/Ids.h"

namespace spirit {

struct start {
    static constexpr auto route = "yuan/collect";
    std::optional<int> t;  // Who collects. Without it, only how things stand.
    void fields(auto& field) { field("t", t); }
};

struct nbstart {
    static constexpr auto route = "yuan/useItem";
    void fields(auto&) { }
};

struct upgrade {
    static constexpr auto route = "yuan/lvUp";
    ObjectId id = 0;
    std::vector<ObjectId> ids;  // What it is fed with.

    void fields(auto& field)
    {
        field("id", id);
        field("ids", ids);
    }
};

struct converts {
    static constexpr auto route = "yuan/exchangeExp";
    std::string ids;  // Qualities, with commas.
    void fields(auto& field) { field("ids", ids); }
};

struct resolves {
    static constexpr auto route = "yuan/exchangeItem";
    int count = 0;
    void fields(auto& field) { field("count", count); }
};

}
