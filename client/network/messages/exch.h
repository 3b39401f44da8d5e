// The limited-time exchange: recipes, each of which makes one thing of a few others.
#pragma once

#include "network/messages/Ids.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

struct RecipeEntry {
    ITEM_TYPE type = {};
    int id = 0;
    int num = 1;
    int64_t had = 0;  // What the player could give,
    std::vector<ObjectId> consumed = {};  // and which of it goes, where each is one of its kind.

    void fields(auto& field)
    {
        field("type", type);
        field("id", id);
        field("num", num, 1);
        field("had", had, 0);
        field("consumed", consumed, std::vector<ObjectId>());
    }
};

struct Formula {
    std::vector<RecipeEntry> exchItem, exchRst;  // What it takes and gives.

    std::vector<ObjectId> consumed() const
    {
        std::vector<ObjectId> ids;
        for (const RecipeEntry& thing : exchItem)
            ids.insert(ids.end(), thing.consumed.begin(), thing.consumed.end());
        return ids;
    }
    void fields(auto& field)
    {
        field("exchItem", exchItem);
        field("exchRst", exchRst);
    }
};

struct ExchangeRecipe {
    int id = 0;
    int type = 1;  // 1 for three things, 2 for four, 3 for five.
    std::string tagName;
    int exchType = 1;  // 1: the limit is for a day, else for the whole event.
    int totalNum = 0, exchNum = 0;  // How often it can be used, and how often it still can.
    int isRefresh = 0;  // 1: the player may ask for another formula,
    int refGold = 0;  // for gold,
    int refFreeNum = 0;  // or so often for nothing.
    Formula exchExp;

    void fields(auto& field)
    {
        field("id", id);
        field("type", type, 1);
        field("tagName", tagName, "");
        field("exchType", exchType, 1);
        field("totalNum", totalNum);
        field("exchNum", exchNum);
        field("isRefresh", isRefresh, 0);
        field("refGold", refGold, 0);
        field("refFreeNum", refFreeNum, 0);
        field("exchExp", exchExp);
    }
};

struct ExchangeRecipes {
    std::vector<ExchangeRecipe> list;
    int64_t start = 0, end = 0, now = 0;  // In milliseconds.

    void fields(auto& field)
    {
        field("list", list);
        field("start", start);
        field("end", end);
        field("now", now);
    }
};

struct RecipeRefreshed {
    Formula exchExp;
    int refGold = 0, freeNum = 0;
    std::optional<int64_t> gold;  // That he has left.

    void fields(auto& field)
    {
        field("exchExp", exchExp);
        field("refGold", refGold, 0);
        field("freeNum", freeNum, 0);
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct RecipeUsed {
    std::vector<FullBag> checkBag;  // When there are any, nothing was exchanged.
    Formula exchExp;
    int exchNum = 0;
    std::optional<int64_t> silver, gold;

    void fields(auto& field)
    {
        field("checkBag", checkBag, std::vector<FullBag>());
        field("exchExp", exchExp, Formula());
        field("exchNum", exchNum, 0);
        field("silver", silver);
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct RecipeGifts {
    struct Recipe {
        std::string tagName;
        std::string view;  // All that it can give: "7;4205;7;4206" are kinds and ids.

        void fields(auto& field)
        {
            field("tagName", tagName);
            field("view", view);
        }
    };
    std::vector<Recipe> list;
    void fields(auto& field) { field("list", list); }
};

namespace exchangeSystem {

struct getExchangeList {
    static constexpr auto route = "exch/list";
    using Reply = Returned<ExchangeRecipes>;
    void fields(auto&) { }
};

struct giftPreView {
    static constexpr auto route = "exch/award";
    using Reply = Returned<RecipeGifts>;
    void fields(auto&) { }
};

struct refresh {
    static constexpr auto route = "exch/refresh";
    using Reply = Returned<RecipeRefreshed>;
    int id = 0;
    void fields(auto& field) { field("exchId", id); }
    auto touches() const { return std::tuple(getExchangeList()); }
};

struct exchange {
    static constexpr auto route = "exch/exch";
    using Reply = Returned<RecipeUsed>;
    int id = 0;
    std::vector<ObjectId> consumed = {};  // Those that he was shown; no others are taken.

    void fields(auto& field)
    {
        field("exchId", id);
        field("consumed", consumed, std::vector<ObjectId>());
    }
    auto touches() const { return std::tuple(getExchangeList()); }
};

}
