// The guild's dungeon: bosses whose life all members share, and who has done how much to them. It begins anew
// each week.
#pragma once

#include "constant/Guild.h"
#include "network/messages/TeamSlot.h"
#include "network/messages/VersusReply.h"
#include "network/messages/packet.h"

struct GuildBoss {
    enum class State { Closed = 0, Alive = 1, Slain = 2 };
    enum class Reward { Waits = 0, Taken = 1, NotHis = 2 };  // The player hasn't fought him.
    int id = 0;  // A row of data_union_fuben_union_fuben.
    State state = State::Closed;
    Reward reward = Reward::NotHis;
    int64_t life = 0;

    void fields(auto& field)
    {
        field("id", id);
        field("state", state);
        field("rewardState", reward);
        field("leftHp", life);
    }
};

struct GuildDungeon {
    using Form = ReturnReply;
    int chapter = 1;  // The furthest that the guild has come to.
    std::vector<GuildBoss> bosses;  // Of the chapter that was asked for.
    int attacks = 0;  // The player has so many left today.
    int level = 0;
    int64_t funds = 0;
    int stage = 0;  // The furthest that he has won in the campaign.
    std::optional<GUILD_JOB_TYPE> job;

    void fields(auto& field)
    {
        field("type", chapter);
        field("fbList", bosses);
        field("leftCount", attacks, 0);
        field("copyLevel", level);
        field("currentUnionMoney", funds);
        field("battleLvId", stage, 0);
        field("jopType", job);
    }
};

// A boss seen closely.
struct GuildBossState {
    using Form = ReturnReply;
    struct Hit {
        enum Kind : int { Wound = 1, Death = 2 };
        int kind = Wound;
        std::string name;  // Of the member.
        int64_t damage = 0;
        void fields(auto& field)
        {
            field("type", kind);
            field("name", name);
            field("damage", damage, 0);
        }
    };
    int isAlive = 1;
    int attacks = 0;
    int struck = 0;  // The player has struck him so often,
    int64_t damage = 0;  // and wounded him so much.
    int64_t life = 0;
    std::vector<Hit> hits;  // By all members, the latest first.

    void fields(auto& field)
    {
        field("isDead", isAlive);
        field("leftCount", attacks, 0);
        field("attackNum", struck, 0);
        field("allDamage", damage, 0);
        field("leftHp", life);
        field("ufbdlist", hits, std::vector<Hit>());
    }
};

// Who may go.
struct GuildFighters {
    using Form = ReturnReply;
    struct Hero {
        ObjectId id = 0;
        int resId = 0;
        int cls = 0;
        int level = 1;
        int star = 1;
        int pos = 0;  // His place on the board, when he stands in the line-up.
        int hasFought = 0;  // Today.
        void fields(auto& field)
        {
            field("cardId", id);
            field("resId", resId);
            field("cls", cls);
            field("level", level);
            field("star", star);
            field("pos", pos, 0);
            field("isUse", hasFought, 0);
        }
    };
    int isRefused = 0;
    std::vector<Hero> heroes;

    void fields(auto& field)
    {
        field("state", isRefused, 0);
        field("cardsList", heroes, std::vector<Hero>());
    }
};

struct GuildStrike {
    using Form = ReturnReply;
    struct Fight {
        VersusReply::One<BattleRecord> records;
        void fields(auto& field) { field("2", records); }
    };
    int isFull = 0;  // 1: there was no fight, since these bags are full.
    std::vector<FullBag> fullBags;
    int isSlain = 0;  // 1: there was none, since somebody else has slain him.
    std::optional<Fight> fight;
    int64_t damage = 0;
    std::vector<RewardTriple> rewards;

    BattleRecord record() const { return fight ? fight->records.value : BattleRecord(); }
    void fields(auto& field)
    {
        field("isFull", isFull, 0);
        field("packet", fullBags, std::vector<FullBag>());
        field("isDead", isSlain, 0);
        field("battle", fight);
        field("damage", damage, 0);
        field("reward", rewards, std::vector<RewardTriple>());
    }
};

struct GuildBossReward {
    using Form = ReturnReply;
    std::vector<FullBag> fullBags;  // Then nothing was given.
    void fields(auto& field) { field("packet", fullBags, std::vector<FullBag>()); }
};

struct GuildStrikers {
    using Form = ReturnReply;
    struct Striker {
        std::string account;  // Empty: nobody has this rank.
        std::string name;
        int level = 0;
        int attacks = 0;
        int64_t damage = 0;
        int64_t since = 0;  // When he struck first, in milliseconds since 1970.
        void fields(auto& field)
        {
            field("acc", account);
            field("name", name);
            field("roleLevel", level, 0);
            field("attackNum", attacks, 0);
            field("attackHp", damage, 0);
            field("createTime", since, 0);
        }
    };
    std::vector<Striker> list;  // In no order.
    void fields(auto& field) { field("hurtList", list, std::vector<Striker>()); }
};

namespace Guild {

struct enterUnionCopy {
    static constexpr auto route = "union/enterUnionCopy";
    using Reply = GuildDungeon;
    int type = 0;  // A chapter; 0: the furthest.
    void fields(auto& field) { field("type", type); }
};

struct enterSingleCopy {
    static constexpr auto route = "union/enterSingleCopy";
    using Reply = GuildBossState;
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

struct showHurtList {
    static constexpr auto route = "union/showHurtList";
    using Reply = GuildStrikers;
    void fields(auto&) { }
};

struct getFubenReward {
    static constexpr auto route = "union/receiveRewards";
    using Reply = GuildBossReward;
    int id = 0;
    int chapter = 0;  // Where he stands. Not written: the server knows.
    void fields(auto& field) { field("id", id); }
    auto touches() const { return std::tuple(enterUnionCopy{chapter}, getBag()); }
};

struct chooseCard {
    static constexpr auto route = "union/chooseCard";
    using Reply = GuildFighters;
    int sysId = 0;
    void fields(auto& field) { field("sysid", sysId); }
};

struct unionFBfight {
    static constexpr auto route = "union/unionFBfight";
    using Reply = GuildStrike;
    int id = 0;
    int sysId = 0;
    std::string fmt;
    void fields(auto& field)
    {
        field("id", id);
        field("sysid", sysId);
        field("fmt", fmt);
    }
    auto touches() const { return std::tuple(enterSingleCopy{id}, getBag()); }
};

}
