/*
 * Plays the war between servers the way a player does: it taps buttons by text or name, lets game
 * time pass, and compares the labels on the screen with what the server holds and how many
 * messages it has received. The fixture sets clock, role and screen; a test then fights, loses or
 * refuses an answer, changes the world behind the player's back, or moves the clock past the end
 * of a stage. Answers come later than taps, so most checks wait through comes or waitFor, often
 * until waiting is 0 again.
 */
#include "data/Texts.h"
#include "engine/Scroll.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/kuafu/WarModel.h"
#include "network/messages/cross.h"
#include "server/game/Days.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/cross/Champions.h"
#include "server/game/cross/Season.h"

using namespace std::chrono_literals;
using common::getLanguageString;

namespace {

// Where the tests start: 12:05 on weekday 5, a trained role with 100 gold, 20 challenges left, and
// the war's main screen open. Figures further down, such as 19, 23 and 70, are reckoned from here.
struct WarTest : PlayerTest {
    WarTest()
    {
        server.change([](ServerSettings& settings) { settings.servers.resize(2); });  // Sooner ready.
        // Goes on hour by hour until both match, so the stage doesn't depend on when the tests are
        // run. This comes before enter(), so that the player logs in at that time.
        while (Days::weekday() != 5 || Days::hour() != 12)
            Clock::pass(1h);
        Clock::pass(5min);  // Each quarter of an hour the list is asked anew.
        enter();
        server.roll(5);
        become([](Role& role) {
            train(role, 60, 1.5);
            role.get<Purse>().gold = 100;
            War::enter(role);  // Makes the others, which takes a busy machine longer than clients wait.
        });
        ChangeState(game, GAME_STATE::STATE_KUAFU_MAIN);
        // Both are awaited, so that no request from opening the screen is still under way when a
        // test begins to count messages.
        EXPECT_TRUE(player.waitFor("@GoChallenge"));
        EXPECT_TRUE(comes([this] { return waiting == 0; }));
    }
    int points() { return look(War::pointsOf); }
};

}

// With rightBtn he goes with the team of last time. The label must agree with the points on the
// server, not merely change, and a single crossPvp shows that the fight was asked for once.
TEST_F(WarTest, AfterAFightTheListTellsTheNewPoints)
{
    EXPECT_EQ(shown("time_num"), "20");
    const int before = points();  // Others may have attacked him.
    tap("@GoChallenge");
    tapNamed("rightBtn");
    endFight();
    EXPECT_TRUE(comes([this] { return shown("time_num") == "19" && waiting == 0; }));
    EXPECT_NE(points(), before);
    EXPECT_EQ(shown("jifen_num"), std::to_string(points()));
    EXPECT_EQ(server.received<cross::crossPvp>(), 1);
}

// Here leftBtn leads to the choice of a team, and startBtn there begins the fight without
// returning to the foe's window. It costs one challenge like the other way: 20 becomes 19.
TEST_F(WarTest, AnotherTeamIsPutTogetherAndFightsAtOnce)
{
    tap("@GoChallenge");
    tapNamed("leftBtn");
    ASSERT_TRUE(player.waitFor(getLanguageString("@kfs_shangzhenxianzhi", 40)));
    tapNamed("startBtn");
    endFight();
    EXPECT_TRUE(comes([this] { return shown("time_num") == "19" && waiting == 0; }));
}

// The server has fought, only its answer is lost, so there is no fight to end here. The screen
// must still arrive at 19 and the new points, and without a second crossPvp, which would cost
// another challenge.
TEST_F(WarTest, AFightWhoseAnswerWasLostShowsWhatHasBecomeOfIt)
{
    server.lose<cross::crossPvp>();
    tap("@GoChallenge");
    tapNamed("rightBtn");
    EXPECT_TRUE(comes([this] { return shown("time_num") == "19" && waiting == 0; }));
    EXPECT_EQ(server.received<cross::crossPvp>(), 1);
    EXPECT_EQ(shown("jifen_num"), std::to_string(points()));
}

