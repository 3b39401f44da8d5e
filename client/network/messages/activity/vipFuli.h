// What a VIP level gives each day.
#pragma once

#include "network/Message.h"

namespace vipFuli {

struct Welfare {
    using Form = ReturnReply;
    int curVipLevel = 0;
    int64_t curExp = 0, curExpLimit = 0;  // Gold that he has bought, and what the next level takes.
    int isGet = 0;  // 2: today's gift hasn't been taken.

    void fields(auto& field)
    {
        field("curVipLevel", curVipLevel);
        field("curExp", curExp);
        field("curExpLimit", curExpLimit);
        field("isGet", isGet, 0);
    }
};

struct getData {
    static constexpr auto route = "iap/vipDayGift";
    using Reply = Welfare;
    void fields(auto&) { }
};

struct Gift {
    using Form = ReturnReply;
    int result = 0;  // 1: given,
    int rate = 1;  // so many times.

    void fields(auto& field)
    {
        field("result", result);
        field("rate", rate, 1);
    }
};

struct getReward {
    static constexpr auto route = "iap/getVipDayGift";
    using Reply = Gift;
    void fields(auto&) { }
    auto touches() const { return std::tuple(getData()); }
};

}
