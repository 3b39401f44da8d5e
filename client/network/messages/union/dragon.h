// The dragon whom a guild calls into its hall, and whom all its members fight. The fight itself is told as
// the world boss's (messages/bossbattle.h), under other names.
#pragma once

#include "constant/Guild.h"
#include "network/messages/bossbattle.h"

// Describes the requests of a guild's dragon fight and their answers. bossHistory reads the hall,
// and bossCreate calls the dragon and names that hall as touched. During the fight bossState tells
// how it stands, and bossPay and bossPve name that state as touched; bossTop and bossResult read
// the ranking and the result. Four answers derive from the world boss's types and replace
// fields(), so the inherited members go under this dragon's keys, while a strike uses BossStrike
// as it is.
struct GuildDragonHall {
    using Form = ReturnReply;
    enum class Today { Waits = 1, IsHere = 2, HasGone = 3 };
    Today today = Today::Waits;
    int64_t cost = 0;  // Of calling him, in the guild's funds.
    int dragon = 1;  // His level.
    // Zero can't stand for none, since it is midnight itself. An example: 1230 is 20 hours and 30
    // minutes, so he comes at 20:30.
    int start = -1;  // He comes by himself, so many minutes after midnight; -1: he doesn't.
    int level = 0;  // Of the hall. 0: it isn't built yet.
    int64_t funds = 0;
    std::optional<GUILD_JOB_TYPE> job;

    void fields(auto& field)
    {
        field("state", today);
        field("createBossCost", cost);
        field("dragonLevel", dragon);
        field("bossAutoTime", start, -1);
        field("templeLevel", level);
        field("curUnionMoney", funds);
        field("jobType", job);
    }
};

struct GuildDragonCalled {
    using Form = ReturnReply;
    // Unscoped, so that the plain int result can be set from these names and compared with them
    // without a cast.
    enum : int { Comes = 1, IsHere = 2 };  // Somebody else has called him meanwhile.
    int result = Comes;
    int64_t funds = 0;

    void fields(auto& field)
    {
        field("result", result);
        field("curUnionMoney", funds);
    }
};

struct GuildDragonState : BossState {
    using Form = ReturnReply;
    void fields(auto& field)
    {
        // The members boss, own and hits are inherited; only their keys are chosen here. A member
        // added to BossState isn't visited until it gets a line of its own here.
        field("stateObj", boss);
        field("selfStat", own);
        field("playerStat", hits, std::vector<Hit>());
    }
};

struct GuildDragonPaid : BossPaid {
    using Form = ReturnReply;
    void fields(auto& field)
    {
        field("selfStat", own);
        field("isFinish", finish);
        field("goldNum", gold);
        field("silverNum", silver);
        field("isSuccess", outcome, 0);
    }
};

struct GuildDragonResult : BossResult {
    using Form = ReturnReply;
    void fields(auto& field)
    {
        field("res", told);
        field("awardAry", rewards, std::vector<RewardTriple>());
        field("isFinish", finish);
    }
};

struct GuildDragonRanking : BossRanking {
    using Form = ReturnReply;
    void fields(auto& field) { field("topPlayers", rows); }
};

namespace Guild {

struct bossHistory {
    static constexpr auto route = "union/bossHistory";
    using Reply = GuildDragonHall;
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossCreate {
    static constexpr auto route = "union/bossCreate";
    using Reply = GuildDragonCalled;
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
    // Passes its own unionId on: a bossHistory built without it would carry 0 and so be a request
    // for another guild id.
    auto touches() const { return std::tuple(bossHistory{unionId}); }
};

struct bossState {
    static constexpr auto route = "union/bossState";
    using Reply = GuildDragonState;
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossTop {
    static constexpr auto route = "union/bossTop";
    using Reply = GuildDragonRanking;
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossPay {
    static constexpr auto route = "union/bossPay";
    using Reply = GuildDragonPaid;
    int unionId = 0;
    int use = 0;  // As worldBoss::pay.

    void fields(auto& field)
    {
        field("unionId", unionId);
        field("use", use);
    }
    // What is paid for changes the player's own part of the fight, which GuildDragonState tells
    // under selfStat.
    auto touches() const { return std::tuple(bossState{unionId}); }
};

struct bossPve {
    static constexpr auto route = "union/bossPve";
    using Reply = BossStrike;
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
    // Names the state of the same guild, since a strike changes what bossState tells; the ranking
    // of bossTop isn't named.
    auto touches() const { return std::tuple(bossState{unionId}); }
};

struct bossResult {
    static constexpr auto route = "union/bossResult";
    using Reply = GuildDragonResult;
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

}
