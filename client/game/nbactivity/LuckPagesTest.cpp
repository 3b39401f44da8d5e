/*
 * Tests the activity pages that hang on luck: the limited hero, the lucky pool and the treasure
 * hunt. Two plain tests step the motions, Spin and LuckyRun, without a scene. The others share a
 * fixture that opens the events on the test server and gives the player a level and gold, then
 * they tap through a page and compare its labels with what the server should have counted. Several
 * lose a reply on purpose, to see that a draw is paid once and that the page still catches up.
 */
#include "engine/Button.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/nbactivity/LuckyRun.h"
#include "game/nbactivity/Spin.h"
#include "game/owned/HeroModel.h"
#include "network/messages/activity/limitedHero.h"
#include "network/messages/activity/luckyPool.h"
#include "network/messages/activity/treasureHunt.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/LuckyPool.h"
#include "server/game/activity/Scores.h"
#include "utility/ResMgr.h"

using enum nbActivityShowType;

namespace {

// Each test starts at level 60 with 5000 gold, and the expected amounts below are worked out from
// these 5000.
struct LuckPagesTest : PlayerTest {
    LuckPagesTest()
    {
        server.change([](ServerSettings& settings) {
            for (const char* event : {"limitedHero", "luckyPool", "treasureHunt"})
                settings.open[event] = 1;
        });
        become([](Role& role) {
            role.get<Profile>().level = 60;
            role.get<Purse>().gold = 5000;
        });
    }
    void open(nbActivityShowType page)
    {
        // The page is entered from the main menu, whatever state the game was in before.
        game.currentState = GAME_STATE::STATE_MAIN_MENU;
        ChangeState(game, GAME_STATE::STATE_JINGCAI_HUODONG, page);
    }
    // The node must be there. One that isn't a Button makes the cast throw, which fails the test.
    Button& button(std::string_view name) { return dynamic_cast<Button&>(*stage.scene()->find(name)); }
    // A node that doesn't exist counts as not shown, so this can be polled before a popup opens
    // and after it has gone.
    bool shows(std::string_view name)
    {
        const Node* node = stage.scene()->find(name);
        return node && node->seen();
    }
    std::string words(std::string_view label) { return stage.scene()->find(label)->readable(); }
};

}

TEST(SpinTest, TheArrowStopsOnThePlaceThatWasWon)
{
    struct Way {
        int place;
        double aside, turns;
    };
    Spin spin;
    double before = 0, asideBefore = 0;
    // A place is a tenth of a turn, and the spin begins at place 1. From 1 to 8 is 0.7 and from 8
    // on to 3 is 0.5, each with whole turns added. The first two ways stay on place 1.
    for (const auto& [place, aside, turns] :
        {Way{1, 0.04, 2}, Way{1, -0.04, 2}, Way{8, 0.01, 2.7}, Way{3, 0, 1.5}, Way{10, 0, 2.7}}) {
        spin.start(place, aside);
        int steps = 0;
        for (; !spin.isOver(); steps++)
            spin.step();
        EXPECT_EQ(steps, 190);
        // The arrow may stop a little aside of the middle, and the next spin makes up for it. The
        // second way goes from 0.04 to -0.04, so it turns 2 - 0.04 - 0.04 = 1.92.
        EXPECT_NEAR(spin.angle() - before, turns + aside - asideBefore, 1e-6) << place;
        before = spin.angle();
        asideBefore = aside;
    }

    int steps = 0;
    // From place 10 to 4 is 0.4 of a turn plus a whole one. Hurrying must save steps but end at
    // the same angle.
    for (spin.start(4, asideBefore); !spin.isOver(); steps++) {
        spin.hurry();  // By somebody who taps all the time.
        spin.step();
    }
    EXPECT_LT(steps, 100);
    EXPECT_NEAR(spin.angle() - before, 1.4, 1e-6);
}

TEST(LuckyRunTest, TheLightRunsThreeRoundsAndSlowsDownAtTheEnd)
{
    struct Way {
        int from, to, steps;
    };
    // The steps are 30 + to - from % 10: from 1 to 10 makes 39, from 10 to 1 makes 31, and from 9
    // to 1 only 22.
    for (const auto& [from, to, steps] : {Way{1, 10, 39}, Way{10, 1, 31}, Way{9, 1, 22}, Way{4, 4, 30}}) {
        LuckyRun run(from, to);
        int taken = 0;
        Seconds last{};
        for (; !run.isOver(); taken++) {
            last = run.wait();
            run.step();
        }
        EXPECT_EQ(taken, steps) << from << " to " << to;
        // The last wait must be clearly longer than the 80ms of the start, or the light wouldn't
        // seem to slow down.
        EXPECT_GT(last, 100ms);

        LuckyRun hurried(from, to);
        Seconds time{};
        for (taken = 0; !hurried.isOver(); taken++) {
            // Hurrying has no effect while the light gathers speed, so the first waits remain and
            // the limit below leaves room for them. After that each step waits 1ms.
            hurried.hurry();
            time += hurried.wait();
            hurried.step();
        }
        EXPECT_EQ(taken, steps) << "no prize is passed over";
        EXPECT_LT(time, 700ms);
    }
}

TEST_F(LuckPagesTest, ADrawnHeroIsThereAndThePointsOpenAChest)
{
    server.change(visitor, [](Role& role) { score(role, "limitedHero", 90); });
    open(LimitHero);
    tap("@DrawCardFree");
    ASSERT_TRUE(comes([this] { return shows("exitBtn"); }, 16ms));
    tapNamed("exitBtn");
    ASSERT_TRUE(comes([this] { return !shows("exitBtn"); }, 16ms));
    // The one free draw brought 10 points of luck.
    EXPECT_EQ(words("luckLabel"), "10/100");
    tap("30");  // The first chest.
    tapNamed("okBtn");
    ASSERT_TRUE(player.waitFor("@GetRewards"));
    EXPECT_EQ(server.received<formation::openBoxReq>(), 1);
    EXPECT_EQ(waiting, 0);
}

