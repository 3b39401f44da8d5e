// Amounts as bars and boxes have room for them: 999999999 is written out, then follows 10.00亿.
#pragma once

#include "data/Texts.h"

inline std::string shownAmount(int64_t amount)
{
    constexpr int64_t longest = 999'999'999, hundredth = 1'000'000;
    if (amount <= longest)
        return std::to_string(amount);
    const std::string digits = std::to_string(amount / hundredth);
    return digits.substr(0, digits.size() - 2) + "." + digits.substr(digits.size() - 2)
        + common::wordsOf("@Yi");
}
