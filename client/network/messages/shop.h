// Hiring heroes, and the item shop.
#pragma once

#include "network/messages/packet.h"

// What a draw takes: a token, a little gold, or much.
enum class Recruiting : int { Token = 1, Small = 2, Great = 3, Limited = 4 };

struct RecruitState {
    using Form = NumberedReply;
    struct Tokens {
        int held = 0;
        void fields(auto& field) { field("n", held); }
    };
    struct Clocks {  // Seconds until a draw is free.
        int64_t small = 0, great = 0;
        void entries(auto& entry)
        {
            entry(small);
            entry(great);
        }
    };
    struct Drawn {  // Whether there has been one, 0 or 1.
        int token = 0, small = 0, great = 0;
        void entries(auto& entry)
        {
            entry(token);
            entry(small);
            entry(great);
        }
    };
    Tokens tokens;
    Clocks clocks;
    int untilSure = 0;  // Great draws before the one that is sure to bring five stars.
    Drawn drawn;

    void fields(auto& field)
    {
        field("1", tokens);
        field("2", clocks);
        field("3", untilSure);
        field("4", drawn);
    }
};

struct getPubStat {
    static constexpr auto route = "shop/stat";
    using Reply = RecruitState;
    void fields(auto&) { }
};

struct RecruitedHero {
    int id = 0;  // His card.
    ObjectId objId = 0;
    void fields(auto& field)
    {
        field("id", id);
        field("objId", objId);
    }
};

struct RecruitReply {
    using Form = NumberedReply;
    std::vector<RecruitedHero> heroes;
    int64_t clock = 0;  // Seconds until a draw of this kind is free again.
    int64_t gold = 0;  // What he has now.
    int untilSure = 0;
    std::optional<int64_t> silver;
    int points = 0;  // Of luck, while their pool is open.
    std::vector<FullBag> fullBags;  // Then nobody was drawn, and nothing paid.

    void fields(auto& field)
    {
        field("1", heroes);
        field("2", clock, 0);
        field("3", gold);
        field("4", untilSure, 0);
        field("5", silver);
        field("6", points, 0);
        field("7", fullBags, std::vector<FullBag>());
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct recrute {
    static constexpr auto route = "shop/wine";
    using Reply = RecruitReply;
    Recruiting t = Recruiting::Token;
    int n = 1;  // 1 or 10.

    void fields(auto& field)
    {
        field("t", t);
        field("n", n);
    }
    auto touches() const { return std::tuple(getPubStat(), getHeroList()); }
};

// What a player has bought of a good today, and what he may still buy.
struct GoodsState {
    int hadBuy = 0;
    int max = -1;  // -1: as many as he wants.
    int cnt = 0;  // Left of these.
    int64_t hadCnt = 0;  // How many he owns.

    void fields(auto& field)
    {
        field("hadBuy", hadBuy);
        field("max", max);
        field("cnt", cnt);
        field("hadCnt", hadCnt);
    }
};

struct ShopList {
    using Form = NumberedReply;
    struct Goods {
        int id = 0;
        int itemId = 0;
        int price = 0;  // Of the day's first one.
        int addPrice = 0;
        int maxN = 0;
        int coinType = 0;  // The row of data_item_item that it is paid with.

        void fields(auto& field)
        {
            field("id", id);
            field("itemId", itemId);
            field("price", price);
            field("addPrice", addPrice);
            field("maxN", maxN);
            field("coinType", coinType);
        }
    };
    std::vector<Goods> goods;
    std::map<int, GoodsState> states;  // By the good's id.

    void fields(auto& field)
    {
        field("1", goods);
        field("2", states);
    }
};

struct getShopList {
    static constexpr auto route = "shop/list";
    using Reply = ShopList;
    void fields(auto&) { }
};

// What the shop asks for one more of an item, for screens that sell it beside the shop.
struct SaleOffer {
    using Form = NumberedReply;
    struct Sale {
        int id = 0;  // The good's,
        int64_t coin = 0;  // its price,
        int coinType = 0;  // in this money.
        int64_t gold = 0;  // What the player has.
        int cnt = -1;  // Purchases left today; -1: as many as he wants.

        void fields(auto& field)
        {
            field("id", id);
            field("coin", coin);
            field("coinType", coinType);
            field("gold", gold);
            field("cnt", cnt, -1);
        }
    } sale;
    int held = 0;

    void fields(auto& field)
    {
        field("1", sale);
        field("2", held);
    }
    PlayerNumbers changes() const { return {.gold = sale.gold}; }
};

struct getItemSaleData {
    static constexpr auto route = "shop/oList";
    using Reply = SaleOffer;
    int id = 0;  // A row of data_item_item.
    void fields(auto& field) { field("id", id); }
};

struct GoodsBought {
    using Form = NumberedReply;
    GoodsState state;
    int64_t gold = 0, silver = 0;  // What he has now.
    std::vector<FullBag> fullBags;  // Then nothing was bought.

    void fields(auto& field)
    {
        field("1", state);
        field("2", gold);
        field("3", silver);
        field("4", fullBags, std::vector<FullBag>());
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct buy {
    static constexpr auto route = "shop/buy";
    using Reply = GoodsBought;
    Json id, n, coinType;  // Numbers, written as texts.
    Json coin;  // What the player has been shown as its price.
    int auto_ = 0;  // 1: what restores the player does so at once.
    int item = 0;  // What the good is. Not written: the server knows it.

    void fields(auto& field)
    {
        field("id", id);
        field("n", n);
        field("coinType", coinType);
        field("coin", coin);
        field("auto", auto_);
    }
    auto touches() const { return std::tuple(getShopList(), getItemSaleData{item}, getBag(), gift::list()); }
};
