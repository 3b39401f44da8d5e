// Hiring heroes, and the item shop.
#pragma once

#include "network/Message.h"

struct getPubStat {
    static constexpr auto route = "shop/stat";
    void fields(auto&) { }
};

struct recrute {
    static constexpr auto route = "shop/wine";
    int t = 0;  // The kind of draw.
    int n = 1;  // 1 or 10.

    void fields(auto& field)
    {
        field("t", t);
        field("n", n);
    }
};

struct getShopList {
    static constexpr auto route = "shop/list";
    void fields(auto&) { }
};

struct getItemSaleData {
    static constexpr auto route = "shop/oList";
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

struct buy {
    static constexpr auto route = "shop/buy";
    int id = 0;
    int n = 1;
    int coinType = 0;
    int64_t coin = 0;  // What the player has been shown as its price.
    int auto_ = 0;

    void fields(auto& field)
    {
        field("id", id);
        field("n", n);
        field("coinType", coinType);
        field("coin", coin);
        field("auto", auto_);
    }
};
