// Heroes who can be drawn for a few days: each draw brings points, and luck until one of them is sure.
#pragma once

#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"
#include "network/messages/shop.h"

struct LimitedHeroStanding {  // What changes with each draw.
    struct Ranked {
        int place = 0;  // From 0.
        std::string name;
        int points = 0;
        void fields(auto& field)
        {
            field("runkid", place);
            field("username", name);
            field("score", points);
        }
    };
    int64_t untilFree = 0;  // Seconds.
    int cost = 0;  // Of a draw that isn't free.
    int points = 0;
    int rank = 0;
    int luck = 0, mostLuck = 0;
    int untilSure = 0;  // Draws before the one that is sure to bring the first of the heroes.
    std::vector<Ranked> best;

    void fields(auto& field)
    {
        field("free_rest_time", untilFree);
        field("gold_cost", cost);
        field("player_score", points);
        field("player_rank", rank);
        field("luck_num", luck);
        field("max_luck_num", mostLuck);
        field("rest_luck_num", untilSure);
        field("rlblist", best);
    }
};

struct LimitedHeroes : LimitedHeroStanding {
    struct Offer {
        std::array<int, 3> heroes{};  // 0: none.
        std::array<std::vector<int>, 3> rewards;  // Heroes for the first, the next two, and up to the 20th.
        std::vector<int> lastReward;  // So many of five stars, up to the 50th.
        std::vector<int> chests;  // Points that open them.
        std::vector<std::vector<RewardTriple>> held;  // By them.

        void fields(auto& field)
        {
            for (size_t i = 0; i < heroes.size(); i++) {
                field("card" + std::to_string(i + 1), heroes[i], 0);
                field("reward" + std::to_string(i + 1), rewards[i]);
            }
            field("reward4", lastReward);
            field("scoreLimit", chests);
            field("probItems", held);
        }
    };
    std::string from, until;
    int64_t ends = 0;  // In milliseconds since 1970.
    int64_t left = 0;  // Seconds.
    std::vector<int> taken;  // 1 for a chest that is.
    Offer offer;

    void fields(auto& field)
    {
        LimitedHeroStanding::fields(field);
        field("act_start_time", from);
        field("act_end_time", until);
        field("actEndTime_inMS", ends);
        field("act_rest_time", left);
        field("packgeState", taken);
        field("lcb", offer);
    }
};

struct getLimitInitData {
    static constexpr auto route = "activity/limitCard";
    using Reply = Returned<LimitedHeroes>;
    void fields(auto&) { }
};

struct LimitedHeroDrawn : LimitedHeroStanding {
    int gained = 0;  // Points of this draw.
    RecruitedHero hero;

    void fields(auto& field)
    {
        LimitedHeroStanding::fields(field);
        field("get_score", gained);
        field("probItem", hero);
    }
};

struct drawLimitHero {
    static constexpr auto route = "activity/LimitDraw";
    using Reply = Returned<LimitedHeroDrawn>;
    int isFree = 0;  // 0 pays with gold.
    void fields(auto& field) { field("isFree", isFree); }
    auto touches() const { return std::tuple(getLimitInitData()); }
};

namespace formation {

struct openBoxReq {
    static constexpr auto route = "activity/LimitChests";
    using Reply = Done<NumberedReply>;
    int index = -1;  // From 0.
    void fields(auto& field) { field("index", index); }
    auto touches() const { return std::tuple(getLimitInitData()); }
};

}
