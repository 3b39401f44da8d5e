/*
 * Plays the challenge screen as a player would, through taps on a real stage, against a test
 * server whose answers can be refused, lost or replaced. A test first shapes its role on the
 * server with open(), which then enters the game and shows one of the three kinds of challenge.
 * After that it acts through player and compares what the screen shows with the counts in
 * game.player and with the requests the server received. Throughout, a stage depth of 1 stands for
 * the challenge screen alone and 2 for something opened on top of it, while waiting == 0 means
 * that no request is still pending.
 */
#include "constant/NoticeKey.h"
#include "data/data_jingyingfuben_jingyingfuben.h"
#include "engine/Button.h"
#include "engine/Label.h"
#include "engine/Notices.h"
#include "engine/Settings.h"
#include "engine/Sound.h"
#include "engine/Visitor.h"
#include "game/GameStateManager.h"
#include "game/GameTest.h"
#include "game/challenge/DungeonModel.h"
#include "network/messages/actbattle.h"
#include "rules/RobbingRules.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/actbattle/StrongTeam.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/TestMusic.h"

namespace {

struct ChallengeTest : GameTest {
    // The change runs after assembleStrong(), so a test can overwrite what that has set up, and
    // before enter(), so the client meets the finished role when it comes in. It also fills lead
    // and friendly, which are 0 until then.
    void open(CHALLENGE_TYPE kind, const std::function<void(Role&)>& change = {})
    {
        server.change(visitor, [&](Role& role) {
            std::tie(lead, friendly) = assembleStrong(role);
            if (change)
                change(role);
        });
        enter();
        ChangeState(game, GAME_STATE::STATE_TIAOZHAN, kind);
        // Either node tells that the screen's content has been built, since the kinds of challenge
        // don't share one node name. A test that went on earlier would look for nodes that aren't
        // there yet.
        ASSERT_TRUE(
            comes([this] { return stage.scene()->find("bg_node") || stage.scene()->find("place_1"); }, 16ms));
        player.pass(600ms);
    }
    void tapFirstStep()
    {
        // The guide's name for the node is used here, so the step must be registered with the
        // guide before it can be tapped.
        const Node* step = guidedNode("jingying_fuben_chuchumaolu");
        ASSERT_TRUE(step);
        player.tap(step->screenBounds().middle());
        player.pass(600ms);
    }
    void openTrueBody()  // His who is also called for it.
    {
        player.tap("丰年");
        // The depth alone isn't enough: the popup also has to have its answers before its heroes
        // can be tapped.
        ASSERT_TRUE(comes([this] { return stage.depth() == 2 && waiting == 0; }, 16ms));
        player.pass(600ms);
    }
    // Skips what can be skipped until it can be read, however long a busy machine takes for it.
    bool fightUntil(std::string_view text)
    {
        // Each round counts as 200 ms, so the loop ends after at most 120 / 0.2 = 600 rounds. The
        // text is looked for once more after the loop, because it may have come in the last round.
        for (Seconds fought{}; !player.sees(text) && fought < 120s; fought += 200ms) {
            player.tapNamed("jumpBtn");
            player.pass(100ms);
        }
        return player.sees(text);
    }
    // Reads the counts that DungeonModel copies into the player, so a right number here shows that
    // the reply went through the model. A kind that is neither elite nor activity is answered with
    // the true bodies.
    int left(CHALLENGE_TYPE kind)
    {
        const Player& p = game.player;
        return kind == CHALLENGE_TYPE::JINGYING_VIEW ? p.m_jingyingNum
            : kind == CHALLENGE_TYPE::HUODONG_VIEW   ? p.m_huodongNum
                                                     : p.m_zhenshenNum;
    }

    ObjectId lead = 0, friendly = 0;
    Visitor player{stage};
};

}

TEST_F(ChallengeTest, ManyTriesStayInTheirBadge)
{
    open(CHALLENGE_TYPE::JINGYING_VIEW);
    // Changed after open(), so the label that is already on the screen has to take the long number
    // and still be no wider than the badge around it.
    become([](Role& role) { role.get<Dungeons>().today->elites.bought = 1234; });
    pass(2);
    const Node* tries = stage.scene()->find("jingying_num");
    EXPECT_LE(tries->size().width, tries->parent()->size().width);
}

