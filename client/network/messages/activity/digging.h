// Digging in the maze: eight treasures lie there, and chance picks the one that comes out. Times are in
// milliseconds.
#pragma once

#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

namespace wabaoSystem {

using Treasures = std::map<int, RewardTriple>;  // By their places, from 1.

struct Maze {
    int64_t nowTime = 0;  // Left until the event's end.
    int surGoldTimes = 0;  // Digs for gold that are left today.
    int freeTimes = 0;
    int digOneGold = 0, digAllGold = 0, refreshCost = 0;
    Treasures treasuryMap;
    std::vector<int> hasGetAry;  // The places that have been dug up.
    int64_t remainReFreshTime = 0, remainFreeDigTime = 0;  // Until these are free again.
    int64_t startT = 0, endT = 0;
    int libId = 0;  // A row of data_daojuku_daojuku: all that can lie there.

    void fields(auto& field)
    {
        field("nowTime", nowTime);
        field("surGoldTimes", surGoldTimes);
        field("freeTimes", freeTimes);
        field("digOneGold", digOneGold);
        field("digAllGold", digAllGold);
        field("refreshCost", refreshCost);
        field("treasuryMap", treasuryMap);
        field("hasGetAry", hasGetAry, std::vector<int>());
        field("remainReFreshTime", remainReFreshTime, 0);
        field("remainFreeDigTime", remainFreeDigTime, 0);
        field("startT", startT);
        field("endT", endT);
        field("libId", libId, 0);
    }
};

struct getBaseInfo {
    static constexpr auto route = "activity/mazeEnter";
    using Reply = Returned<Maze>;
    void fields(auto&) { }
};

struct Dug {
    int isOtherDay = 0;  // 1: the treasures were yesterday's, and nothing was dug up.
    std::vector<FullBag> checkBag;  // Nor when these are full.
    Treasures treasuryMap;  // What has come out.
    int surGoldTimes = 0, freeTimes = 0;
    int digOneGold = 0, digAllGold = 0;
    int64_t remainFreeDigTime = 0;

    void fields(auto& field)
    {
        field("isOtherDay", isOtherDay, 0);
        field("checkBag", checkBag, std::vector<FullBag>());
        field("treasuryMap", treasuryMap, Treasures());
        field("surGoldTimes", surGoldTimes, 0);
        field("freeTimes", freeTimes, 0);
        field("digOneGold", digOneGold, 0);
        field("digAllGold", digAllGold, 0);
        field("remainFreeDigTime", remainFreeDigTime, 0);
    }
};

struct beginDig {
    static constexpr auto route = "activity/mazeDig";
    using Reply = Returned<Dug>;
    enum : int { One = 1, All = 2 };
    int type = One;
    void fields(auto& field) { field("type", type); }
    auto touches() const { return std::tuple(getBaseInfo()); }
};

struct Refilled {
    int isOtherDay = 0;
    int digOneGold = 0, digAllGold = 0;
    Treasures treasuryMap;
    int64_t remainReFreshTime = 0;

    void fields(auto& field)
    {
        field("isOtherDay", isOtherDay, 0);
        field("digOneGold", digOneGold, 0);
        field("digAllGold", digAllGold, 0);
        field("treasuryMap", treasuryMap, Treasures());
        field("remainReFreshTime", remainReFreshTime, 0);
    }
};

struct refresh {
    static constexpr auto route = "activity/mazeRefresh";
    using Reply = Returned<Refilled>;
    enum : int { Free = 0, ForGold = 1 };
    int retype = Free;
    void fields(auto& field) { field("type", retype); }
    auto touches() const { return std::tuple(getBaseInfo()); }
};

}
