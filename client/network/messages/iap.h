// Buying gold, and what VIP levels bring.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/packet.h"

// What gold is on sale, and how far the player is to the next VIP level.
struct RechargeList {
    using Form = ReturnReply;
    struct Vip {
        int level = 0;
        int64_t curExp = 0;  // Gold that he has bought.
        int64_t curExpLimit = 0;  // What the next level takes.
        void fields(auto& field)
        {
            field("level", level);
            field("curExp", curExp);
            field("curExpLimit", curExpLimit);
        }
    } vipData;
    struct Tier {
        int index = 0;  // Of a row of data_chongzhi_chongzhi, within the pay way.
        int type = 0;
        int cnt = 0;  // How often the player has bought it.
        int coinnum = 0;  // Its price.
        void fields(auto& field)
        {
            field("index", index);
            field("type", type);
            field("cnt", cnt);
            field("coinnum", coinnum);
        }
    };
    Message::Readable<Tier> list;
    struct MonthCard {
        int isCanBuy = 0;
        int type = 0;
        int cost = 0;
        int goldget = 0;  // At once.
        int days = 0;  // That are left of a running one.
        void fields(auto& field)
        {
            field("isCanBuy", isCanBuy, 0);
            field("type", type);
            field("cost", cost);
            field("goldget", goldget);
            field("days", days, 0);
        }
    } yueData;
    std::optional<std::map<std::string, int>> extend;  // What is open, as at the login.
    int64_t curGold = 0;

    void fields(auto& field)
    {
        field("vipData", vipData);
        field("list", list);
        field("yueData", yueData);
        field("extend", extend);
        field("curGold", curGold);
    }
    PlayerNumbers changes() const { return {.gold = curGold, .vip = vipData.level}; }
};

namespace GameIap {

struct main {
    static constexpr auto route = "iap/main";
    using Reply = RechargeList;
    std::string appid;
    std::string payway;

    void fields(auto& field)
    {
        field("appid", appid);
        field("payway", payway);
    }
};

}

namespace vipLibao {

struct Packs {
    using Form = ReturnReply;
    std::vector<int> getLevelGiftAry;  // The VIP levels whose pack was bought.
    int curVipLevel = 0;

    void fields(auto& field)
    {
        field("getLevelGiftAry", getLevelGiftAry, std::vector<int>());
        field("curVipLevel", curVipLevel);
    }
};

struct getData {
    static constexpr auto route = "iap/vipLvGiftList";
    using Reply = Packs;
    void fields(auto&) { }
};

struct PackBought {
    using Form = ReturnReply;
    int result = 0;  // 1: it was bought.
    int64_t silver = 0, gold = 0;  // What he has now.
    std::vector<FullBag> fullBags;  // Then it wasn't.

    void fields(auto& field)
    {
        field("result", result);
        field("silver", silver);
        field("gold", gold);
        field("fullBags", fullBags, std::vector<FullBag>());
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct getReward {
    static constexpr auto route = "iap/vipLvGiftGet";
    using Reply = PackBought;
    int vipLv = 0;
    void fields(auto& field) { field("vipLv", vipLv); }
    auto touches() const { return std::tuple(getData()); }
};

}

// Sent to the address that the store names.
struct checkGold {
    static constexpr auto route = "tx/chengeGold";
    std::string serverId;
    std::string pfid;
    std::string openid;
    std::string accesstoken;
    std::string pay_token;
    std::string pf;
    std::string channelid;
    std::string deviceid;
    std::string paymenttype;
    std::string pfkey;

    void fields(auto& field)
    {
        field("serverId", serverId);
        field("pfid", pfid);
        field("openid", openid);
        field("openkey", accesstoken);
        field("pay_token", pay_token);
        field("pf", pf);
        field("channelid", channelid);
        field("deviceid", deviceid);
        field("paymenttype", paymenttype);
        field("pfkey", pfkey);
    }
};