TEST_F(ChallengeTest, ATabWhoseAnswerWasLostOffersNothingOfAnother)
{
    open(CHALLENGE_TYPE::ZHENSHEN_VIEW);
    // The elite list is asked for but its answer doesn't arrive. The heroes of the true bodies
    // must vanish all the same, or a tap would act on the tab that was left. Going back has to
    // bring them again.
    server.lose<JingyingFuBenList>();
    player.tap("@EliteTab");
    EXPECT_TRUE(comes([this] { return !player.sees("丰年"); }, 16ms));
    player.tap("@TrueBodyTab");
    EXPECT_TRUE(player.waitFor("丰年"));
}

TEST_F(ChallengeTest, AWonEliteLeadsBackToALadderWithOneStepMore)
{
    writeMusic(folder);
    GameAudio::init();
    GameAudio::playMainmenuMusic(true);  // As it plays when somebody comes from home.
    open(CHALLENGE_TYPE::JINGYING_VIEW, [](Role& role) { role.get<Profile>().level = 20; });
    player.tap("@ActivityTab");  // Locked at this level; the ladder stays, and so does the light on its tab.
    // The tab that is shown is the one whose button is disabled, so tab1 must stay disabled and
    // tab2 enabled after the tap on the locked tab.
    EXPECT_FALSE(dynamic_cast<Button&>(*stage.scene()->find("tab1")).enabled());
    EXPECT_TRUE(dynamic_cast<Button&>(*stage.scene()->find("tab2")).enabled());
    const std::string music = Sound::music();
    // Without this the comparison after the fight would also hold if no music played before and
    // none after.
    EXPECT_NE(music, "");
    tapFirstStep();
    player.tap("@GoChallenge");
    ASSERT_TRUE(fightUntil("@AcquireSilverCoin"));
    // One elite fight asks the server once for each wave, and this one has three.
    EXPECT_EQ(server.received<elitePve>(), 3);
    player.pass(1s);
    player.tapNamed("confirmBtn");
    player.tapNamed("confirmBtn");
    ASSERT_TRUE(comes([this] { return stage.depth() == 1 && waiting == 0; }, 16ms));
    EXPECT_EQ(Sound::music(), music);
    // The new role had climbed nothing, so one victory makes it 1. It also costs one of the day's
    // three tries, which leaves 2.
    EXPECT_TRUE(comes([this] { return game.get<DungeonModel>().elites.climbed == 1; }, 16ms));
    EXPECT_EQ(left(CHALLENGE_TYPE::JINGYING_VIEW), 2);
    EXPECT_EQ(game.currentState, GAME_STATE::STATE_TIAOZHAN);
}

TEST_F(ChallengeTest, AWaveThatCantBeHadLeadsBackToTheScreen)
{
    open(CHALLENGE_TYPE::JINGYING_VIEW);
    tapFirstStep();
    player.tap("@GoChallenge");
    EXPECT_EQ(stage.depth(), 2u);
    // Set when the fight is already open, so the first wave has been answered and the refusal
    // meets the next one.
    server.refuse<elitePve>();  // The second.
    ASSERT_TRUE(comes(
        [this] {
            // The fight closes by itself once the refusal arrives, so its button is tapped only
            // while the fight is still on top.
            if (stage.depth() == 2)
                player.tapNamed("jumpBtn");
            return stage.depth() == 1 && waiting == 0;
        },
        100ms));
    // A fight that broke off costs nothing: all three tries are still there.
    EXPECT_EQ(left(CHALLENGE_TYPE::JINGYING_VIEW), 3);
    server.answerReally<elitePve>();
    // Opening the step again shows that the screen still takes taps after the fight was thrown
    // out.
    tapFirstStep();
    EXPECT_TRUE(player.sees("@ProbFall"));
}