// The list has been asked for once on entering, so a second crossRankList shows that the refusal
// fetched it anew. The windows for choosing must be gone, as they belong to a foe from the old
// list.
TEST_F(WarTest, WhoChoosesFromAnOldListIsShownTheNewOne)
{
    server.refuse<cross::crossPvp>(cross::ListChanged);
    tap("@GoChallenge");
    tapNamed("leftBtn");
    tap("@GoFight");
    EXPECT_TRUE(comes([this] { return server.received<cross::crossRankList>() >= 2 && waiting == 0; }));
    rest();
    EXPECT_FALSE(player.sees("@GoFight"));
    EXPECT_FALSE(player.sees("@PlayRotation"));
}

TEST_F(WarTest, ANewListIsReadFromItsTopAlsoByWhoComesBack)
{
    // How far the list is scrolled down, read from the first child of the list's node; 0 is its
    // top.
    const auto passed = [this] {
        const Node& list = *scene().find("xuanba_listView")->children().at(0);
        return dynamic_cast<const Scroll&>(list).scrolledAway().y;
    };
    player.drag({320, 300}, {0, 250});
    player.pass(12s);
    // Without this the test would prove nothing: a list that never moved is at its top anyway.
    ASSERT_GT(passed(), 0);
    tap("@ShuaXinDuiShou");
    EXPECT_TRUE(comes([&] { return passed() == 0 && waiting == 0; }));
    // Setting the state he is already in opens the screen again, which is how coming back is
    // played here.
    setState(game, GAME_STATE::STATE_KUAFU_MAIN);
    EXPECT_TRUE(player.waitFor("@GoChallenge"));
    EXPECT_EQ(passed(), 0);
}

// The number begins at 1 and two presses of +1 make it 3. Three challenges at 10 gold leave 100 -
// 30 = 70, and 20 + 3 = 23 are shown.
TEST_F(WarTest, ThreeMoreChallengesCostThreeTimesThePrice)
{
    tapNamed("buy_times_btn");
    ASSERT_TRUE(player.waitFor(getLanguageString("@ArenaTriesForSale", 30)));
    for (int i = 0; i < 2; i++)
        tap("+1");
    tap("@OK");
    EXPECT_TRUE(comes([this] { return shown("time_num") == "23"; }));
    EXPECT_EQ(game.player.m_gold, 70);
    EXPECT_EQ(server.last<cross::buyBattleNumber>()->number, 3);
}

// Ten hours after 12:05 the stage is over, yet the old button is still on the screen. Pressing it
// must change the tabs and send no fight.
TEST_F(WarTest, WhenTheStageIsOverTheNextPressBringsTheNewTabs)
{
    live(10h);
    tap("@GoChallenge");
    EXPECT_TRUE(player.waitFor("@kfs_juesaisaicheng"));
    EXPECT_FALSE(player.sees("@kfs_xuanbasai"));
    EXPECT_EQ(server.received<cross::crossPvp>(), 0);
}

// The same change of stage, but met one step later, with the team window already open: startBtn
// must not send the fight either.
TEST_F(WarTest, WhoIsAboutToAttackWhenTheStageEndsIsLedToTheNewTabs)
{
    tap("@GoChallenge");
    tapNamed("leftBtn");
    ASSERT_TRUE(player.waitFor(getLanguageString("@kfs_shangzhenxianzhi", 40)));
    live(10h);
    tapNamed("startBtn");
    EXPECT_TRUE(player.waitFor("@kfs_juesaisaicheng"));
    EXPECT_EQ(server.received<cross::crossPvp>(), 0);
}

// One challenge is used first, for only a count below 20 can show that midnight has filled it up.
TEST_F(WarTest, ChallengesComeBackAtMidnight)
{
    tap("@GoChallenge");
    tapNamed("rightBtn");
    endFight();
    EXPECT_TRUE(comes([this] { return shown("time_num") == "19"; }));
    live(24h);
    EXPECT_TRUE(comes([this] { return shown("time_num") == "20"; }, 16ms));
}

TEST_F(WarTest, TheDefenceIsSavedAndWhoCameIsPaidBack)
{
    // On the server the role at index 3 of the standings attacks the player, which gives his log
    // an entry to take revenge for.
    server.change(visitor, [](Role& role) {
        Role& other = War::roleOf(role.world, War::standings(role.world).at(3));
        War::contest(other, {}, role);
    });
    tap("@defendInfo");
    EXPECT_TRUE(player.waitFor("@Revenge"));
    tap("@PlayRotation");
    ASSERT_TRUE(player.waitFor("@kfs_xuanzexiake"));
    tapNamed("saveBtn");
    tap("@Confirm");
    // Saving leads back to the log and uses no challenge; the 19 at the end comes from the revenge
    // alone.
    EXPECT_TRUE(comes([this] { return server.received<cross::saveTeam>() == 1 && player.sees("@Revenge"); }));

    tap("@Revenge");
    tapNamed("rightBtn");
    endFight();
    tapNamed("closeBtn");
    EXPECT_TRUE(comes([this] { return shown("time_num") == "19"; }));
}

