// Missions: of the day, of the road to growth, and those of events.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"

#include <tuple>

namespace dialyTask {

struct MissionRecord {
    enum Status : int { Running = 1, Reached = 2, Taken = 3 };  // In between it can be claimed.
    int id = 0;  // Of data_missiondefine_missiondefine, or of an event's own mission.
    int category = 0;
    int status = Running;
    int64_t done = 0;
    int64_t finishTime = 0;  // In milliseconds; 0 until the goal is reached.

    void fields(auto& field)
    {
        field("missionDefineId", id);
        field("missionCategory", category);
        field("status", status);
        field("missionDetail", done, 0);
        field("finishTime", finishTime, 0);
    }
};

// A mission that an event brings with it.
struct EventMission {
    static constexpr int singlePayment = 1008;  // Its status is how often it can be claimed now.
    int id = 0;
    std::string name, description;
    int64_t startTime = 0, endTime = 0;  // In milliseconds.
    int order = 0;
    int property = 0;
    std::vector<int> prams;
    std::vector<int> rewardIds, rewardTypes, rewardNums;

    void fields(auto& field)
    {
        field("id", id);
        field("name", name);
        field("description", description);
        field("startTime", startTime);
        field("endTime", endTime);
        field("renWuPaiXu", order, 0);
        field("property", property, 0);
        field("prams", prams);
        field("rewardIds", rewardIds);
        field("rewardTypes", rewardTypes);
        field("rewardNums", rewardNums);
    }
};

struct MissionList {
    using Form = ReturnReply;
    struct Day {
        int points = 0;
        std::vector<int> chests;  // Those that were taken.
        void fields(auto& field)
        {
            field("jifen", points);
            field("reawrds", chests);
        }
    };
    std::vector<MissionRecord> missions;
    Day day;
    std::vector<EventMission> events;
    int64_t now = 0;  // In milliseconds.
    std::optional<MoneyLeft> money;  // Missions of the day pay by themselves.

    void fields(auto& field)
    {
        field("missions", missions);
        field("dailyMission", day, Day());
        field("extendMissionDefines", events, std::vector<EventMission>());
        field("timeNow", now, 0);
        field("money", money);
    }
    PlayerNumbers changes() const
    {
        return money ? PlayerNumbers{.silver = money->silver, .gold = money->gold} : PlayerNumbers();
    }
};

struct getTaskList {
    static constexpr auto route = "mission/list";
    enum Type : int { Own = 1, Welfare = 4, Rebate = 5 };  // The latter two are pages of the hall of events.
    using Reply = MissionList;
    int missionType = Own;
    void fields(auto& field) { field("missionType", missionType); }
};

struct MissionGift {
    using Form = ReturnReply;
    std::vector<MissionRecord> followers;  // The missions that it opens.
    std::optional<MoneyLeft> money;
    std::vector<FullBag> fullBags;  // There was no room, and the reward still waits.

    void fields(auto& field)
    {
        field("acceptMissions", followers, std::vector<MissionRecord>());
        field("money", money);
        field("fullBags", fullBags, std::vector<FullBag>());
    }
    PlayerNumbers changes() const
    {
        return money ? PlayerNumbers{.silver = money->silver, .gold = money->gold} : PlayerNumbers();
    }
};

// Opens a chest of the day.
struct getGift {
    static constexpr auto route = "mission/dailyReward";
    using Reply = MissionGift;
    int id = 0;
    void fields(auto& field) { field("id", id); }
    auto touches() const { return std::tuple(getTaskList()); }
};

struct getTaskGift {
    static constexpr auto route = "mission/reward";
    using Reply = MissionGift;
    int id = 0;
    int list = getTaskList::Own;  // Where it stands. Not written: the server knows.
    void fields(auto& field) { field("id", id); }
    auto touches() const { return std::tuple(getTaskList{list}); }
};

// Whether the player belongs to a guild, in whose hall he could donate.
struct checkBPSignIn {
    static constexpr auto route = "union/checkInUnion";
    struct Reply {
        using Form = ReturnReply;
        int success = 0;  // 0: he does.
        void fields(auto& field) { field("success", success); }
    };
    void fields(auto&) { }
};

struct getChongZhiList {
    static constexpr auto route = "activity/payFeedBack";
    void fields(auto&) { }
};

}