TEST_F(ChallengeTest, AnEliteRefusedForAFullBagLeadsToTheBag)
{
    open(CHALLENGE_TYPE::JINGYING_VIEW, [](Role& role) { fill(role, BAG_TYPE::daoju); });
    // The refusal carries its own code, and that code is what leads to the offer to tidy the bag
    // instead of a plain message.
    server.refuse<elitePve>(Dungeons::BagsFull);
    tapFirstStep();
    player.tap("@GoChallenge");
    EXPECT_TRUE(player.waitFor("去整理"));
    // No fight may have been opened on top: the refusal comes before the scene changes.
    EXPECT_EQ(stage.depth(), 1u);
}

TEST_F(ChallengeTest, ATryIsSoldWhenNoneIsLeft)
{
    open(CHALLENGE_TYPE::JINGYING_VIEW, [](Role& role) {
        // Three used tries are the whole day's share, so nothing is left and the purchase is what
        // brings the count to 1.
        role.get<Dungeons>().today->elites.used = 3;
        role.get<Purse>().gold = 100;
    });
    tapFirstStep();
    // With no try left, the step's box with its possible drops doesn't open.
    EXPECT_FALSE(player.sees("@ProbFall"));
    player.tapNamed("jingying_plus_btn");
    player.pass(600ms);
    player.tapNamed("confirm_btn");
    ASSERT_TRUE(comes([this] { return left(CHALLENGE_TYPE::JINGYING_VIEW) == 1 && waiting == 0; }, 16ms));
    // The first extra try costs 20 of the 100 gold.
    EXPECT_EQ(game.player.m_gold, 80);
    player.pass(600ms);
    player.tapNamed("jingying_plus_btn");
    player.pass(600ms);
    // One try is in hand now, so the button must not offer a second purchase.
    EXPECT_FALSE(player.sees("@IsCost"));
}

TEST_F(ChallengeTest, APurchaseWhoseAnswerWasLostIsShownAsItWas)
{
    open(CHALLENGE_TYPE::JINGYING_VIEW, [](Role& role) {
        role.get<Dungeons>().today->elites.used = 3;
        role.get<Purse>().gold = 100;
    });
    // Lost is not refused: the server sells the try and takes the gold, but the client doesn't
    // hear of it. It has to find out by asking for the state anew.
    server.lose<buyEliteTimes>();
    player.tapNamed("jingying_plus_btn");
    player.pass(600ms);
    player.tapNamed("confirm_btn");
    ASSERT_TRUE(comes([this] { return left(CHALLENGE_TYPE::JINGYING_VIEW) == 1 && waiting == 0; }, 16ms));
    EXPECT_EQ(game.player.m_gold, 80);
    // Exactly one request, because sending the purchase again after the lost answer would pay
    // twice.
    EXPECT_EQ(server.received<buyEliteTimes>(), 1);
}

// True bodies are sold also to who has tries left: at midnight he would buy what he has.
TEST_F(ChallengeTest, TheQuestionAboutAnotherTryGoesWithTheDay)
{
    open(CHALLENGE_TYPE::ZHENSHEN_VIEW, [](Role& role) { role.get<Dungeons>().today->trueBodies.used = 1; });
    player.tapNamed("zhenshen_plus_btn");
    ASSERT_TRUE(player.waitFor("@IsCost"));
    // Counted before the clock moves, so that the wait below ends with a new request and not with
    // one made earlier.
    const int asked = server.received<ZhenShenFuBenList>();
    Clock::pass(15min);
    ASSERT_TRUE(comes([&] { return server.received<ZhenShenFuBenList>() > asked; }, 100ms));
    player.pass(1s);
    // A refresh that brings the same numbers must leave the question open; only a change of what
    // it was asked about may close it.
    EXPECT_TRUE(player.sees("@IsCost")) << "nothing has changed";
    Clock::pass(24h);
    // The change itself is empty. What differs from before is the day, and the question has to go
    // with it.
    server.change(visitor, [](Role&) {});
    EXPECT_TRUE(comes([this] { return !player.sees("@IsCost"); }, 100ms));
}

