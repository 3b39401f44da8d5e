/*
 * Checks how numbers and slots are read out of table texts, and that rewards which grow with the
 * level lose their fraction.
 */
#include "rules/TableTexts.h"

#include "rules/LevelRewards.h"

#include <gtest/gtest.h>

TEST(TableTexts, NumbersStandBetweenWhateverMarks)
{
    EXPECT_EQ(numbersIn("5_22:00:00"), (std::vector{5, 22, 0, 0}));
    EXPECT_EQ(numbersIn("20:30-21:00"), (std::vector{20, 30, 21, 0}));
    EXPECT_EQ(missionTarget("[20]"), 20);
    EXPECT_EQ(missionTarget("[1001,20]"), 20);
    EXPECT_EQ(missionTarget(""), 0);
}

TEST(TableTexts, SlotsAreNumberedInTheirOrder)
{
    EXPECT_EQ(numberedSlots("恭喜%s获得%s！"), "恭喜#v1#获得#v2#！");
}

TEST(LevelRewards, TheWholePartCounts)
{
    using Numbers = std::vector<double>;
    const std::vector<int> kinds{7, 7}, ids{2, 5};
    // 30000 + 200 x 42 is 38400; 50 + 0.8 x 42 is 83.6 and has to come out as 83.
    const auto rewards = levelRewards(kinds, ids, Numbers{30000, 50}, Numbers{200, 0.8}, 42);
    ASSERT_EQ(rewards.size(), 2u);
    EXPECT_EQ(rewards[0].num, 38400);
    EXPECT_EQ(rewards[1].num, 83);
    EXPECT_EQ(levelCount(0, 0.1, 30), 3);
}
