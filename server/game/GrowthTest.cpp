/*
 * Tests how the basic values of a player move: what a beginner gets, what experience brings, what
 * pay() refuses, when daily and weekly counts start over and how dice follow their seed. Most
 * cases work on the role directly through server->change, with the player whom the fixture has
 * entered; the first replaces him by an account of its own.
 */
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Daily.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

using namespace std::chrono_literals;

namespace {

struct GrowthTest : ServerTest {
    GrowthTest() { player = server->enter("摆渡人"); }
};

// Gives 0 when nothing was refused. Only a Refusal is caught, so another exception still fails the
// test.
int codeOf(const std::function<void()>& work)
{
    try {
        work();
        return 0;
    } catch (const Refusal& refusal) {
        return refusal.code;
    }
}

}

TEST_F(GrowthTest, ABeginnerHasWhatTheRulesSayAndOnlyOnce)
{
    player = {"simulate__reed", "secret"};
    logIn();
    make("阿苇");
    make("苇");  // Refused.
    make("阿苇舟");  // The first answer was lost.
    enter();
    const PlayerInfo info = ask(getBaseInfo());
    // Three calls of make() have gone out by now, yet gold, silver and items are those of a single
    // beginner.
    EXPECT_EQ(info.player.gold, 300);
    EXPECT_EQ(info.player.silver, 5000);
    server->change(player, [](Role& role) { EXPECT_EQ(held(role, 4012), 60); });
}

TEST_F(GrowthTest, ExperienceRaisesTheLevelWithAllThatItBrings)
{
    server->change(player, [](Role& role) {
        // The 10 and the 20 are used up by two levels, from 1 to 3, and 5 remain towards the next.
        give(role, {.id = Money::experience, .num = 10 + 20 + 5});
        EXPECT_EQ(role.get<Profile>().level, 3);
        EXPECT_EQ(role.get<Profile>().exp, 5);
        EXPECT_EQ(held(role, Money::gold), 20);
        // What a level brings may lift endurance above its most.
        EXPECT_EQ(held(role, Money::endurance), Endurance::most + 40);

        role.get<Profile>().level = 21;
        give(role, {.id = Money::experience, .num = 4000});
        EXPECT_EQ(held(role, Money::silver), 8000);

        // Together 200,000,000,000, far more than 32 bits hold, though each gift fits. The level
        // must stop at 90 and the experience at what a next level would need.
        for (int i = 0; i < 100; i++)
            give(role, {.id = Money::experience, .num = 2'000'000'000});
        EXPECT_EQ(role.get<Profile>().level, 90);
        EXPECT_EQ(role.get<Profile>().exp, nextLevelExp(role));
    });
}

TEST_F(GrowthTest, NobodyPaysWhatHeHasnt)
{
    server->change(player, [](Role& role) {
        // Purse and bag are set outright, so that each price below is just one more than he has.
        role.get<Purse>() = {.gold = 50, .silver = 50};
        role.get<Bag>().counts = {{4012, 3}, {Money::soulJade, 3}};
        const auto paying = [&](const RewardTriple& price, int code = 0) {
            return codeOf([&] { pay(role, price, code); });
        };
        EXPECT_EQ(paying({.id = Money::gold, .num = 51}), 100004);
        EXPECT_EQ(paying({.id = Money::silver, .num = 51}), 100005);
        EXPECT_EQ(paying({.id = Money::soulJade, .num = 4}), 1500);
        // A code that the caller gives goes before the one that belongs to the money.
        EXPECT_EQ(paying({.type = ITEM_TYPE::cailiao, .id = 4012, .num = 4}, 200018), 200018);
        // Paying a negative amount would be a gift, and a hero is no counted thing; both are
        // refused as bad messages.
        EXPECT_EQ(paying({.id = Money::gold, .num = -1}), Error::BadMessage);
        EXPECT_EQ(paying({.type = ITEM_TYPE::xiake, .id = 101}), Error::BadMessage);
        // Several prices in one call, each of them all he has or less. A price of 0 is fine even
        // for something he has none of.
        pay(role,
            {{.id = Money::gold, .num = 50}, {.id = 4012, .num = 3}, {.id = 4013, .num = 0},
                {.id = Money::stamina, .num = 5}});
        EXPECT_EQ(held(role, Money::gold), 0);
        EXPECT_EQ(held(role, 4012), 0);
        EXPECT_EQ(held(role, Money::stamina), Stamina::most - 5);
        EXPECT_EQ(held(role, Money::silver), 50);
    });
}

namespace {

// A part made for this test, under a name of its own, so that it shares no data with the game's
// parts.
struct Trials {
    static constexpr auto part = "trialsOfGrowthTest";
    Daily<std::map<int, int>> today;
    Weekly<int> thisWeek;
    void fields(auto& field)
    {
        field("today", today);
        field("thisWeek", thisWeek);
    }
};

}

TEST_F(GrowthTest, CountsBeginAnewEachDayAndWeek)
{
    std::string counts;
    for (int day = 0; day < 9; day++, Clock::pass(24h))
        for (int i = 0; i < 2; i++)  // Each time read from the database anew.
            server->change(player, [&](Role& role) {
                auto& trials = role.get<Trials>();
                const int today = ++(*trials.today)[7], week = ++*trials.thisWeek;
                // Only the second count of a day is noted: a 2 shows that the first was stored and
                // read back.
                if (i == 1)
                    counts += std::to_string(today) + "/" + std::to_string(week) + " ";
            });
    // Tuesday to Sunday are six days of two, so the week reaches 12; the seventh day is a Monday,
    // and both counts begin again.
    EXPECT_EQ(counts, "2/2 2/4 2/6 2/8 2/10 2/12 2/2 2/4 2/6 ");  // From a Tuesday on.
}

TEST_F(GrowthTest, ChanceFallsAsItsSeedLetsIt)
{
    const auto throws = [this](uint32_t seed) {
        server->roll(seed);
        std::string thrown;
        server->change(player, [&](Role& role) {
            for (int i = 0; i < 12; i++)
                thrown += std::to_string(role.world.dice.below(6));
        });
        return thrown;
    };
    // Each call sets the seed anew, so equal seeds must give the same twelve throws.
    EXPECT_EQ(throws(7), throws(7));
    EXPECT_NE(throws(7), throws(8));

    Dice dice(1);
    std::array<int, 3> drawn{};
    for (int i = 0; i < 4000; i++)
        drawn[dice.oneOf(std::array{1.0, 0.0, 3.0})]++;
    // The weight 1 of 4 in all makes 4000 / 4 = 1000 draws, give or take chance; a weight of 0 is
    // never drawn.
    EXPECT_NEAR(drawn[0], 1000, 100);
    EXPECT_EQ(drawn[1], 0);
}
