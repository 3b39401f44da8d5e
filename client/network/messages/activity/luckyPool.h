// Two rings of prizes, and the points of luck that they are drawn with.
#pragma once

#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

struct LuckyPool {
    enum Source : int { Heroes = 1, Pets = 2 };  // Whose draws bring points.
    enum Ring : int { Common = 1, Super = 2 };
    static constexpr size_t ringSize = 10;

    int source = Heroes;
    std::string from, until;
    int64_t ends = 0;  // In milliseconds since 1970.
    std::vector<RewardTriple> prizes;  // Of the common ring, then of the super one.
    int points = 0;
    std::array<int, 2> costs{};  // By ring.

    void fields(auto& field)
    {
        field("activityType", source);
        field("startTime", from);
        field("endTime", until);
        field("endTimeMS", ends);
        field("bonus", prizes);
        field("point", points);
        field("cost", costs);
    }
};

struct luckInfo {
    static constexpr auto route = "activity/luckInfo";
    using Reply = Returned<LuckyPool>;
    void fields(auto&) { }
};

struct LuckyPrize {
    int place = 0;  // In its ring, from 1.
    std::vector<RewardTriple> things;
    int points = 0;  // That are left.

    void fields(auto& field)
    {
        field("index", place);
        field("getItem", things);
        field("point", points);
    }
};

struct luckGetItem {
    static constexpr auto route = "activity/luckGetItem";
    using Reply = Returned<LuckyPrize>;
    int ring = LuckyPool::Common;
    void fields(auto& field) { field("actType", ring); }
    auto touches() const { return std::tuple(luckInfo()); }
};

struct LuckyRanks {
    struct Ranked {
        std::string name;
        int points = 0;
        void fields(auto& field)
        {
            field("name", name);
            field("point", points);
        }
    };
    std::vector<Ranked> best;
    int rank = 0;  // The player's.
    int points = 0;

    void fields(auto& field)
    {
        field("ranks", best);
        field("rank", rank);
        field("point", points);
    }
};

struct luckRank {
    static constexpr auto route = "activity/luckRank";
    using Reply = Returned<LuckyRanks>;
    void fields(auto&) { }
};
