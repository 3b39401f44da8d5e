// Equipment: strengthening and baptizing it.
#pragma once

#include "network/messages/packet.h"

struct Strengthened {
    using Form = NumberedReply;
    struct Step {
        int levels = 1;  // With luck a blow brings several.
        int64_t silver = 0;

        void fields(auto& field)
        {
            field("lv", levels);
            field("coin", silver, 0);
        }
    };
    std::vector<Step> steps;  // In the order in which they happened.
    int level = 0;  // After all of them.
    int64_t silver = 0;  // What the player has now.
    int64_t price = 0;  // What the piece sells for now.

    void fields(auto& field)
    {
        field("1", steps);
        field("2", level);
        field("3", silver);
        field("4", price);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

struct sendEquipQianghuaRes {
    static constexpr auto route = "equip/lvUp";
    using Reply = Strengthened;
    ObjectId id = 0;
    int auto_ = 0;  // 0 once, 1 as far as the silver lasts.

    void fields(auto& field)
    {
        field("id", id);
        field("auto", auto_);
    }
    auto touches() const { return std::tuple(getEquipList()); }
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
    using Reply = Sold;
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("eids", ids); }
    auto touches() const { return std::tuple(getEquipList()); }
};
