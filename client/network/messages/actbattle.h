// The challenge dungeons: the elite ladder, the activity dungeons and the true bodies.
#pragma once

#include "network/messages/BattleRecord.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/TeamSlot.h"
#include "network/messages/packet.h"
#include "network/messages/swordfight.h"

// What is left of today's tries, and what another one costs.
struct DungeonTries {
    int left = 0;
    int bought = 0;
    int price = 0;
    int limit = 0;  // So many may be bought a day.

    void fields(auto& field)
    {
        field("surplusCnt", left);
        field("buyCnt", bought);
        field("spend", price);
        field("limit", limit, 0);
    }
};

// After buying one. Activities don't tell how many are left.
struct DungeonTryBought {
    using Form = ReturnReply;
    int left = 0, bought = 0, price = 0;
    int64_t gold = 0;

    void fields(auto& field)
    {
        field("surplusCnt", left, 0);
        field("buyCnt", bought);
        field("spend", price);
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

// A wave of a fight, of which dungeons have up to three. What is won comes with the last.
struct DungeonFought {
    using Form = NumberedReply;
    struct Waves {
        BattleRecord first;  // One at a time.
        void entries(auto& entry) { entry(first); }
    } waves;
    std::vector<RewardTriple> things, coins;
    struct Next {
        int wave = 0;  // The one just fought; 0 when there are no more.
        void entries(auto& entry) { entry(wave); }
    } next;
    int64_t damage = 0;  // To the rich.
    int64_t power = 0;  // Of those who fought.

    void fields(auto& field)
    {
        field("2", waves);
        field("3", things, std::vector<RewardTriple>());
        field("4", coins, std::vector<RewardTriple>());
        field("5", next);
        field("6", damage, 0);
        field("8", power, 0);
    }
    const BattleRecord& record() const { return waves.first; }
    int nextWave() const { return next.wave ? next.wave + 1 : 0; }
};

// --- Activities ---

struct ActivityDungeonState {
    DungeonTries tries;
    int openCnt = 0;  // Above 0: it is open today.
    int itemId = 0;  // Its ticket, good for another try,
    int num = 0;  // and how many the player has.

    void fields(auto& field)
    {
        tries.fields(field);
        field("openCnt", openCnt);
        field("itemId", itemId, 0);
        field("num", num, 0);
    }
};

struct ActivityDungeons {
    using Form = NumberedReply;
    std::map<int, ActivityDungeonState> all;
    std::optional<int64_t> gold;

    void fields(auto& field)
    {
        field("1", all);
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct HuoDongFuBenList {
    static constexpr auto route = "actbattle/actPveState";
    using Reply = ActivityDungeons;
    void fields(auto&) { }
};

struct actPve {
    static constexpr auto route = "actbattle/actPve";
    using Reply = DungeonFought;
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
    auto touches() const { return std::tuple(HuoDongFuBenList()); }
};

struct buyActTimes {
    static constexpr auto route = "actbattle/actBuy";
    using Reply = DungeonTryBought;
    int aid = 0;
    int act = 2;

    void fields(auto& field)
    {
        field("aid", aid);
        field("act", act);
    }
    auto touches() const { return std::tuple(HuoDongFuBenList()); }
};

// --- The elite ladder ---

struct EliteLadder {
    using Form = NumberedReply;
    int climbed = 0;  // Steps; the next one may be fought, too.
    DungeonTries tries;
    std::optional<int64_t> gold;

    void fields(auto& field)
    {
        field("1", climbed);
        field("2", tries);
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct JingyingFuBenList {
    static constexpr auto route = "actbattle/elite";
    using Reply = EliteLadder;
    void fields(auto&) { }
};

struct EliteFought {
    using Form = NumberedReply;
    DungeonFought::Waves waves;
    std::vector<RewardTriple> things, coins;
    struct Next {
        int climbed = 0;
        int unused = 0;
        int wave = 0;  // As for all dungeons.
        void entries(auto& entry) { entry(climbed), entry(unused, 0), entry(wave); }
    } next;
    std::optional<int> level;
    std::optional<int64_t> exp;

    void fields(auto& field)
    {
        field("2", waves);
        field("3", things, std::vector<RewardTriple>());
        field("4", coins, std::vector<RewardTriple>());
        field("5", next);
        field("6", level);
        field("7", exp);
    }
    const BattleRecord& record() const { return waves.first; }
    int nextWave() const { return next.wave ? next.wave + 1 : 0; }
    PlayerNumbers changes() const { return {.exp = exp, .lv = level}; }
};

struct elitePve {
    static constexpr auto route = "actbattle/elitePve";
    using Reply = EliteFought;
    int id = 0;
    std::optional<int> npc;  // The wave.

    void fields(auto& field)
    {
        field("id", id);
        field("npc", npc);
    }
    auto touches() const { return std::tuple(JingyingFuBenList()); }
};

struct buyEliteTimes {
    static constexpr auto route = "actbattle/buyElite";
    using Reply = DungeonTryBought;
    void fields(auto&) { }
    auto touches() const { return std::tuple(JingyingFuBenList()); }
};

// --- True bodies ---

struct TrueBodies {
    using Form = ReturnReply;
    int left = 0;  // Of today's tries.
    int bought = 0;
    int price = 0;
    struct Dungeon {
        int id = 0;
        enum State : int { Locked, Open };
        int state = Locked;
        void fields(auto& field)
        {
            field("fbId", id);
            field("battleState", state);
        }
    };
    std::vector<Dungeon> all;

    void fields(auto& field)
    {
        field("lastFreeTimes", left);
        field("todayBuyTimes", bought);
        field("buyMoney", price);
        field("realBodyFBVOList", all);
    }
};

struct ZhenShenFuBenList {
    static constexpr auto route = "actbattle/realbodypve";
    using Reply = TrueBodies;
    void fields(auto&) { }
};

struct buyZhenShenTimes {
    static constexpr auto route = "actbattle/buyRealBodyBattleCnt";
    using Reply = DungeonTryBought;
    void fields(auto&) { }
    auto touches() const { return std::tuple(ZhenShenFuBenList()); }
};

// --- Teams of their own ---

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

constexpr int trueBodySystem = 7;  // The sysId of all true bodies. An activity's stands in its row.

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
    using Reply = TeamPower;
    int aid = 0;
    std::string fmt;
    int sysId = 0;

    void fields(auto& field)
    {
        field("aid", aid);
        field("fmt", fmt);
        field("sysId", sysId);
    }
    auto touches() const { return std::tuple(actDetail{aid, sysId}); }
};

struct rbPveBattle {
    static constexpr auto route = "actbattle/rbPveBattle";
    using Reply = DungeonFought;
    int id = 0;
    int npc = 0;
    std::string fmt;

    void fields(auto& field)
    {
        field("id", id);
        field("npc", npc);
        field("fmt", fmt);
    }
    auto touches() const { return std::tuple(ZhenShenFuBenList()); }
};

// Whether what can be won has room.
struct check {
    static constexpr auto route = "actbattle/check";
    struct Reply {
        using Form = FlatReply;
        std::vector<FullBag> fullBags;
        void fields(auto& field) { field("rtnObj", fullBags, std::vector<FullBag>()); }
    };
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
