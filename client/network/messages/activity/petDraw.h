// Lamps come down from the sky, and each brings a pet or something for one.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

namespace chongwuChouKa {

struct Lamps {
    int lastTimes = 0;  // Free ones that are left.
    void fields(auto& field) { field("lastTimes", lastTimes); }
};

struct getBaseInfo {
    static constexpr auto route = "activity/petchoukatimes";
    using Reply = Returned<Lamps>;
    void fields(auto&) { }
};

struct Drawn {
    int64_t lastMoney = 0;  // Gold that the player has left.
    int lastFreeTimes = 0;
    std::vector<RewardTriple> list;
    int addLuckValue = 0;  // Points of luck that it has brought.

    void fields(auto& field)
    {
        field("lastMoney", lastMoney);
        field("lastFreeTimes", lastFreeTimes);
        field("list", list);
        field("addLuckValue", addLuckValue, 0);
    }
    PlayerNumbers changes() const { return {.gold = lastMoney}; }
};

struct qifu {
    static constexpr auto route = "activity/petchouka";
    using Reply = Returned<Drawn>;
    int count = 1;  // 1 or 10.
    void fields(auto& field) { field("n", count); }
    auto touches() const { return std::tuple(getBaseInfo()); }
};

}
