// The mystery shop.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"

namespace shenmi {

enum class RefreshType { None, Free, Token, Gold };

struct Good {
    int id = 0;  // By which the shop knows it.
    int itemId = 0;
    ITEM_TYPE type = {};
    int num = 1;
    int money = 1;  // What it's paid with: a row of data_item_item.
    int price = 0;
    int upLimit = 0;  // Purchases left.

    void fields(auto& field)
    {
        field("id", id);
        field("itemId", itemId);
        field("type", type);
        field("num", num);
        field("money", money);
        field("price", price);
        field("upLimit", upLimit);
    }
};

struct Goods {
    using Form = NumberedReply;
    std::vector<Good> goods;
    int next = 0;  // Seconds until another free refresh.
    int64_t soulJade = 0, spiritJade = 0;
    int64_t count = 0;  // Free refreshes, tokens, or the player's gold: what the next refresh takes.
    RefreshType refresh = {};
    int price = 20;  // Of a refresh for gold.
    int mostFree = 2;
    std::optional<int> paidLeft;  // Refreshes for gold, today.

    void fields(auto& field)
    {
        field("1", goods);
        field("2", next);
        field("3", soulJade);
        field("4", count);
        field("5", refresh);
        field("6", price);
        field("7", mostFree);
        field("8", paidLeft);
        field("9", spiritJade);
    }
    PlayerNumbers changes() const
    {
        return refresh == RefreshType::Gold ? PlayerNumbers{.gold = count} : PlayerNumbers();
    }
};

struct getData {
    static constexpr auto route = "shenmi/list";
    using Reply = Goods;
    enum Act : int { Refresh = 1, Look };
    int refresh = Look;
    void fields(auto& field) { field("refresh", refresh); }
    auto touches() const { return std::tuple(getData()); }
};

struct FreeRefreshes {
    using Form = NumberedReply;
    int next = 0;
    int count = 0;

    void fields(auto& field)
    {
        field("1", next);
        field("2", count);
    }
};

struct checkTime {
    static constexpr auto route = "shenmi/verify";
    using Reply = FreeRefreshes;
    void fields(auto&) { }
};

struct Exchanged {
    using Form = NumberedReply;
    std::vector<FullBag> fullBags;  // When there are any, nothing was sold.
    int64_t soulJade = 0, spiritJade = 0;
    int left = 0;  // Purchases.

    void fields(auto& field)
    {
        field("1", fullBags, std::vector<FullBag>());
        field("2", soulJade);
        field("3", left);
        field("4", spiritJade);
    }
};

struct exchange {
    static constexpr auto route = "shenmi/exchange";
    using Reply = Exchanged;
    int id = 0;
    void fields(auto& field) { field("id", id); }
    auto touches() const { return std::tuple(getData()); }
};

}
