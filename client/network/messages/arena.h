// The arena, and the shops that take its points.
#pragma once

#include "network/messages/Reward.h"

#include <tuple>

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

// Whose goods: they are told and sold by the same messages.
enum class PrestigeShop : int { Arena = 1, Tower = 2, War = 3 };

namespace exchange {

struct Left {
    int id = 0;  // A row of the shop's table.
    int left = -1;  // Exchanges; -1: as many as he wants.
    int64_t had = 0;  // How many he owns of what it gives.

    void fields(auto& field)
    {
        field("id", id);
        field("num1", left);
        field("had", had);
    }
};

struct List {
    using Form = NumberedReply;
    std::vector<Left> goods;
    int64_t money = 0;  // What he has to pay with.

    void fields(auto& field)
    {
        field("1", goods);
        field("2", money);
    }
};

struct getData {
    static constexpr auto route = "arena/excList";
    using Reply = List;
    std::optional<PrestigeShop> shopType;  // Without it, the arena's.

    PrestigeShop shop() const { return shopType.value_or(PrestigeShop::Arena); }
    void fields(auto& field) { field("shopType", shopType); }
};

struct Exchanged {
    using Form = NumberedReply;
    Left goods;
    std::vector<FullBag> fullBags;  // Then nothing was exchanged.
    int64_t money = 0;

    void fields(auto& field)
    {
        field("1", goods);
        field("2", fullBags, std::vector<FullBag>());
        field("3", money);
    }
};

struct exchange {
    static constexpr auto route = "arena/exchange";
    using Reply = Exchanged;
    int id = 0;
    std::optional<PrestigeShop> shopType;
    int num = 1;

    PrestigeShop shop() const { return shopType.value_or(PrestigeShop::Arena); }
    void fields(auto& field)
    {
        field("id", id);
        field("shopType", shopType);
        field("num", num);
    }
    auto touches() const { return std::tuple(getData{shopType}); }
};

}