TEST_F(ChallengeTest, ADungeonIsFoughtByTheTeamThatWasSavedForIt)
{
    open(CHALLENGE_TYPE::HUODONG_VIEW);
    const int tries = left(CHALLENGE_TYPE::HUODONG_VIEW);
    player.tap("今日剩余");  // The last that is open.
    ASSERT_TRUE(player.waitFor("@DareElite"));
    player.pass(600ms);
    player.tap("@ArrangeTeam");
    ASSERT_EQ(stage.depth(), 2u);
    player.pass(600ms);
    player.tap("丰年");
    player.pass(600ms);
    // The first round saves against a refusal, so the team screen stays open at depth 2 with the
    // choice intact. The second is answered properly and leads back to the dungeon at depth 1.
    server.refuse<challengeFuben::save>();
    for (const bool refused : {true, false}) {
        player.tap("@Save");
        player.pass(600ms);
        player.tapNamed("confirm_btn");
        player.pass(600ms);
        EXPECT_EQ(stage.depth(), refused ? 2u : 1u);
        server.answerReally<challengeFuben::save>();
    }
    player.tap("@GoChallenge");
    player.pass(600ms);
    player.tap("@GoFight");  // Two are fewer than six.
    player.pass(100ms);
    ASSERT_EQ(stage.depth(), 2u);
    // The fight must carry the team that was just saved: the lead in place 1 and the added hero in
    // place 2.
    EXPECT_EQ(server.last<actPve>()->fmt, written({{lead, 1}, {friendly, 2}}));
    ASSERT_TRUE(fightUntil("@AcquireSilverCoin"));
    player.pass(1s);
    player.tapNamed("confirmBtn");
    player.tapNamed("confirmBtn");
    EXPECT_TRUE(comes([&] { return left(CHALLENGE_TYPE::HUODONG_VIEW) == tries - 1 && waiting == 0; }, 16ms));
    // After the fight the dungeon's own popup is there again, not just the list behind it.
    EXPECT_TRUE(player.sees("@DareElite"));
}

TEST_F(ChallengeTest, AFullBagOrNoTryStopsAFightBeforeItBegins)
{
    open(CHALLENGE_TYPE::HUODONG_VIEW, [](Role& role) { fill(role, BAG_TYPE::daoju); });
    // The check before the fight is answered with a full bag, whatever the server would find by
    // itself.
    server.answer<challengeFuben::check>({{{BAG_TYPE::daoju, 5, 20, 40}}});
    player.tap("今日剩余");
    player.pass(600ms);
    ASSERT_TRUE(player.waitFor("@DareElite"));
    player.pass(600ms);
    player.tap("@GoChallenge");
    player.pass(600ms);
    EXPECT_TRUE(player.sees("去整理"));
    // The check comes before the fight request, so a full bag must stop everything before actPve
    // is sent.
    EXPECT_EQ(server.received<actPve>(), 0);
}

TEST_F(ChallengeTest, TheSilverThatRunsIsTheSilverThatArrives)
{
    open(CHALLENGE_TYPE::HUODONG_VIEW);
    const int64_t silver = game.player.m_silver;
    player.tap("劫富战书");
    player.pass(600ms);
    ASSERT_TRUE(player.waitFor("@RobRule"));
    player.tap("@GoFight");
    ASSERT_TRUE(player.waitFor("@SilverWon", 300s));
    const auto* running = dynamic_cast<const Label*>(stage.scene()->find("silverLabel"));
    const auto* won = dynamic_cast<const Label*>(stage.scene()->find("silverNum"));
    ASSERT_TRUE(running && won);
    // The counter that runs during the fight and the sum on the result screen are computed apart,
    // so they are compared as the player reads them.
    EXPECT_EQ(running->text(), won->text());
    const int64_t sum = std::stoll(won->text());
    player.tapNamed("confirm_btn");
    EXPECT_TRUE(comes([&] { return game.player.m_silver >= silver + sum; }, 16ms));  // Missions add some.
}

