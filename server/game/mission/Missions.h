// The missions of a role. One of the day ends and pays by itself, in the action that completes it. One of the
// road to growth is claimed, and opens those that follow it.
//
// Events bring missions of their own, for the pages of their hall. They list them and pay for them beside
// their rules:
//
//     const Adds<EventList> rebates([](Role& role, EventList& asked) {
//         if (asked.type == dialyTask::getTaskList::Rebate)
//             asked.list = ...;
//     });
//     const Adds<EventClaim> claims([](Role& role, EventClaim& claim) {
//         if (isRebate(claim.id))
//             claim.gift = ...;  // Or refuse().
//     });
#pragma once

#include "network/messages/mission.h"
#include "server/game/Adds.h"
#include "server/game/Daily.h"

struct Missions {
    static constexpr auto part = "missions";
    struct Today {
        std::map<int, int64_t> ended;  // When, in milliseconds.
        std::vector<int> chests;  // Taken ones.
        void fields(auto& field)
        {
            field("ended", ended);
            field("chests", chests);
        }
    };
    Daily<Today> today;
    std::map<int, int64_t> reached;  // Of the road; those that wait for their reward.
    std::vector<int> taken;

    void fields(auto& field)
    {
        field("today", today);
        field("reached", reached);
        field("taken", taken);
    }
};

struct EventList {
    const int type;
    dialyTask::MissionList list;
};

struct EventClaim {
    const int id;
    std::optional<dialyTask::MissionGift> gift;
};
