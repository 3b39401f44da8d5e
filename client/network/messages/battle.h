// The campaign: worlds, fields and their stages.
#pragma once

#include "network/messages/BattleRecord.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/packet.h"

// How far the player is, and the stars of one world.
struct WorldReply {
    using Form = NumberedReply;
    int world = 0, field = 0, stage = 0;  // The furthest.
    std::map<int, int> stars;  // Of each field in the world that was asked for.
    std::map<int, int> worldsWithBox, fieldsWithBox;  // 1 where a star box can be claimed.

    void fields(auto& entry)
    {
        entry("1", world);
        entry("2", field);
        entry("3", stage);
        entry("4", stars);
        entry("6", worldsWithBox, std::map<int, int>());
        entry("7", fieldsWithBox, std::map<int, int>());
    }
};

struct StageState {
    int cnt = 0;  // Tries left today,
    int max = 0;  // and how many of them one sweep takes.
    int star = 0;  // The best grade, 0 to 3.

    void fields(auto& field)
    {
        field("cnt", cnt);
        field("max", max, 0);
        field("star", star);
    }
};

struct FieldState {
    enum Box : int { Locked = 1, Ready, Taken };
    int stars = 0;
    std::vector<int> box;
    int secWait = 0;  // Until the next sweep,
    int cdClrCnt = 0;  // and the gold that ends this wait.

    void fields(auto& field)
    {
        field("stars", stars);
        field("box", box);
        field("secWait", secWait, 0);
        field("cdClrCnt", cdClrCnt, 0);
    }
};

struct FieldReply {
    using Form = NumberedReply;
    std::map<int, StageState> stages;  // Also those that aren't open yet: without tries and grade.
    FieldState state;
    std::vector<FullBag> fullBags;

    void fields(auto& field)
    {
        field("1", stages);
        field("2", state);
        field("3", fullBags, std::vector<FullBag>());
    }
};

struct getLevelList {
    static constexpr auto route = "battle/world";
    using Reply = WorldReply;
    std::optional<int> id;  // A world. Without it, the furthest.
    void fields(auto& field) { field("id", id); }
};

struct getSubLevelList {
    static constexpr auto route = "battle/field";
    using Reply = FieldReply;
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

struct StageFought {
    using Form = NumberedReply;
    struct Waves {
        BattleRecord first;  // A stage has no other.
        void entries(auto& entry) { entry(first); }
    } waves;
    std::vector<RewardTriple> things, coins;
    std::optional<int> level;
    std::optional<int64_t> exp;

    void fields(auto& field)
    {
        field("2", waves);
        field("3", things, std::vector<RewardTriple>());
        field("4", coins, std::vector<RewardTriple>());
        field("5", level);
        field("6", exp);
    }
    const BattleRecord& record() const { return waves.first; }
    PlayerNumbers changes() const { return {.exp = exp, .lv = level}; }
};

struct sendNormalBattle {
    static constexpr auto route = "battle/pve";
    using Reply = StageFought;
    int id = 0;
    int type = 0;  // How hard, from 1 to 3.

    void fields(auto& field)
    {
        field("id", id);
        field("type", type);
    }
    auto touches() const { return std::tuple(getSubLevelList{id / 100}, getLevelList{id / 10000}); }
};

struct SweepReply {
    using Form = NumberedReply;
    struct Level {  // Of the player, after a fight.
        int lv = 0;
        int64_t exp = 0, limit = 0;
        void fields(auto& field)
        {
            field("lv", lv);
            field("exp", exp);
            field("limit", limit);
        }
    };
    int fights = 0;
    std::vector<std::vector<RewardTriple>> rewards;  // A list a fight.
    std::vector<Level> levels;
    std::optional<int> level;
    std::optional<int64_t> exp;

    void fields(auto& field)
    {
        field("1", fights);
        field("2", rewards);
        field("3", levels, std::vector<Level>());
        field("4", level);
        field("5", exp);
    }
    PlayerNumbers changes() const { return {.exp = exp, .lv = level}; }
};

struct SweepWaitCleared {
    using Form = NumberedReply;
    int64_t gold = 0;
    void fields(auto& field) { field("1", gold); }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

namespace lianzhan {

struct battle {
    static constexpr auto route = "battle/pves";
    using Reply = SweepReply;
    int id = 0;
    int type = 0;
    int n = 0;  // Several fights at once.

    void fields(auto& field)
    {
        field("id", id);
        field("type", type);
        field("n", n);
    }
    auto touches() const { return std::tuple(getSubLevelList{id / 100}, getLevelList{id / 10000}); }
};

struct clearCDTime {
    static constexpr auto route = "battle/cdClear";
    using Reply = SweepWaitCleared;
    int id = 0;
    int t = 2;

    void fields(auto& field)
    {
        field("id", id);
        field("t", t);
    }
    auto touches() const { return std::tuple(getSubLevelList{id / 100}); }
};

}

struct BoxTaken {
    using Form = NumberedReply;
    int boxesLeft = 0;  // That can be claimed, in all worlds.
    void fields(auto& field) { field("3", boxesLeft); }
};

struct getBattleReward {
    static constexpr auto route = "battle/award";
    using Reply = BoxTaken;
    int id = 0;  // A field.
    int t = 0;  // The box, from 1 to 3.

    void fields(auto& field)
    {
        field("id", id);
        field("t", t);
    }
    auto touches() const { return std::tuple(getSubLevelList{id}, getLevelList{id / 100}); }
};

// What a stage's tries cost, and what the player has to pay it with.
struct TryPurchaseResult {
    using Form = ReturnReply;
    int spend = 0;
    int64_t gold = 0;
    int num = 0;  // Reset tokens.
    int surplusCnt = 0;  // Tries left today.

    void fields(auto& field)
    {
        field("spend", spend);
        field("gold", gold);
        field("num", num);
        field("surplusCnt", surplusCnt, 0);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct buyBatTimes {
    static constexpr auto route = "battle/batBuy";
    using Reply = TryPurchaseResult;
    int id = 0;
    enum Act : int { Ask = 1, Buy };
    int act = Ask;

    void fields(auto& field)
    {
        field("id", id);
        field("act", act);
    }
    auto touches() const { return std::tuple(getSubLevelList{id / 100}); }
    bool isQuestion() const { return act == Ask; }
};
