// The arena, and the shops that take its points.
#pragma once

#include "network/Message.h"

struct getArenaData {
    static constexpr auto route = "arena/list";
    void fields(auto&) { }
};

struct getArenaRank {
    static constexpr auto route = "arena/rlist";
    void fields(auto&) { }
};

struct ArenaBattle {
    static constexpr auto route = "arena/dare";
    int rank = 0;
    void fields(auto& field) { field("rank", rank); }
};

struct sendCheckRankList {
    static constexpr auto route = "arena/check";
    std::string acc2;
    int rank = 0;

    void fields(auto& field)
    {
        field("acc2", acc2);
        field("rank", rank);
    }
};

struct getRewardCenter {
    static constexpr auto route = "arena/reward";
    using Reply = Done<NumberedReply>;
    void fields(auto&) { }
};

namespace exchange {

struct getData {
    static constexpr auto route = "arena/excList";
    std::optional<int> shopType;  // An ExchangeShop. Without it, the arena's.
    void fields(auto& field) { field("shopType", shopType); }
};

struct exchange {
    static constexpr auto route = "arena/exchange";
    int id = 0;
    std::optional<int> shopType;
    int num = 1;

    void fields(auto& field)
    {
        field("id", id);
        field("shopType", shopType);
        field("num", num);
    }
};

}
