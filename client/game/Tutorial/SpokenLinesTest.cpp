#include "game/Tutorial/SpokenLines.h"

#include <gtest/gtest.h>

TEST(SpokenLinesTest, EndWithAStopOrAreOfEvenLength)
{
    for (const auto& [words, lines] :
        {std::pair{"走吧。", "走吧。"}, {"头一个是你。点进阶。", "头一个是你。\n点进阶。"},
            {"杜撑篙在呢。他话不多，正好我话多。", "杜撑篙在呢。\n他话不多，\n正好我话多。"},
            {"四个人，船要吃水了。上路。", "四个人，\n船要吃水了。\n上路。"},  // Two lines would tear it.
            {"看看最近吃得怎么样。", "看看最近吃\n得怎么样。"},
            {"侠魂别省着。升到跟得上你为止。",
                "侠魂别省着。升到\n跟得上你为止。"}})  // Nine letters are too many.
        EXPECT_EQ(SpokenLines(words, 8).text, lines);
}
