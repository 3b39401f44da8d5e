// A price that rises with each purchase, until it has risen often enough.
#pragma once

#include <algorithm>
#include <cstdint>

struct RisingPrice {
    int64_t first = 0;
    int64_t rise = 0;
    int rises = 0;

    int64_t after(int bought) const { return first + rise * std::min(bought, rises); }
    int64_t ofNext(int count, int bought) const
    {
        const int64_t rising
            = std::clamp(rises - bought, 0, count);  // That cost less than the highest price.
        return count * first
            + rise * (rising * bought + rising * (rising - 1) / 2 + (count - rising) * rises);
    }
};
