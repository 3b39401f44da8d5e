/*
 * Plays the finals as one client against a test server, on a clock that the tests move themselves.
 * Each test starts with come(), which sets day, hour and role and opens the war page; after that
 * it taps captions or named nodes and waits until the screen or the server's count of messages
 * shows the effect. Lost or refused answers are switched on by message type, and server.change()
 * reads or alters the server's own state. Let rested() or another wait follow a tap that sends
 * something, or the next step may run before the answer is in.
 */
#include "network/messages/finals.h"

#include "data/Texts.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/ItemModel.h"
#include "rules/FinalsRules.h"
#include "server/game/Days.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/cross/Finals.h"

using namespace std::chrono_literals;
using namespace cross;
using common::getLanguageString;

namespace {

struct FinalsTest : PlayerTest {
    // Leaves the client on the war's main page at two minutes past the given hour, weekday 7 being
    // Sunday. The clock, the smaller server list and the role's silver must be set in this order,
    // as the page opened at the end already shows what they led to.
    void come(int weekday, int hour)
    {
        constexpr int s_minute = 2;  // Between two stages of the finals.
        // Steps by whole minutes, so the wanted minute cannot be jumped over: at 18:02, 64920
        // seconds into the day, 64920 / 60 is 1082 and 1082 % 60 is 2. A weekday or hour that does
        // not exist would keep the loop going forever.
        while (Days::weekday() != weekday || Days::hour() != hour || Days::second() / 60 % 60 != s_minute)
            Clock::pass(1min);
        server.change([](ServerSettings& settings) {
            settings.servers.resize(1);
        });  // The war is smaller, and sooner there.
        enter();
        server.roll(5);
        become([](Role& role) {
            train(role, 60, 1.5);
            // Enough for two bets of 100'000 but not for a third, which the test of the bets
            // relies on.
            role.get<Purse>().silver = 250'000;
            War::enter(role);  // Makes the others, which takes a busy machine longer than clients wait.
            War::finals(role.world);
        });
        ChangeState(game, GAME_STATE::STATE_KUAFU_MAIN);
        EXPECT_TRUE(player.waitFor("@kfs_duihuan"));
        rested();
    }
    // Waits until no question is left unanswered, so that the next tap meets a settled page.
    void rested()
    {
        EXPECT_TRUE(comes([this] { return waiting == 0; }));
    }
    void openTree()
    {
        tap("@kfs_juesaisaicheng");
        tap("@RaceTree");
        // A failed ASSERT leaves only this helper, and the test that called it goes on. Waiting
        // for the caption first matters because the next line uses what find("tree") returns
        // without a check.
        ASSERT_TRUE(player.waitFor("@MyBet"));
        EXPECT_TRUE(comes([this] { return waiting == 0 && scene().find("tree")->visible(); }));
    }
    // Backs the first of the two in a match. Whether the bet was taken is left to the caller to
    // check, by silver or by messages.
    void betOnFirst(std::string_view match)
    {
        tapNamed(match);
        tapNamed("bet_btn_1");
        tap("@Confirm");
        rested();
    }
    std::string succeeded(std::string_view what)
    {
        return getLanguageString(what) + getLanguageString("@SuccessLabel");
    }
};

}

TEST_F(FinalsTest, WhoeverSignsUpArrangesHisTeamFromThenOn)
{
    come(6, 12);
    const auto signUp = [this] {
        tapNamed("toast_btn");
        tapNamed("confirm_btn");
        rested();
    };
    // The first try gets no answer, so the same taps are made again once answers come through.
    // Whatever the server did with the first one, its list must hold a single entry afterwards.
    server.lose<crossApply>();
    signUp();
    server.lose<crossApply>(false);
    signUp();
    EXPECT_TRUE(player.waitFor("@PlayRotation"));
    server.change(visitor, [](Role& role) { EXPECT_EQ(War::finals(role.world).signedUp.size(), 1u); });
    tap("@kfs_juesaisaicheng");
    tap("@PlayRotation");
    EXPECT_TRUE(comes([this] { return server.received<getTeam>() == 1; }));
}

