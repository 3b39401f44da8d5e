// The challenge dungeons.
#pragma once

#include "network/messages/TeamSlot.h"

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

// Who may fight in a dungeon, and how the team stands that was saved for it.
struct DungeonCardEntry {
    ObjectId cardId = 0;  // The hero.
    int resId = 0;
    int star = 1;
    int cls = 0;
    int level = 1;
    int pos = 0;  // His place on the board, 1 to 6. Anything else: he isn't in the team.
    int order = 0;  // His place in the list of the team, from 1.
    int64_t initLife = 0, life = 0;
    int anger = 0;

    void fields(auto& field)
    {
        field("cardId", cardId);
        field("resId", resId);
        field("star", star);
        field("cls", cls);
        field("level", level);
        field("pos", pos, 0);
        field("order", order, 0);
        field("initLife", initLife, 0);
        field("life", life, 0);
        field("anger", anger, 0);
    }
};

struct ActivityDetailReply {
    using Form = ReturnReply;
    int64_t attrack = 0;  // The team's power,
    int level = 0;  // and what opens the dungeon's harder kinds.
    std::vector<DungeonCardEntry> cards;

    void fields(auto& field)
    {
        field("attrack", attrack);
        field("level", level);
        field("cards", cards);
    }
};

namespace challengeFuben {

struct actDetail {
    static constexpr auto route = "actbattle/actDetail";
    using Reply = ActivityDetailReply;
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
