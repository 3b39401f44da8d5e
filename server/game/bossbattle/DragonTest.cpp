/*
 * Plays the dragon's evenings through the messages a client sends, and moves the clock instead of
 * waiting. Each test begins at 20 o'clock, an hour before he wakes, with one player whose purse is
 * known to the coin. Where a message can't bring about what is needed, such as a dragon nearly
 * dead, server->change reaches into the world itself.
 */
#include "server/game/bossbattle/Dragon.h"

#include "network/messages/gift.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Days.h"
#include "server/game/Others.h"
#include "server/game/Player.h"

using namespace std::chrono_literals;

namespace {

struct DragonServerTest : ServerTest {
    DragonServerTest()
    {
        waitUntil(20);
        player = server->enter("摆渡人");
        server->change(player, [](Role& role) {
            train(role, 46);
            role.get<Purse>() = {.gold = 1000, .silver = 100000};
        });
    }
    // Goes from full hour to full hour and moves at least once: at 20:15 it first passes 2700
    // seconds, and waitUntil(20) at 20:00 ends on the next day.
    void waitUntil(int hour)
    {
        do
            Clock::pass(std::chrono::seconds(3600 - Days::second() % 3600));
        while (Days::hour() != hour);
    }
    void setLife(int64_t life)
    {
        // fight catches up before the life is set, so the made-up foes' strikes until now don't
        // take from the new value.
        server->change(player, [life](Role& role) { Dragon::fight(role.world).life = life; });
    }
    BossState state() { return ask(worldBoss::state()); }
};

}

TEST_F(DragonServerTest, HeWakesAtNineAndSinksWhoeverLooks)
{
    const auto before = ask(worldBoss::history());
    EXPECT_EQ(before.seconds, 3600);
    ASSERT_TRUE(before.last);
    EXPECT_EQ(before.last->best.size(), 3u);  // Last night's.
    EXPECT_EQ(ask(worldBoss::battle()).finish, BossFinish::Over);

    waitUntil(21);
    EXPECT_EQ(ask(worldBoss::history()).seconds, 0);
    const BossState first = state();
    EXPECT_EQ(first.boss.left, 1800);
    EXPECT_EQ(first.boss.life, first.boss.fullLife);
    Clock::pass(60s);
    const BossState later = state();
    EXPECT_EQ(later.boss.left, 1740);
    EXPECT_LT(later.boss.life, first.boss.life);
    EXPECT_EQ(later.hits.size(), 5u);
    // No time has passed since he was told of the five, so there is nothing new for him to hear.
    EXPECT_TRUE(state().hits.empty());
}

TEST_F(DragonServerTest, WhoStaysTheWholeTimeIsOneOfSeveral)
{
    waitUntil(21);
    // 57 strikes, 31 seconds apart, take 1767 of the 1800 seconds, and each comes after the wait
    // of 30 is over.
    for (int strike = 0; strike < 57; strike++) {
        ask(worldBoss::battle());
        Clock::pass(31s);
    }
    EXPECT_GT(state().own.rank, 3);
    EXPECT_LT(state().own.rank, 60);
}

TEST_F(DragonServerTest, WhoHasStruckWaitsOrPaysToRevive)
{
    waitUntil(21);
    const BossStrike strike = ask(worldBoss::battle());
    ASSERT_TRUE(strike.own && strike.records);
    EXPECT_GT(strike.own->lastDamage, 0);
    EXPECT_EQ(strike.own->wait, 30);
    EXPECT_GT(strike.own->rank, 0);
    Clock::pass(10s);
    // A strike that comes too early is answered with the wait that is left and isn't counted,
    // which is why the last line of this test finds 2 strikes and not 3.
    EXPECT_EQ(ask(worldBoss::battle()).wait, 20);

    const BossPaid revived = ask(worldBoss::pay{worldBoss::pay::Revive});
    EXPECT_EQ(revived.gold, 1000 - strike.own->revival);
    EXPECT_EQ(revived.own.wait, 0);
    const BossPaid again = ask(worldBoss::pay{worldBoss::pay::Revive});  // He is up: it costs nothing.
    EXPECT_EQ(again.gold, revived.gold);
    EXPECT_EQ(ask(worldBoss::battle()).own->strikes, 2);
}