TEST_F(FinalsTest, WhoHasSignedUpOnFridayFindsHisBoutsOnSundayAndANewSeasonOnMonday)
{
    // Moves the clock, lets the server catch up through an empty change, and only then gives the
    // client two seconds to notice.
    const auto wait = [this](std::chrono::hours time) {
        Clock::pass(time);
        server.change(visitor, [](Role&) {});  // The others live through it longer than clients wait.
        player.pass(2s);
    };
    come(5, 22);
    tapNamed("toast_btn");
    tapNamed("confirm_btn");
    EXPECT_TRUE(player.waitFor("@PlayRotation"));
    // From Friday 22:02 this leads to Sunday 21:02, and the 13 hours further down lead to Monday
    // 10:02.
    wait(47h);
    tap("@kfs_juesaisaicheng");
    openTree();
    tap("@MyComp");
    EXPECT_TRUE(comes([this] { return scene().find("view_btn") != nullptr; }));
    tapNamed("closeBtn");
    wait(13h);
    // Led out of the tree, on a slow machine into the new season at once.
    EXPECT_TRUE(comes([this] { return player.sees("@RaceTree") || player.sees("@kfs_xuanbasai"); }, 16ms));
    // Either of two pages may be open by now; setting the state brings both cases to the same one
    // before the last check.
    setState(game, GAME_STATE::STATE_KUAFU_MAIN);
    EXPECT_TRUE(player.waitFor("@kfs_xuanbasai"));
}

TEST_F(FinalsTest, AfterTheStageIsOverSigningUpBringsTheNextTabs)
{
    come(7, 11);
    // It is 12:03 now, while the button about to be tapped was put up at 11:02.
    Clock::pass(61min);
    tapNamed("toast_btn");
    EXPECT_TRUE(player.waitFor("@RaceTree"));
    EXPECT_FALSE(scene().find("toast_btn"));
}

TEST_F(FinalsTest, AQuestionThatWasRefusedLeavesTheLineUpButtonFree)
{
    come(7, 18);
    // A refusal leaves hasSignedUp empty in SchedulePage, so the second tap asks again. This role
    // never signed up, hence the tip that he has no bout.
    server.refuse<isSignedUp>();
    tap("@PlayRotation");
    rested();
    server.answerReally<isSignedUp>();
    tap("@PlayRotation");
    EXPECT_TRUE(player.waitFor("@kuafuNotHaveRace"));
}

TEST_F(FinalsTest, DuringTheKnockoutTheTreeTellsHowManyHaveSignedUp)
{
    come(7, 13);
    tap("@RaceTree");
    EXPECT_TRUE(player.waitFor("@kuafuApplyTip4"));
    server.change(visitor, [this](Role& role) {
        const int entrants = War::finals(role.world).entrants;
        // Two divisions of sixteen are filled from the entrants, so there must be at least 32.
        EXPECT_GE(entrants, 2 * FinalsRules::players);
        EXPECT_TRUE(player.sees(getLanguageString("@kuafuApplyTip3", entrants)));
    });
    tap("@IKnow");
    EXPECT_FALSE(player.sees("@kuafuApplyTip4"));
}

TEST_F(FinalsTest, ABetThatIsConfirmedWhenItsWindowHasClosedIsNotSent)
{
    come(7, 18);
    openTree();
    tapNamed("race_btn_1_1");
    // The match stays open from 18:02 to 19:17, past the end of its window. The client has to
    // notice this on confirming, as the server must not get any crossStake.
    Clock::pass(75min);
    tapNamed("bet_btn_1");
    tap("@Confirm");
    EXPECT_TRUE(player.waitFor("@BetTip4"));
    EXPECT_EQ(server.received<crossStake>(), 0);
}

