// The challenge dungeons.
#pragma once

#include "network/Message.h"

struct HuoDongFuBenList {
    static constexpr auto route = "actbattle/actPveState";
    void fields(auto&) { }
};

struct actPve {
    static constexpr auto route = "actbattle/actPve";
    int aid = 0;
    std::optional<int> sysId;
    std::optional<int> npc;
    std::optional<int> npcLv;
    std::optional<std::string> fmt;  // Who fights; without it, the line-up.

    void fields(auto& field)
    {
        field("aid", aid);
        field("sysId", sysId);
        field("npc", npc);
        field("npcLv", npcLv);
        field("fmt", fmt);
    }
};

struct buyActTimes {
    static constexpr auto route = "actbattle/actBuy";
    int aid = 0;
    int act = 2;

    void fields(auto& field)
    {
        field("aid", aid);
        field("act", act);
    }
};

struct JingyingFuBenList {
    static constexpr auto route = "actbattle/elite";
    void fields(auto&) { }
};

struct elitePve {
    static constexpr auto route = "actbattle/elitePve";
    int id = 0;
    std::optional<int> npc;  // The wave.

    void fields(auto& field)
    {
        field("id", id);
        field("npc", npc);
    }
};

struct buyEliteTimes {
    static constexpr auto route = "actbattle/buyElite";
    void fields(auto&) { }
};

struct buyZhenShenTimes {
    static constexpr auto route = "actbattle/buyRealBodyBattleCnt";
    void fields(auto&) { }
};

namespace challengeFuben {

struct actDetail {
    static constexpr auto route = "actbattle/actDetail";
    int aid = 0;
    int sysId = 0;

    void fields(auto& field)
    {
        field("aid", aid);
        field("sysId", sysId);
    }
};

struct save {
    static constexpr auto route = "actbattle/save";
    int aid = 0;
    std::string fmt;
    int sysId = 0;

    void fields(auto& field)
    {
        field("aid", aid);
        field("fmt", fmt);
        field("sysId", sysId);
    }
};

struct rbPveBattle {
    static constexpr auto route = "actbattle/rbPveBattle";
    int id = 0;
    int npc = 0;
    std::string fmt;

    void fields(auto& field)
    {
        field("id", id);
        field("npc", npc);
        field("fmt", fmt);
    }
};

// Whether what can be won has room.
struct check {
    static constexpr auto route = "actbattle/check";
    int aid = 0;
    void fields(auto& field) { field("aid", aid); }
};

}

inline actPve HuoDongBattle(int aid, int npc)
{
    return {.aid = aid, .npc = npc};
}

inline elitePve JingyingFuBenBattle(int id, int npc)
{
    return {id, npc};
}

inline elitePve JingYingBattle(int id)
{
    return {id};
}
