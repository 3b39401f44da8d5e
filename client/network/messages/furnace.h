// The refining furnace.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/packet.h"

constexpr ITEM_TYPE thingOf(LIAN_HUA_TYEP kind)
{
    constexpr std::array things{ITEM_TYPE::xiake, ITEM_TYPE::zhuangbei, ITEM_TYPE::wuxue, ITEM_TYPE::chongwu};
    return things[size_t(kind) - 1];
}

// Something that can be put into it. What its kind hasn't, it leaves out.
struct FurnaceEntry {
    ObjectId id = 0;
    int resId = 0;
    int star = 1;
    int level = 0;
    int cls = 0;
    int cost = 0;  // Of beginning anew, in gold.
    int refining = 0, reborn = 0;  // 1: it can be melted; it can begin anew.
    std::vector<RewardTriple> rtn, rtnReborn;  // What that returns.
    std::vector<int64_t> base;  // By EQUIP_BASE_PROP_MAPPPING; of books by BASE_PROP_MAPPPING.
    int propsN = 0;  // How often a book was refined.
    std::vector<Property> props;  // What baptizing has given a piece of equipment.

    void fields(auto& field)
    {
        field("id", id);
        field("resId", resId);
        field("star", star);
        field("level", level);
        field("cls", cls, 0);
        field("cost", cost, 0);
        field("refining", refining, 0);
        field("reborn", reborn, 0);
        field("rtn", rtn, std::vector<RewardTriple>());
        field("rtnReborn", rtnReborn, std::vector<RewardTriple>());
        field("base", base, std::vector<int64_t>());
        field("propsN", propsN, 0);
        field("props", props, std::vector<Property>());
    }
};

struct FurnaceList {
    using Form = NumberedReply;
    std::vector<FurnaceEntry> heroes, equipment, books, pets;

    void fields(auto& field)
    {
        field("1", heroes);
        field("2", equipment);
        field("3", books);
        field("4", pets);
    }
};

struct Melted {
    using Form = NumberedReply;
    std::vector<RewardTriple> returns;
    void fields(auto& field) { field("1", returns); }
};

struct Reborn {
    using Form = NumberedReply;
    std::vector<RewardTriple> returns;
    std::vector<FurnaceEntry> now;  // The one that began anew.
    std::vector<FullBag> fullBags;  // Then it didn't.
    std::optional<int64_t> gold;  // What the player has now.

    void fields(auto& field)
    {
        field("1", returns, std::vector<RewardTriple>());
        field("2", now, std::vector<FurnaceEntry>());
        field("3", fullBags, std::vector<FullBag>());
        field("4", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

namespace split {

struct status {
    static constexpr auto route = "furnace/flist";
    using Reply = FurnaceList;
    void fields(auto&) { }
};

struct refine {
    static constexpr auto route = "furnace/furnace";
    using Reply = Melted;
    std::string t;  // A LIAN_HUA_TYEP.
    std::vector<ObjectId> ids;

    void fields(auto& field)
    {
        field("type", t);
        field("ids", ids);
    }
    auto touches() const { return std::tuple(status()); }
};

struct reborn {
    static constexpr auto route = "furnace/reborn";
    using Reply = Reborn;
    std::string t;
    ObjectId id = 0;

    void fields(auto& field)
    {
        field("type", t);
        field("id", id);
    }
    auto touches() const { return std::tuple(status()); }
};

}
