// Gold that comes back with the player's levels.
#pragma once

#include "network/Message.h"
#include "network/messages/PlayerNumbers.h"

namespace dengjiTouzi {

struct Fund {
    using Form = ReturnReply;
    int vip = 0;
    // Empty when the reply leaves it out, as before the first payment.
    std::vector<int> hasGet;  // The levels that it has paid for.
    int lv = 0;  // The player's.
    int hasBuy = 0;

    void fields(auto& field)
    {
        field("vip", vip);
        field("hasGet", hasGet, std::vector<int>());
        field("lv", lv);
        field("hasBuy", hasBuy, 0);
    }
    // Passes on vip alone; lv stays within this reply.
    PlayerNumbers changes() const { return {.vip = vip}; }
};

struct getData {
    static constexpr auto route = "activity/investPlanStatus";
    using Reply = Fund;
    void fields(auto&) { }
};

// Tells no gold, so unlike Bought it has no changes() to pass on.
struct Paid {
    using Form = ReturnReply;
    int result = 0;  // 1: it has.
    void fields(auto& field) { field("result", result); }
};

struct getReward {
    static constexpr auto route = "activity/investPlanGet";
    using Reply = Paid;
    // One level for each request; once paid, it belongs in hasGet, which is why touches() names
    // getData.
    int lv = 0;
    void fields(auto& field) { field("lv", lv); }
    auto touches() const { return std::tuple(getData()); }
};

struct Bought {
    using Form = ReturnReply;
    int result = 0;  // 1: it's his.
    int64_t gold = 0;  // That he has left.

    void fields(auto& field)
    {
        field("result", result);
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct buy {
    static constexpr auto route = "activity/investPlanBuy";
    using Reply = Bought;
    // Stays unset unless the caller fills it, whereas getReward has a plain number that starts at
    // 0.
    std::optional<int> lv;
    void fields(auto& field) { field("lv", lv); }
    // A purchase changes hasBuy, and that is told by getData, not by Bought.
    auto touches() const { return std::tuple(getData()); }
};

}
