// Buying gold, and what VIP levels bring.
#pragma once

#include "network/Message.h"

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

struct getData {
    static constexpr auto route = "iap/vipLvGiftList";
    void fields(auto&) { }
};

struct getReward {
    static constexpr auto route = "iap/vipLvGiftGet";
    int vipLv = 0;
    void fields(auto& field) { field("vipLv", vipLv); }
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
