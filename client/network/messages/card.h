// Heroes: looking at them, making them stronger, selling them.
#pragma once

#include "network/messages/Ids.h"

struct lockHero {
    static constexpr auto route = "card/lock";
    ObjectId id = 0;
    int lock = 0;  // 1 locks, 0 unlocks.

    void fields(auto& field)
    {
        field("id", id);
        field("lock", lock);
    }
};

struct sendSellCardRes {
    static constexpr auto route = "card/sell";
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("cids", ids); }
};

struct getJinJieRes {
    static constexpr auto route = "card/clsUp";
    std::string op = "1";  // "1" shows what the next class takes, "2" takes the step.
    ObjectId id = 0;

    void fields(auto& field)
    {
        field("op", op);
        field("id", id);
    }
};

struct getCardQianghuaRes {
    static constexpr auto route = "card/lvUp";
    int op = 1;  // 1 shows what it would bring, 2 does it.
    std::string cids;  // Joined ids. The hero, then those that he is fed with.

    void fields(auto& field)
    {
        field("op", op);
        field("cids", cids);
    }
};

struct getXiaHunQianghuaRes {
    static constexpr auto route = "card/soulUp";
    int op = 1;  // 1 shows, 2 does.
    ObjectId id = 0;
    int n = 1;

    void fields(auto& field)
    {
        field("op", op);
        field("id", id);
        field("n", n);
    }
};

struct getPlayerInfo {
    static constexpr auto route = "card/uinfo";
    void fields(auto&) { }
};

namespace hero {

struct info {
    static constexpr auto route = "card/msg";
    ObjectId cid = 0;
    void fields(auto& field) { field("cid", cid); }
};

struct shentongUpgrade {
    static constexpr auto route = "card/shenUp";
    ObjectId cid = 0;
    int ind = 0;  // The talent's tree, from 0.

    void fields(auto& field)
    {
        field("id", cid);
        field("ind", ind);
    }
};

struct shentongReset {
    static constexpr auto route = "card/shenReset";
    ObjectId cid = 0;
    void fields(auto& field) { field("id", cid); }
};

}
