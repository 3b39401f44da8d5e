/*
 * Checks one line-up of the real tables at two grades, so changed table data can fail it too.
 */
#include "rules/Enemies.h"

#include <gtest/gtest.h>

TEST(Enemies, GrowWithTheGradeAndHaveABoss)
{
    const std::vector<Fighter> easy = enemies(6), hard = enemies(6, 3);
    // Stops the test at a wrong size, since the lines below index into the list.
    ASSERT_EQ(easy.size(), 3u);
    EXPECT_EQ(easy[0].place, 1);
    EXPECT_EQ(easy[0].attributes, (Attributes{{21, 195}, {22, 62}, {23, 15}, {24, 15}}));
    EXPECT_EQ(hard[0].attributes, (Attributes{{21, 903}, {22, 350}, {23, 102}, {24, 102}}));
    EXPECT_EQ(hard[0].life, 903);

    EXPECT_FALSE(easy[0].isBoss);
    EXPECT_TRUE(easy[2].isBoss);
    EXPECT_EQ(easy[2].place, 5);
    EXPECT_EQ(easy[2].scale, 1.3);
}
