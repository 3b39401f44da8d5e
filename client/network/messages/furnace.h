// The refining furnace.
#pragma once

#include "network/messages/Ids.h"

namespace split {

struct status {
    static constexpr auto route = "furnace/flist";
    void fields(auto&) { }
};

struct refine {
    static constexpr auto route = "furnace/furnace";
    std::string t;  // A LIAN_HUA_TYEP.
    std::vector<ObjectId> ids;

    void fields(auto& field)
    {
        field("type", t);
        field("ids", ids);
    }
};

struct reborn {
    static constexpr auto route = "furnace/reborn";
    std::string t;
    ObjectId id = 0;

    void fields(auto& field)
    {
        field("type", t);
        field("id", id);
    }
};

}