TEST_F(DragonServerTest, InspirationHasAPriceAndALimit)
{
    waitUntil(21);
    EXPECT_EQ(ask(worldBoss::pay{worldBoss::pay::InspireSilver}).silver, 99000);
    // Silver has just inspired him, and no time has passed since.
    EXPECT_EQ(refusal(worldBoss::pay{worldBoss::pay::InspireSilver}), 1404);
    int bonus = 0;
    int64_t gold = 1000;
    while (bonus < 200) {
        const BossPaid next = ask(worldBoss::pay{worldBoss::pay::InspireGold});
        // Stops the test if the bonus doesn't grow, as the loop would otherwise have no end.
        ASSERT_GT(next.own.bonus, bonus);
        EXPECT_LT(next.gold, gold);
        bonus = next.own.bonus;
        gold = next.gold;
    }
    EXPECT_EQ(refusal(worldBoss::pay{worldBoss::pay::InspireGold}), 1403);
    EXPECT_EQ(refusal(worldBoss::pay{7}), Error::BadMessage);
}

TEST_F(DragonServerTest, TheLastStrikeIsPaidOnceAndToldTheNextDay)
{
    waitUntil(21);
    // One life is left, so the strike must kill, and the damage is cut down to that 1.
    setLife(1);
    const BossStrike last = ask(worldBoss::battle());
    ASSERT_TRUE(last.own);
    EXPECT_EQ(last.own->lastDamage, 1);
    const auto owed = [this] { return ask(rewardCenter::getInfo()).records.size(); };
    const size_t paid = owed();
    EXPECT_EQ(paid, 2u);  // For the rank and for the last strike.
    const BossResult result = ask(worldBoss::result());
    EXPECT_EQ(result.finish, BossFinish::Over);
    EXPECT_EQ(result.told.slayer, "摆渡人");
    EXPECT_EQ(result.rewards.size(), 2u);
    EXPECT_EQ(ask(worldBoss::rank()).rows.at(0).rank, 0);
    // It is the next day by now, and all the looks since the last strike have paid nothing more.
    waitUntil(20);
    EXPECT_EQ(owed(), paid);
    EXPECT_EQ(ask(worldBoss::history()).last->slayer, "摆渡人");
    // The evening from 21 o'clock has gone by unseen. The question itself has it fought, without
    // the player, so he can't be its slayer.
    waitUntil(23);  // Nobody has looked at nine.
    EXPECT_NE(ask(worldBoss::history()).last->slayer, "摆渡人");
}

TEST_F(DragonServerTest, WhoComesBackAfterDaysIsPaidForHisStrikeAndHearsOfTheLastEvening)
{
    waitUntil(21);
    ask(worldBoss::battle());
    // 95 hours after 21 o'clock it is 20 o'clock on the fourth day, and the latest evening began
    // 23 hours ago.
    Clock::pass(24h * 4 - 1h);
    server->change(player, [](Role& role) {
        const BossFight& last = Dragon::fight(role.world);
        EXPECT_TRUE(last.isOver());
        EXPECT_EQ(Clock::seconds() - last.began, 23 * 3600);
        EXPECT_EQ(last.rankOf(role.id), 0);
    });
    // For the first evening, whose fight was finished and paid before the latest one took its
    // place.
    EXPECT_EQ(ask(rewardCenter::getInfo()).records.size(), 1u);
}

TEST_F(DragonServerTest, WhomOperatorsSendAwayIsPaidForAtOnceAndMayBeCalledAgain)
{
    const auto open = [this](bool isOpen) {
        server->change([=](ServerSettings& settings) { settings.open["worldBoss"] = isOpen; });
    };
    waitUntil(21);
    ask(worldBoss::battle());
    open(false);
    EXPECT_EQ(ask(rewardCenter::getInfo()).records.size(), 1u);
    EXPECT_EQ(ask(worldBoss::battle()).finish, BossFinish::Over);
    // It is still the same evening, so the run called again has to count as a new one.
    open(true);
    EXPECT_NE(ask(worldBoss::battle()).finish, BossFinish::Over);
}
