// The top lists.
#pragma once

#include "network/Message.h"

struct sendRankListReq {
    static constexpr auto route = "rank/list";
    int listType = 0;
    void fields(auto& field) { field("type", listType); }
};
