// What the lamps cost that bring pets.
#pragma once

#include "rules/Rules.h"

namespace PetDrawRules {

struct Prices {
    int one = 0, ten = 0;
    void fields(auto& field)
    {
        field("one", one);
        field("ten", ten);
    }
};
struct Luck {
    static constexpr auto section = "luck";
    Prices prices;
    void fields(auto& field) { field("pet_draw", prices); }
};

inline int price(int count, int free)  // One can be free.
{
    return count > 1 ? rules<Luck>().prices.ten : free > 0 ? 0 : rules<Luck>().prices.one;
}

}
