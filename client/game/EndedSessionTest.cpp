/*
 * Checks what a player meets when the same account enters the server a second time: one alert,
 * whose button asks for the version check state. One test provokes it by changing screens, the
 * other only lets time pass. Both clear what was told after the second entry, so that earlier
 * messages don't count.
 */
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "server/game/Player.h"

struct EndedSessionTest : PlayerTest { };

TEST_F(EndedSessionTest, OnceTheAccountIsPlayedElsewhereEveryScreenLeadsBackToTheLoginByOneAlert)
{
    become([](Role& role) { role.get<Profile>().level = 60; });
    GAME_STATE wanted{};
    game.server.stateWanted.connect([&](GAME_STATE state) { wanted = state; });
    for (const GAME_STATE screen : {GAME_STATE::STATE_MAIN_MENU, GAME_STATE::STATE_BEIBAO,
             GAME_STATE::STATE_ZHENRONG, GAME_STATE::STATE_ARENA, GAME_STATE::STATE_SHOP}) {
        // The round before ended its session, so each screen needs a new one.
        login("摆渡人");  // Anew.
        setState(game, GAME_STATE::STATE_MAIN_MENU);
        server.enter("摆渡人");
        told.clear();
        press = {};
        wanted = {};
        ChangeState(game, screen);
        ASSERT_TRUE(comes([this] { return bool(press); }, 100ms)) << int(screen);
        // Leaves time for a second alert, which the exact comparison of told would then catch.
        pass(50);
        EXPECT_EQ(told, std::vector<std::string>{"@chongxindl"}) << int(screen);
        press();
        EXPECT_EQ(wanted, GAME_STATE::STATE_VERSIONCHECK);
    }
}

TEST_F(EndedSessionTest, WhoeverTouchesNothingHearsOfItFromTheNextHeart)
{
    become([](Role& role) { role.get<Profile>().level = 60; });
    setState(game, GAME_STATE::STATE_HUODONG);  // Asks for nothing by itself.
    pass(20);
    server.enter("摆渡人");
    told.clear();
    pass(310, 1s);
    EXPECT_TRUE(comes([this] { return bool(press); }));
    EXPECT_EQ(told, std::vector<std::string>{"@chongxindl"});
}
