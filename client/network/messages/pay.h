// What is said to the payment platform, which runs on the login server: a new order, how an order stands, and
// a note of each payment. These travel in the address (network/PayPlatform.h); on the server they are actions
// like all others.
#pragma once

#include "network/Message.h"

struct generateOrder {
    static constexpr auto route = "pay/generateOrder";
    struct Reply {
        using Form = NumberedReply;
        struct Order {
            std::string token;  // Its id.
            void fields(auto& field) { field("token", token); }
        } order;
        void fields(auto& field) { field("rtnObj", order); }
    };

    std::string acc;
    int serverId = 1;
    std::string payitem;
    std::string payway;
    std::string pf;
    std::string chn_flag;
    std::string lac;
    std::string title;
    std::string desc;
    std::string money;  // What the player was told that it costs.
    std::string extendInfo;

    void fields(auto& field)
    {
        field("acc", acc);
        field("serverId", serverId);
        field("payitem", payitem);
        field("payway", payway, "");
        field("pf", pf, "");
        field("chn_flag", chn_flag, "");
        field("lac", lac, "");
        field("title", title, "");
        field("desc", desc, "");
        field("money", money, "");
        field("extendInfo", extendInfo, "");
    }
};

struct queryOrder {
    static constexpr auto route = "pay/queryOrder";
    enum class Store { Silent, Paid, Failed, Cancelled };  // What the store has said to the client.
    struct Reply {
        using Form = ReturnReply;
        static constexpr auto Paid = "2";  // Everything else: not yet.
        std::string status;
        void fields(auto& field) { field("status", status); }
    };

    std::string token;
    Store tokentype = Store::Silent;

    void fields(auto& field)
    {
        field("token", token);
        field("tokentype", tokentype, Store::Silent);
    }
};

struct tdRequestLog {
    static constexpr auto route = "pay/tdRequestLog";
    using Reply = Done<ReturnReply>;

    std::string accountId;
    int gameServer = 1;
    std::string orderId;
    std::string iapId;  // The product's name.
    int currencyAmount = 0;
    std::string currencyType = "CNY";
    int virtualCurrencyAmount = 0;  // The price again.
    std::string paymentType;

    void fields(auto& field)
    {
        field("accountId", accountId);
        field("gameServer", gameServer);
        field("orderId", orderId);
        field("iapId", iapId);
        field("currencyAmount", currencyAmount);
        field("currencyType", currencyType);
        field("virtualCurrencyAmount", virtualCurrencyAmount);
        field("paymentType", paymentType, "");
    }
};
