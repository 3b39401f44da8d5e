// The month card: its days, and what it gives each day.
#pragma once

#include "constant/BuildSwitches.h"
#include "network/messages/activity/Returned.h"
#include "network/messages/iap.h"

namespace monthCard {

struct Card {
    static constexpr int renewal = 3;  // Days before its end from which it can be prolonged.
    int days = 0;  // That are left.
    int isCanBuy = 0;
    int isget = 0;  // 2: today's gift hasn't been taken.
    std::optional<RechargeList::MonthCard> yueData;  // What is on sale.

    void fields(auto& field)
    {
        field("days", days, 0);
        field("isCanBuy", isCanBuy, 0);
        field("isget", isget, 0);
        field("yueData", yueData);
    }
};

struct getData {
    static constexpr auto route = "mCard/actPage";
    using Reply = Returned<Card>;
    std::string payway = CurrentPayWay;
    void fields(auto& field) { field("payway", payway); }
};

struct Gift {
    int getResult = 0;  // 1: given,
    int rate = 1;  // so many times.

    void fields(auto& field)
    {
        field("getResult", getResult);
        field("rate", rate, 1);
    }
};

struct getReward {
    static constexpr auto route = "mCard/get";
    using Reply = Returned<Gift>;
    void fields(auto&) { }
    auto touches() const { return std::tuple(getData()); }
};

}
