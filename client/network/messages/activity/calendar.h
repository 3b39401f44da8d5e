// Signing in, day by day of the month.
#pragma once

#include "network/messages/activity/Returned.h"

namespace yueqian {

struct Month {
    int month = 0;
    std::vector<int> hasGet;  // The days that were taken.
    int dayCnt = 0;  // The last that can be.
    int vip = 0;

    void fields(auto& field)
    {
        field("month", month);
        field("hasGet", hasGet, std::vector<int>());
        field("dayCnt", dayCnt);
        field("vip", vip, 0);
    }
};

struct monthSignStatus {
    static constexpr auto route = "activity/monthSignStatus";
    using Reply = Returned<Month>;
    void fields(auto&) { }
};

struct getReward {
    static constexpr auto route = "activity/monthSignGet";
    using Reply = Done<NumberedReply>;
    int day = 0;
    int month = 0;

    void fields(auto& field)
    {
        field("day", day);
        field("month", month);
    }
    auto touches() const { return std::tuple(monthSignStatus()); }
};

}
