// Baptizing: a piece's further attributes are rolled anew, and the player takes what he likes.
#pragma once

#include "rules/LineUp.h"

namespace BaptizeRules {

constexpr int stone = 53;  // A row of data_item_item.

struct Price {
    int64_t silver = 0;
    int64_t gold = 0;
    int stones = 0;
};
Price price(int mode, int times = 1);  // Modes are rows of data_baptize_baptize.

int64_t most(
    int item, int attribute, int level);  // That a piece can get; 0 for an attribute that it can't have.

// What so many rolls, one after the other, would change. Each accepted value stays between 0 and the most.
// `random` gives numbers from 0 to below 1.
Attributes roll(const LineUp::Equipment&, int mode, int times, const std::function<double()>& random);

}
