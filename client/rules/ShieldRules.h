// The shield over a player's pages, which keeps others from taking any.
#pragma once

#include "rules/Rules.h"

struct ShieldRules {
    static constexpr auto section = "snatch_shield";
    int hours = 0, price = 0, token = 0;
    int renewable = 0;  // So many hours before its end.

    void fields(auto& field)
    {
        field("hours", hours);
        field("price", price);
        field("token", token);
        field("renewable", renewable);
    }
};
