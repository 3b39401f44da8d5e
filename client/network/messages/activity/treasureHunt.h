// A wheel of ten places, and the black market where its points are spent.
#pragma once

#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

namespace tanbaoSystem {

struct Wheel {
    struct Event {
        enum Payment : int { Counted = 1, CountedToo = 2, Gold = 3 };
        int payment = Gold;
        int price = 0;  // Of one hunt.
        std::vector<int> wishPlaces;  // Of the wheel, from 1: what the player wishes for is there.
        std::vector<int> wishes;  // He may choose one of these items.

        void fields(auto& field)
        {
            field("type", payment);
            field("price", price);
            field("sepcialPos", wishPlaces);
            field("sepcialPosGoods", wishes);
        }
    };
    struct State {
        int64_t points = 0;
        int left = 0, free = 0;  // Hunts.
        int64_t ends = 0;  // In so many milliseconds.
        int64_t from = 0, until = 0;  // In milliseconds since 1970.

        void fields(auto& field)
        {
            field("credit", points);
            field("surTimes", left);
            field("freeTimes", free);
            field("countDown", ends);
            field("startT", from);
            field("endT", until);
        }
    };
    struct Place {
        int id = 0;
        int item = 0;  // That it shows.
        void fields(auto& field)
        {
            field("id", id);
            field("itemDisplay", item);
        }
    };
    Event event;
    State state;
    std::vector<Place> places;  // In the order of their ids.

    void fields(auto& field)
    {
        field("activeData", event);
        field("roleDataState", state);
        field("rouletteState", places);
    }
};

struct getBaseInfo {
    static constexpr auto route = "activity/rouletteEnter";
    using Reply = Returned<Wheel>;
    void fields(auto&) { }
};

struct Possible {  // Lists side by side.
    std::vector<int> types, items, counts;
    void fields(auto& field)
    {
        field("itemType", types);
        field("itemId", items);
        field("itemCnt", counts);
    }
};

struct preViewItem {
    static constexpr auto route = "activity/roulettePreview";
    using Reply = Returned<Possible>;
    int id = 0;  // Of a place.
    void fields(auto& field) { field("id", id); }
};

struct Found {
    std::vector<FullBag> fullBags;  // Then there was no hunt.
    int64_t points = 0;
    int free = 0, left = 0;
    int place = 1;  // Where the wheel's arrow stops.
    std::vector<RewardTriple> things;

    void fields(auto& field)
    {
        field("checkBag", fullBags, std::vector<FullBag>());
        field("credit", points);
        field("freeTimes", free);
        field("surTimes", left);
        field("position", place, 1);
        field("itemAry", things, std::vector<RewardTriple>());
    }
};

struct startFind {
    static constexpr auto route = "activity/rouletteOp";
    using Reply = Returned<Found>;
    int num = 1;  // 1 or 10.
    int indexId = 1;  // Which of the wishes.

    void fields(auto& field)
    {
        field("num", num);
        field("indexId", indexId);
    }
    auto touches() const { return std::tuple(getBaseInfo()); }
};

}

struct BlackMarket {
    struct Good {
        int id = 0;
        int item = 0;
        ITEM_TYPE type = {};
        int num = 1;  // That one purchase brings.
        int price = 0;  // In points.
        int left = 0, stock = 0;  // Purchases, for all players together.
        int bought = 0, most = 0;  // By this one.

        void fields(auto& field)
        {
            field("id", id);
            field("itemId", item);
            field("type", type);
            field("num", num);
            field("price", price);
            field("serverLast", left);
            field("serverLimit", stock);
            field("selfBuy", bought);
            field("selfLimit", most);
        }
    };
    int64_t points = 0;
    std::vector<Good> goods;

    void fields(auto& field)
    {
        field("jifen", points);
        field("blackShopList", goods);
    }
};

struct blackShopEnter {
    static constexpr auto route = "activity/blackShopEnter";
    using Reply = Returned<BlackMarket>;
    void fields(auto&) { }
};

struct BlackMarketPurchase {
    int unused = 0;
    int64_t points = 0;  // That are left.
    int place = 0;  // Of the good in the list, from 1.
    int left = 0;
    int bought = 0;

    void entries(auto& entry)
    {
        entry(unused);
        entry(points);
        entry(place);
        entry(left);
        entry(bought);
    }
};

struct buyBlackShopGoods {
    static constexpr auto route = "activity/buyBlackShopGoods";
    using Reply = Returned<BlackMarketPurchase>;
    int id = 0;
    int num = 1;

    void fields(auto& field)
    {
        field("id", id);
        field("num", num);
    }
    auto touches() const { return std::tuple(blackShopEnter()); }
};