TEST_F(WarTest, AnOpenLogTellsOfTheNextAttack)
{
    tap("@defendInfo");
    ASSERT_TRUE(player.waitFor("@defendSuccess"));
    // Both counts are joined, since the attacks may be won or lost and either label may be the one
    // to change.
    const auto outcomes = [this] { return shown("successLabel") + shown("failedLabel"); };
    const std::string before = outcomes();
    const auto height = [this] { return scene().find("defend_listView")->size().height; };
    const float low = height();
    server.change(visitor, [](Role& role) {
        for (size_t rank = 3; rank < 6; rank++)
            War::contest(War::roleOf(role.world, War::standings(role.world).at(rank)), {}, role);
    });
    // From 12:05 this passes the next quarter of an hour, when the news is fetched without a tap.
    Clock::pass(15min);
    EXPECT_TRUE(comes([&] { return outcomes() != before; }, 16ms));
    EXPECT_GT(height(), low) << "the window grows with its list";
}

// Seasons 3 to 5 get three champions each, so there is an older season to turn back to from the
// latest. News that arrives meanwhile must not turn the page; leaving the tab and returning does
// lead to the latest again.
TEST_F(WarTest, WhoLooksAtAnOldSeasonStaysThere)
{
    server.change(visitor, [](Role& role) {
        for (int season = 3; season < 6; season++)
            for (int rank = 1; rank <= 3; rank++)
                War::shared<Champions>(role.world).all.push_back({.season = season, .rank = rank});
    });
    tap("@kfs_wangjiehuigu");
    ASSERT_TRUE(comes([this] { return waiting == 0; }, 16ms));
    const std::string latest = shown("title_label");
    tapNamed("left_btn");
    const std::string before = shown("title_label");
    EXPECT_NE(before, latest);
    // Begins to listen after the first lists have arrived, so that times counts just the refresh.
    // Waiting for it matters: otherwise the title would be compared before anything could have
    // changed it.
    const Hearing<cross::crossHeroHistory> champions(game);
    Clock::pass(15min);
    ASSERT_TRUE(comes([&] { return champions.times == 1; }, 16ms));
    EXPECT_EQ(shown("title_label"), before);
    tap("@kfs_xuanbasai");
    tap("@kfs_wangjiehuigu");
    EXPECT_TRUE(comes([&] { return shown("title_label") == latest; }, 16ms));
}

// The purchase costs 5000 of 6000, and the remaining 1000 is checked on the screen as well as on
// the server.
TEST_F(WarTest, RenownBuysWhatTheShopHas)
{
    server.change(visitor, [](Role& role) { give(role, {.id = Money::renown, .num = 6000}); });
    tap("@kfs_duihuan");
    ASSERT_TRUE(player.waitFor("不怒麒麟"));
    EXPECT_EQ(shown("weiwang_num"), "6000");
    tapNamed("exchangeBtn");  // The lowest one.
    tap("@OK");
    EXPECT_TRUE(comes([this] { return shown("weiwang_num") == "1000"; }));
    server.change(visitor, [](Role& role) { EXPECT_EQ(held(role, Money::renown), 1000); });
}

// The model is told of a stage whose time has passed and must work out the present one from the
// clock: SignUp at once, and three days later Selection of season 5, with no further message in
// between.
TEST_F(WarTest, AStaleStageGoesOnByItself)
{
    auto& model = game.get<WarModel>();
    Clock::pass(24h);
    model.hear({.stage = WarStage::Selection, .season = 4});
    EXPECT_EQ(model.stage(), WarStage::SignUp);
    Clock::pass(24h * 3);  // Nobody has looked meanwhile.
    EXPECT_EQ(model.stage(), WarStage::Selection);
    EXPECT_EQ(model.season(), 5);
}
