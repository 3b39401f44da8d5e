// What the guild does for its members, and what starts by itself.
#pragma once

#include "constant/Guild.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"

#include <tuple>

struct GuildWelfare {
    enum : int { Weekly = 1, Feast = 2 };
    enum class State { Open = 0, Waits = 1, Ended = 2 };
    int id = Weekly;  // A row of data_union_fuli_union_fuli.
    int canTake = 1;  // 0: the player has taken it.
    State state = State::Open;
    int64_t seconds = 0;  // That the feast still lasts.
    int cost = 0;  // The week's gift takes contribution, the feast takes funds.
    int stamina = 0, endurance = 0;  // What a serving restores.
    int canStart = 0;  // 1: it can start by itself, at
    int start = -1;  // so many minutes after midnight; -1: it doesn't.

    void fields(auto& field)
    {
        field("id", id);
        field("isGet", canTake);
        field("isOpen", state);
        field("leftTime", seconds, 0);
        field("costNum", cost);
        field("addPhy", stamina, 0);
        field("addRes", endurance, 0);
        field("canSetup", canStart, 0);
        field("autoTime", start, -1);
    }
};

struct GuildWelfareList {
    using Form = ReturnReply;
    int64_t funds = 0;
    int64_t contribution = 0;  // That the player can spend.
    std::vector<GuildWelfare> list;
    std::optional<GUILD_JOB_TYPE> job;

    void fields(auto& field)
    {
        field("unionCurrentMoney", funds);
        field("lastContribute", contribution);
        field("welfList", list);
        field("jopType", job);
    }
};

struct GuildWelfareTaken {
    using Form = ReturnReply;
    std::optional<int64_t> contribution;  // Left, when it has cost any.
    std::vector<RewardTriple> rewards;

    void fields(auto& field)
    {
        field("gift", contribution);
        field("rewardList", rewards);
    }
};

struct GuildFeastOpened {
    using Form = ReturnReply;
    int64_t funds = 0;
    int64_t seconds = 0;

    void fields(auto& field)
    {
        field("unionCurrentMoney", funds);
        field("surplusTime", seconds);
    }
};

struct GuildFeastTime {
    using Form = ReturnReply;
    int stillRuns = 0;  // 0: it has ended.
    int64_t seconds = 0;

    void fields(auto& field)
    {
        field("isOver", stillRuns);
        field("leftTime", seconds, 0);
    }
};

// Something that can start by itself every day.
struct AutoStart {
    using Form = ReturnReply;
    enum : int { Feast = 1, Dragon = 2 };
    int id = 0;
    int kind = Feast;
    std::string name;
    int isSet = 0;  // 1: it starts by itself, at
    int time = -1;  // so many minutes after midnight.
    int status = 1;  // 1: it hasn't begun today.

    void fields(auto& field)
    {
        field("activityId", id);
        field("activityTypeId", kind);
        field("name", name);
        field("setUp", isSet);
        field("autoTime", time, -1);
        field("activityStatus", status);
    }
};

struct AutoStarts {
    using Form = FlatReply;
    std::vector<AutoStart> list;
    void fields(auto& field) { field("rtnObj", list); }
};

namespace Guild {

struct enterWelfare {
    static constexpr auto route = "union/enterWelfare";
    using Reply = GuildWelfareList;
    void fields(auto&) { }
};

struct getReward {
    static constexpr auto route = "union/getReward";
    using Reply = GuildWelfareTaken;
    int id = 0;
    void fields(auto& field) { field("id", id); }
    auto touches() const { return std::tuple(enterWelfare()); }
};

struct openActivities {
    static constexpr auto route = "union/openActivities";
    using Reply = GuildFeastOpened;
    int id = 0;
    void fields(auto& field) { field("id", id); }
    auto touches() const { return std::tuple(enterWelfare()); }
};

struct checkTime {
    static constexpr auto route = "union/checkTime";
    using Reply = GuildFeastTime;
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

struct autoState {
    static constexpr auto route = "union/requireActivity";
    using Reply = AutoStarts;
    void fields(auto&) { }
};

struct setTimeState {
    static constexpr auto route = "union/setActivity";
    using Reply = AutoStart;
    int id = 0;
    int time = 0;  // Minutes after midnight.

    void fields(auto& field)
    {
        field("id", id);
        field("time", time);
    }
    auto touches() const { return std::tuple(autoState()); }
};

struct cancelAutoState {
    static constexpr auto route = "union/cancelActivity";
    using Reply = AutoStart;
    int id = 0;
    void fields(auto& field) { field("id", id); }
    auto touches() const { return std::tuple(autoState()); }
};

}
