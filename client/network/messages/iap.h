// Buying gold, and what VIP levels bring.
#pragma once

#include "network/messages/packet.h"

namespace GameIap {

struct main {
    static constexpr auto route = "iap/main";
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

namespace vipFuli {

struct getData {
    static constexpr auto route = "iap/vipDayGift";
    void fields(auto&) { }
};

struct getReward {
    static constexpr auto route = "iap/getVipDayGift";
    void fields(auto&) { }
};

}

namespace monthCard {

struct getData {
    static constexpr auto route = "mCard/actPage";
    std::string payway;
    void fields(auto& field) { field("payway", payway); }
};

struct getReward {
    static constexpr auto route = "mCard/get";
    void fields(auto&) { }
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
