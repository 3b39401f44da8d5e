// The missions of a role. One of the day ends by itself; its silver comes with the list, so that no other
// screen shows less than he has. One of the road to growth is claimed, and opens those that follow it.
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
    std::vector<int> unpaid;  // Missions of the day that have ended.
    std::map<int, int64_t> reached;  // Of the road; those that wait for their reward.
    std::vector<int> taken;

    void fields(auto& field)
    {
        field("today", today);
        field("unpaid", unpaid);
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
