// The tower.
#pragma once

#include "network/messages/TeamSlot.h"

struct TeamPower {
    using Form = FlatReply;
    int64_t power = 0;
    void fields(auto& field) { field("rtnObj", power); }
};

namespace huashan {

struct state {
    static constexpr auto route = "swordfight/enterSword";
    void fields(auto&) { }
};

struct zhandouli {
    static constexpr auto route = "swordfight/combat";
    using Reply = TeamPower;
    std::string fmt;  // A written team.
    void fields(auto& field) { field("fmt", fmt); }
};

struct fight {
    static constexpr auto route = "swordfight/fight";
    int floor = 0;
    std::string fmt;

    void fields(auto& field)
    {
        field("floor", floor);
        field("fmt", fmt);
    }
};

struct reset {
    static constexpr auto route = "swordfight/reset";
    std::optional<int> gold;
    void fields(auto& field) { field("gold", gold); }
};

struct getaward {
    static constexpr auto route = "swordfight/award";
    int floor = 0;
    void fields(auto& field) { field("floor", floor); }
};

}
