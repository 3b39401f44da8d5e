// What a role has of the level fund.
#pragma once

#include <vector>

struct LevelFund {
    static constexpr auto part = "levelFund";
    bool bought = false;
    std::vector<int> paid;  // The levels.
    void fields(auto& field)
    {
        field("bought", bought);
        field("paid", paid);
    }
};
