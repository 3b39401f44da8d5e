/*
 * Holds both sides of the filter against the real word table: harmless lines come back unchanged,
 * curses with one star a letter and their blanks kept.
 */
#include "data/BannedWords.h"

#include <gtest/gtest.h>

TEST(BannedWordsTest, HarmlessTalkKeepsItsLetters)
{
    for (const char* talk : {"门外挂着一盏灯", "古代练武的人", "老王八点来", "时代充满了变化",
             "强盗号称三千人", "宣传销售都要人", "敌军直扑街口", "曹操你个老贼", "粮草你马上送来",
             "你妈逼你相亲了？", "今天生日你妈来吗", "See htmdoc", "他妈的手艺真好", "他赢了钱都去赌场了"})
        EXPECT_EQ(withoutBannedWords(talk), talk);
}

TEST(BannedWordsTest, CursesAreHeardAsStars)
{
    const std::pair<const char*, const char*> lines[]{{"你妈逼", "***"}, {"我日你妈！", "****！"},
        {"日你先人", "****"}, {"真是傻比啊", "真是**啊"}, {"有外挂吗", "有**吗"}, {"他妈的", "***"},
        {"你这个傻 逼快走开", "你这个* *快走开"}, {"走开 Fuck you", "走开 **** ***"}};
    for (const auto& [line, heard] : lines)
        EXPECT_EQ(withoutBannedWords(line), heard);
    // Names get no leniency: "门外挂灯" is refused here, though similar talk passes above.
    for (const char* name : {"你妈逼王", "小日你妈", "傻比阿苇", "门外挂灯", "贱人"})
        EXPECT_TRUE(holdsBannedWord(name)) << name;
}
