// Fishing in a lake that holds everybody's best prizes.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

struct BestCatch {
    static constexpr int topPool = 3;
    ITEM_TYPE type = {};
    int id = 0;
    int num = 0, residueNum = 0;  // In all, and still there.
    int poolId = 0;

    void fields(auto& field)
    {
        field("type", type);
        field("id", id);
        field("num", num);
        field("residueNum", residueNum);
        field("poolId", poolId);
    }
};

struct Lake {
    std::map<int, int> drawConsumeGoldNum;  // 1: the gold that one cast costs.
    int64_t activityEndTime = 0;  // In seconds since 1970.
    std::vector<BestCatch> bestItem;

    void fields(auto& field)
    {
        field("drawConsumeGoldNum", drawConsumeGoldNum);
        field("activityEndTime", activityEndTime);
        field("bestItem", bestItem);
    }
};

struct fishing {
    static constexpr auto route = "activity/fishing";
    using Reply = Returned<Lake>;
    void fields(auto&) { }
};

struct Catch {
    int64_t gold = 0;  // That the player has left.
    std::vector<BestCatch> items;  // The best ones, anew.
    std::vector<RewardTriple> rewardItem;
    std::vector<int> poolId;  // Of each.

    void fields(auto& field)
    {
        field("gold", gold);
        field("items", items);
        field("rewardItem", rewardItem);
        field("poolId", poolId);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct dofishing {
    static constexpr auto route = "activity/dofishing";
    using Reply = Returned<Catch>;
    static constexpr int nothingLeft = 2111;  // Of the error table: the best prizes are gone.
    int times = 1;  // 1 or 10.
    void fields(auto& field) { field("t", times); }
    auto touches() const { return std::tuple(fishing()); }
};