TEST_F(FinalsTest, ABetLowersTheSilverAndStandsUntilTheRoundIsOver)
{
    come(7, 18);
    openTree();
    const int64_t had = game.player.m_silver;
    betOnFirst("race_btn_1_1");
    EXPECT_TRUE(player.waitFor(succeeded("@Bet")));
    EXPECT_EQ(game.player.m_silver, had - 100'000);
    rest();
    tapNamed("race_btn_1_2");
    // With one bet standing, another match of the same tree offers no button. After the tap on
    // "@NameDynamic" the same match does, and a second 100'000 is spent.
    EXPECT_FALSE(scene().find("bet_btn_1"));
    tap("@NameDynamic");
    betOnFirst("race_btn_1_2");
    EXPECT_EQ(game.player.m_silver, had - 200'000);
    EXPECT_EQ(server.received<crossStake>(), 2);

    // Counted before the clock moves, so that a higher number below proves a newly fetched list
    // and not the one already shown.
    const int asked = server.received<crossStakeList>();
    Clock::pass(75min);  // The next window for bets.
    player.pass(2s);
    EXPECT_TRUE(comes([&] { return waiting == 0 && server.received<crossStakeList>() > asked; }));
    rest();
    tapNamed("race_btn_2_1");
    tapNamed("bet_btn_1");
    // Of 250'000 silver 50'000 are left, less than a bet costs. The client refuses by itself, so
    // the count of crossStake stays at 2.
    EXPECT_TRUE(player.waitFor("@SilverCoinEnough"));
    EXPECT_EQ(server.received<crossStake>(), 2);
}

TEST_F(FinalsTest, ALostTreeIsAskedForUntilItComes)
{
    come(7, 18);
    server.lose<crossStakeList>();
    tap("@RaceTree");
    ASSERT_TRUE(comes([this] { return server.received<crossStakeList>() > 0 && waiting == 0; }));
    EXPECT_FALSE(scene().find("tree")->visible());
    server.lose<crossStakeList>(false);
    // Nothing is tapped here: the client has to repeat its question on its own within these
    // seconds.
    player.pass(6s);
    EXPECT_TRUE(comes([this] { return scene().find("tree")->visible(); }));
}

TEST_F(FinalsTest, ABoutIsSeenAgainAndLeadsBackToItsList)
{
    come(7, 22);
    openTree();
    // The fourth round has one match, so this is the final. The buttons count matches from 1,
    // FinalsTree::match() from 0.
    tapNamed("race_btn_4_1");
    ASSERT_TRUE(player.waitFor("@RaceReplay"));
    rest();
    tapNamed("view_btn");
    ASSERT_TRUE(comes([this] { return scene().find("jumpBtn") != nullptr; }));
    EXPECT_TRUE(skipFight("@RaceReplay"));
}

TEST_F(FinalsTest, WinningsAreClaimedOnceThoughTheAnswerWasLost)
{
    come(7, 22);
    server.change(visitor, [](Role& role) {
        auto& finals = War::finals(role.world);
        const auto& won = finals.tree(Division::Supreme).won;
        // Puts a bet that has already won straight into the server's state: won[0][0] is the
        // winner of the first round's first match, between places 0 and 1. It must be there before
        // the tree is opened and the bets are listed.
        finals.bets.push_back(
            {.id = 1, .by = {role.world.idx, role.id}, .round = 1, .match = {0, 1}, .on = won[0][0]});
    });
    openTree();
    tap("@MyBet");
    const int64_t had = game.player.m_silver;
    server.lose<crossStakeHistoryBonus>();
    tapNamed("takeBtn");
    // The claim's own answer is lost, yet the silver must rise by 200'000. The count below shows
    // that the claim was not simply sent twice.
    EXPECT_TRUE(comes([&] { return waiting == 0 && game.player.m_silver == had + 200'000; }));
    EXPECT_FALSE(scene().find("takeBtn")->seen());
    EXPECT_EQ(server.received<crossStakeHistoryBonus>(), 1);
}

TEST_F(FinalsTest, AnOpenListOfBetsLearnsWhoHasWon)
{
    come(7, 18);
    openTree();
    betOnFirst("race_btn_1_1");
    tap("@MyBet");
    ASSERT_TRUE(comes([this] { return scene().find("mark_1") != nullptr; }, 16ms));
    // The mark exists from the start but is hidden while the round is open. Two hours later it
    // must show without the list being opened again.
    EXPECT_FALSE(scene().find("mark_1")->visible());
    live(2h);
    EXPECT_TRUE(comes([this] { return scene().find("mark_1")->visible(); }, 16ms));
}

TEST_F(FinalsTest, TenCupsTakeTenAndGiveTheirThingsOnce)
{
    come(7, 22);
    // Just the ten pieces that ten cups take.
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::lipin, 4904, 10}); });
    tap("@kfs_juesaisaicheng");
    tap("@kfs_wulinyinghao");
    rested();
    tap("@kfs_jingjiu");
    tapNamed("toast_btn_2");
    EXPECT_TRUE(player.waitFor("@GetRewards"));
    EXPECT_EQ(server.last<crossToast>()->cups, crossToast::Ten);
    tap("@OK");
    tap("@kfs_jingjiu");
    EXPECT_TRUE(player.waitFor("@kfs_jingjiucishu"));
}
