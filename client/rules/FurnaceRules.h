// The furnace gives back most of what went into a thing: when it's melted, with some jade for the thing
// itself, or when it begins anew, which costs gold.
#pragma once

#include "rules/LineUp.h"
#include "rules/Steps.h"

namespace FurnaceRules {

struct Returns {
    std::vector<RewardTriple> melted;
    std::vector<RewardTriple> reborn;  // Nothing when it is as new: then it can't begin anew.
    int gold = 0;  // The price of that.
};

Returns ofHero(int card, int cls, Experience);
Returns ofEquipment(const LineUp::Equipment&);
Returns ofBook(int item, Experience, int refined);
Returns ofPet(const LineUp::Pet&, int64_t exp);

// Of what several things return, each item once; the lower type first.
std::vector<RewardTriple> summed(const std::vector<RewardTriple>&);

}
