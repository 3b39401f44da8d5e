// Gifts of a role's first days.
#pragma once

#include "network/messages/GiftReply.h"

namespace kaifuReward {

struct Days {
    using Form = NumberedReply;
    struct Day {
        int id = 0;
        int day = 0;
        std::vector<RewardTriple> item;
        void fields(auto& field)
        {
            field("id", id);
            field("day", day);
            field("item", item);
        }
    };
    int today = 1;
    std::vector<int> taken;
    std::vector<Day> days;

    void fields(auto& field)
    {
        // The names are places in a numbered reply, not an order of reading, so moving a member is
        // harmless while changing a number reads another value.
        field("1", today);
        field("2", taken);
        field("3", days);
    }
};

struct getInfo {
    static constexpr auto route = "logingift/loginCheck";
    using Reply = Days;
    void fields(auto&) { }
};

struct getReward {
    static constexpr auto route = "logingift/getGift";
    using Reply = GiftReply;
    int day = 0;
    void fields(auto& field) { field("day", day); }
    // Taking a gift outdates the answer to getInfo. That request has no fields, so a default one
    // stands for it.
    auto touches() const { return std::tuple(getInfo()); }
};

}
