#include "game/common.h"

#include <gtest/gtest.h>

TEST(CommonTest, SlotsTakeTheirValuesInOrder)
{
    EXPECT_EQ(common::fill("#v1#/#v2#, #v1#", 3, 9), "3/9, 3");
    EXPECT_EQ(common::fill("#v1# #v3#", "a", 99.99), "a #v3#");
    EXPECT_EQ(common::fill("#v1# #v2# #v3#", 100 - 0.01, std::optional<int>(), Json("x")), "99.99 nil x");
    EXPECT_EQ(common::fill("#v1#", "#v1#"), "#v1#");
    EXPECT_EQ(common::fill("#v1#", "#v2#", "b"), "b");
}

TEST(CommonTest, AKeyWithoutATextShowsItself)
{
    EXPECT_NE(common::getLanguageString("@OK"), "@OK");
    EXPECT_EQ(common::getLanguageString("@OK"), common::getLanguageString("OK"));
    EXPECT_EQ(common::getLanguageString("@no such key #v1#", 1), "@no such key #v1#");
}
