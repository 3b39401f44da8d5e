// Gifts for the days with a login while an event runs.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"

namespace leijiLogin {

struct Gifts {
    using Form = ReturnReply;
    std::map<int, std::vector<RewardTriple>> days;  // From 1.
    void fields(auto& field) { field("listObj", days); }
};

struct getListData {
    static constexpr auto route = "activity/happyGift";
    using Reply = Gifts;
    void fields(auto&) { }
};

struct Status {
    using Form = ReturnReply;
    std::vector<int> hasGet;  // The days whose gift was taken.
    int days = 0;  // With a login.
    std::vector<std::string> activeTime;  // From, until.

    void fields(auto& field)
    {
        field("hasGet", hasGet, std::vector<int>());
        field("days", days);
        field("activeTime", activeTime, std::vector<std::string>());
    }
};

struct getStatusData {
    static constexpr auto route = "activity/happyStatus";
    using Reply = Status;
    void fields(auto&) { }
};

struct Taken {
    using Form = ReturnReply;
    int result = 0;  // 1: it was.
    MoneyLeft money;

    void fields(auto& field)
    {
        field("result", result);
        // Handing the same visitor on puts the money's entries beside result in the reply, not
        // nested under a name of their own.
        money.fields(field);
    }
    // Both sums are passed on whatever result says.
    PlayerNumbers changes() const { return {.silver = money.silver, .gold = money.gold}; }
};

struct getReward {
    static constexpr auto route = "activity/happyGet";
    using Reply = Taken;
    // A key of Gifts::days. These count from 1, so the initial 0 is no day and has to be set
    // before sending.
    int day = 0;
    void fields(auto& field) { field("day", day); }
    // Taking a gift changes hasGet, so the status is named here. The list of gifts per day stays
    // the same and isn't.
    auto touches() const { return std::tuple(getStatusData()); }
};

}