TEST_F(ChallengeTest, ATrueBodyNeedsItsHeroAndRemembersTheTeam)
{
    open(CHALLENGE_TYPE::ZHENSHEN_VIEW);
    const int tries = left(CHALLENGE_TYPE::ZHENSHEN_VIEW);
    openTrueBody();
    // First a team without the hero this true body asks for: it has to be turned down with a
    // message. The hero is added afterwards, which makes him the second in the team.
    player.tap("摆渡人");
    player.pass(600ms);
    player.tap("@GoFight");
    player.pass(200ms);
    EXPECT_TRUE(player.sees("@zhenshenerror3"));
    player.tap("丰年");
    player.pass(600ms);
    player.tap("@GoFight");
    player.pass(600ms);
    player.tapNamed("confirmBtn");
    ASSERT_TRUE(
        comes([this] { return server.received<challengeFuben::rbPveBattle>() == 1 && waiting == 0; }, 16ms));
    ASSERT_TRUE(fightUntil("@OK"));
    player.pass(1s);
    player.tapNamed("confirmBtn");
    player.tapNamed("confirmBtn");
    // The result is closed and the team screen is gone too, so the popup has to be opened anew
    // below to show what was remembered.
    ASSERT_TRUE(comes([this] { return stage.depth() == 1 && waiting == 0; }, 16ms));
    EXPECT_TRUE(comes([&] { return left(CHALLENGE_TYPE::ZHENSHEN_VIEW) == tries - 1; }, 16ms));
    player.pass(600ms);
    openTrueBody();
    EXPECT_TRUE(player.sees("2"));
    // The team is kept in the settings under a key that holds the player's id, so players who
    // share a device don't get each other's team.
    EXPECT_EQ(
        Settings::text("zhenshen_fmt_" + game.player.m_uid + "_1_101"), written({{lead, 1}, {friendly, 2}}));
}

TEST_F(ChallengeTest, WhatAMeetingBroughtIsSeenEvenWhenItsAnswerWasLost)
{
    open(CHALLENGE_TYPE::ZHENSHEN_VIEW);
    // The server fights and pays out, but the client gets no result.
    server.lose<challengeFuben::rbPveBattle>();
    openTrueBody();
    for (const char* hero : {"丰年", "摆渡人"}) {
        player.tap(hero);
        player.pass(600ms);
    }
    player.tap("@GoFight");
    player.pass(600ms);
    player.tapNamed("confirmBtn");
    ASSERT_TRUE(
        comes([this] { return server.received<challengeFuben::rbPveBattle>() == 1 && waiting == 0; }, 16ms));
    int64_t silver = 0;
    // Reads the silver from the server's own role, without changing it, as the value the client
    // has to arrive at by itself.
    server.change(visitor, [&](Role& role) { silver = held(role, Money::silver); });
    EXPECT_GT(silver, 0);
    EXPECT_TRUE(comes([&] { return game.player.m_silver == silver; }, 16ms));
}

TEST_F(ChallengeTest, BehindTheWonCampaignALockedEliteNamesTheStepBeforeIt)
{
    static constexpr int s_last = 160810;
    open(CHALLENGE_TYPE::JINGYING_VIEW, [](Role& role) {
        role.get<Profile>().level = 100;
        role.get<Campaign>().furthest = s_last;
        role.get<Campaign>().grades[s_last] = 1;
        // Leaves the last step locked with one before it still to be won. With 30 rows, for
        // instance, climbed is 28, step 29 is next and step 30 is shut. Level and campaign are set
        // high so that neither is the reason for the lock.
        role.get<Dungeons>().climbed = table<data_jingyingfuben_jingyingfuben>().count() - 2;
    });
    const Node* lowest = nullptr;  // The newest.
    // A std::function, because the lambda has to call itself for the children. Among all visible
    // nodes of that name it keeps the one with the smallest y.
    const std::function<void(const Node&)> look = [&](const Node& node) {
        if (node.name() == "bg_node" && node.seen()
            && (!lowest || node.screenBounds().y < lowest->screenBounds().y))
            lowest = &node;
        node.eachChild(look);
    };
    look(*stage.scene());
    player.tap(lowest->screenBounds().middle());
    EXPECT_TRUE(player.waitFor("战胜[没人问过它]后开启"));
}