TEST_F(LuckPagesTest, AStoresExaminerPaysWithGoldHereToo)
{
    server.change([](ServerSettings& settings) { settings.open["appstore"] = 0; });
    // The setting is changed first, so that the player enters with it.
    enter();
    open(LimitHero);
    tap("@LuckDrawGold");
    ASSERT_TRUE(player.waitFor("@RecruitAgain"));
    // A draw costs 280 gold, which leaves 4720 of 5000.
    EXPECT_TRUE(comes([this] { return words("moneyLabel") == "4720"; }, 16ms));
}

TEST_F(LuckPagesTest, ALostDrawIsPaidOnceAndShowsWhatItBrought)
{
    open(LimitHero);
    ASSERT_TRUE(player.waitFor("@LuckDrawGold"));
    // The draw reaches the server but its answer doesn't come back. The page must learn of the
    // points and the gold in another way, without sending the draw again.
    server.lose<drawLimitHero>();
    tap("@LuckDrawGold");
    ASSERT_TRUE(comes([this] { return words("luckLabel") == "10/100"; }, 16ms));
    EXPECT_TRUE(comes([this] { return words("yuanbao") == "4720"; }, 16ms));
    EXPECT_EQ(server.received<drawLimitHero>(), 1);
    EXPECT_EQ(waiting, 0);
}

TEST_F(LuckPagesTest, AfterALostDrawTheLastHeroTellsNothingOfTheNextOne)
{
    open(LimitHero);
    tap("@LuckDrawGold");
    ASSERT_TRUE(player.waitFor("@RecruitAgain"));
    server.lose<drawLimitHero>();
    tap("@RecruitAgain");
    // The second draw counts on the server, so the luck is 20. The view of the first hero must
    // close, since it would pass for the result of the second draw.
    EXPECT_TRUE(comes([this] { return words("luckLabel") == "20/100" && !shows("exitBtn"); }, 16ms));
    EXPECT_EQ(server.received<drawLimitHero>(), 2);
}

TEST_F(LuckPagesTest, TheRingStopsOnThePrizeAndLetsThePlayerDrawAgain)
{
    server.change(visitor, [](Role& role) {
        gatherLuck(role, Recruiting::Great, 20);
        gatherLuckOfPets(role, 20);
    });
    open(luckyPool);
    ASSERT_TRUE(player.waitFor("200/100"));
    // The 200 points pay for two draws at 100 each. The second round also proves that a run can
    // start where the last one stopped.
    for (const char* left : {"100/100", "0/100"}) {
        tapNamed("btn_charge");
        // The reply has been handled when the tap returns: the button is locked and the points are
        // already paid while the light still runs.
        EXPECT_FALSE(button("btn_charge").enabled());
        EXPECT_EQ(words("mValue"), left);
        ASSERT_TRUE(player.waitFor("@GetRewards"));
        const Node& panel = *stage.scene()->find("goodsPanel_2");
        int lit = 0;
        // Stepping must put out the old light before it sets the new one, so exactly one prize
        // stays lit.
        panel.eachChild([&lit](const Node& prize) { lit += prize.find("luckypool_item_effect")->visible(); });
        EXPECT_EQ(lit, 1);
        tap("@Confirm");
        EXPECT_TRUE(button("btn_charge").enabled());
    }
    EXPECT_TRUE(player.waitFor("@Luckyqzm"));

    tapNamed("btn_rankList");
    EXPECT_TRUE(player.waitFor("@LuckyList"));
}

TEST_F(LuckPagesTest, HuntsEndOnTheirRewardsAndTheirPointsAreSpentInTheMarket)
{
    open(huanggongTanBao);
    ASSERT_TRUE(comes([this] { return shows("tenCostLabel"); }, 16ms));
    // Ten hunts at 50 gold with two of them free make 8 * 50 = 400.
    EXPECT_EQ(words("tenCostLabel"), "400") << "two are free";
    for (const char* hunt : {"oneBtn", "tenBtn"}) {
        ASSERT_TRUE(comes([&] { return shows(hunt); }, 16ms));
        tapNamed(hunt);
        ASSERT_TRUE(player.waitFor("@huodejl"));
        tap("@Confirm");
        ASSERT_TRUE(comes([this] { return !player.sees("@Confirm"); }, 16ms));
    }
    EXPECT_EQ(words("pointsLabel"), "110");
    // The single hunt used one free turn and the ten used the other, so nine were paid. Eleven
    // hunts at 10 points give the 110 above.
    EXPECT_EQ(game.player.m_gold, 5000 - 9 * 50);

    // A twelfth hunt loses its reply, yet its 10 points must appear.
    server.lose<tanbaoSystem::startFind>();
    tapNamed("oneBtn");
    ASSERT_TRUE(comes([this] { return words("pointsLabel") == "120"; }, 16ms));
    EXPECT_EQ(waiting, 0);

    tap("@tbheishi");
    tap("@kfs_duihuan");
    tapNamed("confirmBtn");
    ASSERT_TRUE(player.waitFor("@GetRewards"));
    tap("@Confirm");
    tap("@LuckMarketLeave");
    int64_t left = 0;
    // Nothing is changed here; this reads the points the server holds, to compare them with the
    // label after the purchase.
    server.change(visitor, [&](Role& role) { left = held(role, Money::treasurePoints); });
    EXPECT_LT(left, 120);
    EXPECT_TRUE(comes([&] { return words("pointsLabel") == std::to_string(left); }, 16ms));
}
