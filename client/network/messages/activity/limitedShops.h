// The limited-time shop and the points mall: there are only so many of their goods, for each player and for
// all.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

struct LimitGoodsEntry {
    int id = 0;  // A row of data_xianshishangdian_xianshishangdian.
    int leftNum = 0;  // Purchases for all players,
    int canBuyNum = 0;  // and for this one.
    int64_t hasNum = 0;  // How many pieces he owns.
    int num1 = 1;  // 0: he can't buy it now.
    int needPoint = 0;  // In the points mall.

    void fields(auto& field)
    {
        field("id", id);
        field("leftNum", leftNum);
        field("canBuyNum", canBuyNum);
        field("hasNum", hasNum, 0);
        field("num1", num1, 1);
        field("needPoint", needPoint, 0);
    }
};

struct LimitedGoods {
    std::vector<LimitGoodsEntry> toolsList;
    int64_t sDate = 0, eDate = 0, countDown = 0;  // In milliseconds.
    int64_t point = 0;  // In the points mall.
    std::optional<int> vipLevel;

    void fields(auto& field)
    {
        field("toolsList", toolsList);
        field("sDate", sDate);
        field("eDate", eDate);
        field("countDown", countDown, 0);
        field("point", point, 0);
        field("vipLevel", vipLevel);
    }
    PlayerNumbers changes() const { return {.vip = vipLevel}; }
};

struct LimitedPurchase {
    int isOtherDay = 1;  // 0: the list was yesterday's, and nothing was bought.
    std::vector<FullBag> checkBagList;  // Nor when these are full.
    std::optional<int64_t> gold;  // That he has left.

    void fields(auto& field)
    {
        field("isOtherDay", isOtherDay, 1);
        field("checkBagList", checkBagList, std::vector<FullBag>());
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct LimitedOrder {
    using Reply = Returned<LimitedPurchase>;
    int id = 0;
    int count = 1;

    void fields(auto& field)
    {
        field("id", id);
        field("count", count);
    }
};

namespace xianshiShopSystem {

struct getBaseInfo {
    static constexpr auto route = "activity/enterLimitShop";
    using Reply = Returned<LimitedGoods>;
    void fields(auto&) { }
};

struct getReword : LimitedOrder {
    static constexpr auto route = "activity/exchangeLimitGoods";
    auto touches() const { return std::tuple(getBaseInfo()); }
};

}

namespace creditShopSystem {

struct getBaseInfo {
    static constexpr auto route = "activity/integralShop";
    using Reply = Returned<LimitedGoods>;
    void fields(auto&) { }
};

struct getReword : LimitedOrder {
    static constexpr auto route = "activity/integralExchange";
    auto touches() const { return std::tuple(getBaseInfo()); }
};

}
