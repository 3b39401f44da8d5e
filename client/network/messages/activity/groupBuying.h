// What many buy together is cheaper, for those who have recharged while it's on sale.
#pragma once

#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

struct GroupBuyGoods {
    int id = 0;
    int itemId = 0;
    ITEM_TYPE type = {};
    int num = 1;  // Pieces of one purchase.
    int vip = 0;  // The level that it takes.
    int showHalo = 0;
    int lastNum = 0;  // Purchases left.
    int price = 0, salPrice = 0;  // What it costs elsewhere and here.

    void fields(auto& field)
    {
        field("id", id);
        field("itemId", itemId);
        field("type", type);
        field("num", num, 1);
        field("vip", vip, 0);
        field("showHalo", showHalo, 0);
        field("lastNum", lastNum);
        field("price", price);
        field("salPrice", salPrice);
    }
};

struct GroupBuying {
    std::map<int, std::vector<GroupBuyGoods>> groups;
    int paystatus = 0;  // 0: he hasn't recharged and can't buy.
    std::string startTime, endTime;

    void fields(auto& field)
    {
        field("activityGropBuyMap", groups);
        field("paystatus", paystatus, 0);
        field("startTime", startTime, "");
        field("endTime", endTime, "");
    }
};

struct GroupPurchase {
    using Form = NumberedReply;
    std::vector<int> told;  // 1 or 0, the group, the good, its purchases left; why it was refused.

    bool has(int group, int id) const { return told.size() >= 4 && told[1] == group && told[2] == id; }
    int left() const { return told.at(3); }
    int refusal() const { return told.size() > 4 ? told[4] : 0; }  // Of the error table.
    void fields(auto& field) { field("rtnObj", told); }
};

namespace tuanGouSystem {

struct getBaseInfo {
    static constexpr auto route = "activity/getGroupBuyingItemInfo";
    using Reply = Returned<GroupBuying>;
    void fields(auto&) { }
};

struct buyGoodsInfo {
    static constexpr auto route = "activity/buyGroupBuyingItem";
    using Reply = GroupPurchase;
    int shoppingId = 0;
    int goodsCount = 1;
    int groupType = 0;

    void fields(auto& field)
    {
        field("shoppingId", shoppingId);
        field("goodsCount", goodsCount);
        field("groupType", groupType);
    }
    auto touches() const { return std::tuple(getBaseInfo()); }
};

}
