// Equipment: strengthening and baptizing it.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/fmt.h"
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
    auto touches() const { return std::tuple(getEquipList(), formation::list()); }
};

// What baptizing gives a piece: lists side by side, an entry for each attribute that it can have.
struct BaptizeValues {
    std::vector<int> attributes;  // Rows of data_item_nature.
    std::vector<int64_t> base;  // Without baptizing.
    std::vector<int64_t> kept;  // What was accepted,
    std::vector<int64_t> found;  // and what the last roll would change.

    void fields(auto& field)
    {
        field("1", attributes);
        field("2", base);
        field("3", kept);
        field("4", found);
    }
    size_t count() const { return std::min({attributes.size(), base.size(), kept.size(), found.size()}); }
};

struct BaptizeState : BaptizeValues {
    using Form = NumberedReply;
    int stones = 0;  // That the player has.

    void fields(auto& field)
    {
        BaptizeValues::fields(field);
        field("5", stones);
    }
};

struct sendEquipXiLianPropRes {
    static constexpr auto route = "equip/propState";
    using Reply = BaptizeState;
    ObjectId id = 0;
    void fields(auto& field) { field("id", id); }
};

struct BaptizeRolled : BaptizeValues {
    using Form = NumberedReply;
    int64_t silver = 0, gold = 0;  // What the player has now.
    int stones = 0;

    void fields(auto& field)
    {
        BaptizeValues::fields(field);
        field("5", silver);
        field("6", gold);
        field("7", stones);
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct sendEquipXiLianRes {
    static constexpr auto route = "equip/prop";
    using Reply = BaptizeRolled;
    ObjectId id = 0;
    int t = 1;  // How, from 1 to 3.
    int n = 1;

    void fields(auto& field)
    {
        field("id", id);
        field("t", t);
        field("n", n);
    }
    auto touches() const { return std::tuple(sendEquipXiLianPropRes{id}); }
};

struct BaptizeAccepted : BaptizeValues {
    using Form = NumberedReply;
    int64_t silver = 0, gold = 0;

    void fields(auto& field)
    {
        BaptizeValues::fields(field);
        field("5", silver);
        field("6", gold);
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct sendTiHuanEquipRes {
    static constexpr auto route = "equip/propRepl";
    using Reply = BaptizeAccepted;
    ObjectId id = 0;
    void fields(auto& field) { field("id", id); }
    auto touches() const { return std::tuple(sendEquipXiLianPropRes{id}, getEquipList(), formation::list()); }
};

struct sendSellEquipRes {
    static constexpr auto route = "equip/sell";
    using Reply = Sold;
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("eids", ids); }
    auto touches() const { return std::tuple(getEquipList()); }
};
