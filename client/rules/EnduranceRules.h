// What a fight against another player takes.
#pragma once

#include "rules/Rules.h"

struct EnduranceRules {
    static constexpr auto section = "endurance";
    int aFight = 0;
    void fields(auto& field) { field("per_fight", aFight); }
};
