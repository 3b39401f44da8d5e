/*
 * Checks that 1 and 2 find their entries, while 0, which wraps to a huge index, finds none.
 */
#include "constant/CountedFromOne.h"

#include <gtest/gtest.h>

#include <string_view>

TEST(CountedFromOneTest, NumbersOutsideTheListGiveAnEmptyEntry)
{
    constexpr CountedFromOne<std::string_view, 2> names{"first", "second"};
    EXPECT_EQ(names[1], "first");
    EXPECT_EQ(names[2], "second");
    for (const int outside : {-1, 0, 3})
        EXPECT_EQ(names[outside], "");
}
