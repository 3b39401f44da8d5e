/*
 * Plays through the gifts for signing in, for levels, for the first days and for time in the game.
 * Each test enters one player, sends his requests and compares replies, refusals and red dots. The
 * clock is moved instead of waited for, and steps build on what earlier ones took, so their order
 * matters.
 */
#include "network/messages/gift.h"
#include "network/messages/logingift.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Online.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

using namespace std::chrono_literals;

namespace {

struct GiftsTest : ServerTest {
    GiftsTest() { player = server->enter("摆渡人"); }
    RedDots dots() { return ask(getBaseInfo()).dots; }
};

}

TEST_F(GiftsTest, SignsOnceADay)
{
    EXPECT_EQ(dots().signIn, 1);
    EXPECT_GT(ask(dailyLoginReward::getReward{1}).money.gold, 0);
    EXPECT_EQ(dots().signIn, 0);
    // Day 1 is refused because it is taken, day 2 because he has signed today already.
    EXPECT_EQ(refusal(dailyLoginReward::getReward{1}), Error::BadMessage);
    EXPECT_EQ(refusal(dailyLoginReward::getReward{2}), Error::BadMessage);

    Clock::pass(72h);  // Days without him don't count.
    const auto days = ask(dailyLoginReward::getInfo());
    EXPECT_EQ(days.today, 2);
    EXPECT_FALSE(days.signedToday);
    ask(dailyLoginReward::getReward{2});
    server->change(player, [](Role& role) { EXPECT_FALSE(role.get<Bag>().counts.empty()); });

    // As many days pass as the table has rows, yet only two gifts were taken, so the third is
    // next.
    Clock::pass(24h * int(days.days.size()));
    EXPECT_EQ(ask(dailyLoginReward::getInfo()).today, 3);
}

TEST_F(GiftsTest, GivesForLevelsThatAreReached)
{
    EXPECT_EQ(dots().levelGift.count, 0);
    server->change(player, [](Role& role) { role.get<Profile>().level = 11; });
    // Two rows lie at or below level 11; once the one for 10 is taken, one is left.
    EXPECT_EQ(dots().levelGift.count, 2);
    EXPECT_GT(ask(levelReward::getReward{10}).money.silver, 0);
    // 10 is taken, 11 is reached but has no gift, and 12 is above his level.
    for (const int level : {10, 11, 12})
        EXPECT_EQ(refusal(levelReward::getReward{level}), Error::BadMessage) << level;
    EXPECT_EQ(dots().levelGift.count, 1);
    EXPECT_EQ(ask(levelReward::getInfo()).taken, std::vector{10});
}

TEST_F(GiftsTest, GivesOnEachOfTheFirstDays)
{
    EXPECT_GT(ask(kaifuReward::getReward{1}).money.gold, 0);
    EXPECT_EQ(refusal(kaifuReward::getReward{2}), Error::BadMessage);
    Clock::pass(48h);
    // Two days on it is the third day: gifts 2 and 3 are open, and 1 is taken.
    EXPECT_EQ(dots().openingGift.count, 2);
    ask(kaifuReward::getReward{2});
    Clock::pass(240h);
    // Days 3 to 7 are left, and more days add no more gifts. Once all are taken the dot is no
    // longer shown.
    EXPECT_EQ(dots().openingGift.count, 5);
    for (int day = 3; day <= 7; day++)
        ask(kaifuReward::getReward{day});
    EXPECT_EQ(dots().openingGift.shown, 0);
}

TEST_F(GiftsTest, ShortVisitsAreTimeInTheGameToo)
{
    server->change(player, comeOnline);
    Clock::pass(40s);
    // This request is what makes the 40 seconds count; the day after it doesn't. The first gift
    // needs 60 seconds, so 20 are left.
    dots();
    Clock::pass(24h);
    server->change(player, comeOnline);
    EXPECT_EQ(ask(onlineReward::getRewardList()).seconds, 20);
}

TEST_F(GiftsTest, GivesForTimeInTheGame)
{
    EXPECT_EQ(ask(onlineReward::getRewardList()).seconds, 60);
    EXPECT_EQ(refusal(onlineReward::getReward()), Error::BadMessage);
    Clock::pass(24h);  // Away.
    EXPECT_EQ(ask(onlineReward::getRewardList()).seconds, 60);
    Clock::pass(60s);
    const auto taken = ask(onlineReward::getReward());
    EXPECT_GT(taken.money.silver, 0);
    EXPECT_EQ(taken.seconds, 120);
    Clock::pass(130s);
    // The second gift needs 120 seconds and 130 have passed: the rest stops at 0 and doesn't
    // become -10.
    EXPECT_EQ(ask(onlineReward::getRewardList()).seconds, 0);
}
