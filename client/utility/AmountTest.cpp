/*
 * Checks shownAmount on both sides of its limit, and that hundredths are cut, not rounded:
 * 2147999999 gives 21.47.
 */
#include "utility/Amount.h"

#include <gtest/gtest.h>

TEST(Amount, WhatLeavesItsFieldIsShortened)
{
    for (const auto& [amount, shown] : std::initializer_list<std::pair<int64_t, const char*>>{
             {0, "0"}, {999'999'999, "999999999"}, {1'000'000'000, "10.00亿"}, {2'147'999'999, "21.47亿"}})
        EXPECT_EQ(shownAmount(amount), shown);
}
