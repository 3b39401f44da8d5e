// Equipment: strengthening and baptizing it.
#pragma once

#include "network/messages/Ids.h"

struct sendEquipQianghuaRes {
    static constexpr auto route = "equip/lvUp";
    ObjectId id = 0;
    int auto_ = 0;  // 0 once, 1 as far as the silver lasts.

    void fields(auto& field)
    {
        field("id", id);
        field("auto", auto_);
    }
};

struct sendEquipXiLianPropRes {
    static constexpr auto route = "equip/propState";
    ObjectId id = 0;
    void fields(auto& field) { field("id", id); }
};

struct sendEquipXiLianRes {
    static constexpr auto route = "equip/prop";
    ObjectId id = 0;
    int t = 1;  // How, from 1 to 3.
    int n = 1;

    void fields(auto& field)
    {
        field("id", id);
        field("t", t);
        field("n", n);
    }
};

struct sendTiHuanEquipRes {
    static constexpr auto route = "equip/propRepl";
    ObjectId id = 0;
    std::optional<int> num;

    void fields(auto& field)
    {
        field("id", id);
        field("num", num);
    }
};

struct sendSellEquipRes {
    static constexpr auto route = "equip/sell";
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("eids", ids); }
};
