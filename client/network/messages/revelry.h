// Carnivals of seven days: a new server's, a merged one's, the spring's.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

namespace kaifukuanghuan {

struct Carnival {
    struct Mission {
        enum Status : int { Running = 1, Reached = 2, Taken = 3 };  // In between it can be claimed.
        int id = 0;
        int status = Running;
        int64_t done = 0;

        void fields(auto& field)
        {
            field("missionDefineId", id);
            field("status", status);
            field("missionDetail", done, 0);
        }
    };
    int day = 1;  // Those after the seventh are for claiming.
    int64_t timeLeft = 0, claimLeft = 0;  // In milliseconds.
    std::vector<Mission> missions;  // Of the days that have come.
    std::map<int, int> bought;  // By the day of the goods.
    std::vector<int> logins, choices;  // Days whose gift for coming was taken.
    std::vector<int> goodsLeft;  // Of each day, for everybody on the server.

    void fields(auto& field)
    {
        field("dayIndex", day);
        field("actTimeCountDown", timeLeft);
        field("acceptTimeCountDown", claimLeft);
        field("missionList", missions, std::vector<Mission>());
        field("halfBuyStatus", bought, std::map<int, int>());
        field("loginAcceptStatus", logins, std::vector<int>());
        field("loginChoicAcceptStatus", choices, std::vector<int>());
        field("halfShopSurList", goodsLeft, std::vector<int>());
    }
};

struct getBaseInfo {
    static constexpr auto route = "revelry/enterRevelry";
    using Reply = Returned<Carnival>;
    int type = 0;  // A KUANGHUAN_TYPE.
    void fields(auto& field) { field("type", type); }
};

struct CarnivalGoods {
    enum Result : int { Sold = 0, SoldOut = 1 };
    std::vector<FullBag> fullBags;  // There was no room, and nothing was sold.
    int result = Sold;
    std::optional<RewardTriple> thing;
    int left = 0;
    std::optional<int64_t> silver, gold;

    void fields(auto& field)
    {
        field("checkBag", fullBags, std::vector<FullBag>());
        field("result", result, int(Sold));
        field("getItem", thing);
        field("halfShopItemNum", left, 0);
        field("silverNum", silver);
        field("goldNum", gold);
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct halfBuy {
    static constexpr auto route = "revelry/halfBuy";
    using Reply = Returned<CarnivalGoods>;
    int dayIndex = 0;
    int type = 0;

    void fields(auto& field)
    {
        field("dayIndex", dayIndex);
        field("type", type);
    }
    auto touches() const { return std::tuple(getBaseInfo{type}); }
};

struct CarnivalGift {
    std::vector<FullBag> fullBags;  // There was no room, and the gift still waits.
    std::vector<RewardTriple> things;
    std::optional<int64_t> silver, gold;

    void fields(auto& field)
    {
        field("checkBag", fullBags, std::vector<FullBag>());
        field("probs", things, std::vector<RewardTriple>());
        field("silver", silver);
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct getItem {
    static constexpr auto route = "revelry/getaward";
    using Reply = Returned<CarnivalGift>;
    int option = 0;  // Which of several rewards, from 1; 0 without a choice.
    int dayIndex = 0;
    int id = 0;  // The mission.
    int type = 0;

    void fields(auto& field)
    {
        field("option", option);
        field("dayIndex", dayIndex);
        field("id", id);
        field("type", type);
    }
    auto touches() const { return std::tuple(getBaseInfo{type}); }
};

}
