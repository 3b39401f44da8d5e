/*
 * Checks the level popup together with the server, the screens and the news of opened features.
 * The tests raise the role on the server, let the client hear of it in different ways, and look at
 * what the stage shows. They cover the sums, rises that pile up, news that outlives a login, and
 * news held back during a fight. The last one checks the table that the sums rely on.
 */
#include "game/popups/ShengjiLayer.h"

#include "data/data_shangxiansheding_shangxiansheding.h"
#include "data/data_shengji_shengji.h"
#include "engine/Visitor.h"
#include "game/GameStateManager.h"
#include "game/GameTest.h"
#include "game/OpenLayer.h"
#include "server/game/Player.h"

namespace {

struct ShengjiLayerTest : GameTest {
    Visitor player{stage};
};

}

TEST_F(ShengjiLayerTest, ShowsWhatTheServerHasGivenAndAddsNothing)
{
    int before = 0;
    server.change(visitor, [&](Role& role) {
        role.get<Profile>().level = 3;
        before = role.get<Endurance>().now();
        // The experience is worked out anew for the second call, since the first has already
        // changed the level. Together they lead from 3 to 5.
        learn(role, nextLevelExp(role));
        learn(role, nextLevelExp(role));
    });
    ShengjiLayer::open(game, 3, 5);
    // The right total may have to wait for the answer to the popup's poll, so this comes before
    // the checks that look at once.
    ASSERT_TRUE(player.waitFor(std::to_string(before + 40)));
    EXPECT_TRUE(player.sees("LV 3"));
    EXPECT_TRUE(player.sees("LV 5"));
    EXPECT_TRUE(player.sees(std::to_string(before)));
    EXPECT_TRUE(player.sees("+40"));
    EXPECT_TRUE(player.sees("+20"));
    // The same 20 that the popup shows as its gain. Had the popup added it as well, there would be
    // 40.
    EXPECT_EQ(game.player.m_gold, 20);
    EXPECT_TRUE(game.player.m_levelUpAry.isLevelUp);
}

TEST_F(ShengjiLayerTest, WhatTwoRisesHaveOpenedIsToldEvenToWhoGoesElsewhereFromTheFight)
{
    server.change(visitor, [](Role& role) { role.get<Profile>().level = 22; });
    enter();
    ChangeState(game, GAME_STATE::STATE_ARENA);
    ASSERT_TRUE(player.waitFor("@GoChallenge"));
    // An empty scene on top stands for the fight, so both popups open away from the arena's own
    // screen.
    stage.push(std::make_unique<Scene>());
    for (const int level : {20, 21}) {
        ShengjiLayer::open(game, level, level + 1);
        player.pass(600ms);
        player.tap("@OK");
    }
    // The joined news of 20 to 22 must outlast this detour, because it is looked for in the main
    // menu.
    ChangeState(game, GAME_STATE::STATE_XIAKE);  // As the ways to grow lead there after a defeat.
    ASSERT_TRUE(player.waitFor("@Order"));
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    for (const char* feature : {"【洗炼】", "【神通】"}) {
        ASSERT_TRUE(player.waitFor(feature));
        player.pass(600ms);
        player.tap("@IKnow");
    }
    // One message for each of the two levels, and no third.
    player.pass(600ms);
    EXPECT_FALSE(player.sees("@IKnow"));
}

TEST_F(ShengjiLayerTest, WhoLeftBeforeHeWasToldHearsOfItOnceWhenHeIsBack)
{
    const auto comeBack = [this] {
        // Drops what the client remembers of the role, so that whatever is still untold has to
        // survive outside of it.
        game.Game::player.forgetRole();
        enter();
        // Set by hand, so that the following change to the main menu starts from the login state.
        game.currentState = GAME_STATE::STATE_LOGIN;
        ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
        player.pass(2s);
    };
    server.change(visitor, [](Role& role) { role.get<Profile>().level = 20; });
    enter();
    server.change(visitor, [](Role& role) { learn(role, nextLevelExp(role)); });
    // The client learns of level 21 here, and leaves before anything has been tapped.
    game.updateBaseData(scene(), [] {});
    ASSERT_TRUE(comes([this] { return game.player.m_level == 21; }));

    comeBack();
    EXPECT_TRUE(player.sees("LV 21"));
    player.tap("@OK");
    comeBack();  // He has seen the level, and not yet what it opens.
    EXPECT_FALSE(player.sees("LV 21"));
    EXPECT_TRUE(player.sees("【洗炼】"));
    player.tap("@IKnow");
    // Both the level and its feature have been acknowledged by now, so a third return brings
    // neither.
    comeBack();
    EXPECT_FALSE(player.sees("LV 21"));
    EXPECT_FALSE(player.sees("【洗炼】"));
}

// The answer to a fight may be there before its scene is.
TEST_F(ShengjiLayerTest, WhoHasGoneIntoAFightIsToldByNobodyElse)
{
    server.change(visitor, [](Role& role) { role.get<Profile>().level = 20; });
    enter();
    ChangeState(game, GAME_STATE::STATE_ARENA);
    ASSERT_TRUE(player.waitFor("@GoChallenge"));
    server.change(visitor, [](Role& role) { learn(role, nextLevelExp(role)); });
    game.updateBaseData(scene(), [] {});
    ASSERT_TRUE(comes([this] { return game.player.m_level == 21; }));
    // Asked for while the arena is still on top. The scene pushed right after it must keep the
    // popup away until it is popped.
    OpenLayer::showNews(game, scene());
    stage.push(std::make_unique<Scene>());
    player.pass(1s);
    EXPECT_FALSE(player.sees("LV 21"));
    stage.pop();
    EXPECT_TRUE(player.waitFor("LV 21"));
}

// ShengjiLayer takes row n for the step from n to n + 1, and this holds the table to it. The
// highest level is left out, as no step leads on from there.
TEST_F(ShengjiLayerTest, EveryLevelThatAPlayerCanReachHasItsGains)
{
    const int highest = table<data_shangxiansheding_shangxiansheding>()[1].level;
    for (int level = 1; level < highest; level++)
        EXPECT_EQ(table<data_shengji_shengji>()[level].uplevel, level + 1);
}
