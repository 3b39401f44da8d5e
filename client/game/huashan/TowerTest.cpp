/*
 * Plays the tower through its screens and checks what the player is shown and, in some tests, what
 * the server has kept. Each test goes through climb, which sets the floor and the opened chests on
 * the server, then enters the tower scene, where buttons are pressed by their words or names. The
 * order matters: the tower is changed, and the team written to the settings, before the scene is
 * opened. Two tests also make the server lose or refuse a fight.
 */
#include "server/game/swordfight/Tower.h"
#include "data/Texts.h"
#include "engine/Clock.h"
#include "engine/Settings.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/huashan/Defenders.h"
#include "server/game/Bags.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

using common::getLanguageString;

namespace {

struct TowerTest : PlayerTest {
    TowerTest()
    {
        enter();
        server.roll(3);
        // Six trained heroes, one for each of the positions 1 to 6, become the team that climb
        // writes to the settings.
        become([this](Role& role) {
            train(role, 60);
            for (int pos = 1; pos <= 6; pos++)
                team.push_back({role.get<Team>().at(pos).hero, pos});
        });
    }
    void climb(int floor, int opened)
    {
        server.change(visitor, [&](Role& role) {
            role.get<Tower>().floor = floor;
            role.get<Tower>().opened = opened;
        });
        Settings::set(towerMemo(game, chosenTeam), written(team));
        ChangeState(game, GAME_STATE::STATE_HUASHAN);
        // A floor of -1 is shown as level 0, just as 0 is, so climb(-1, 0) and climb(0, 0) wait
        // for the same words.
        EXPECT_TRUE(player.waitFor(getLanguageString("@CurrentLevel", std::max(0, floor))));
    }
    void tapFloor(int floor) { tap(std::to_string(floor) + getLanguageString("@Ceng")); }
    void goToFight(int floor)
    {
        tapFloor(floor);
        tap("@GoChallenge");
        tap("@GoFight");
    }
    void tapChest(int floor)
    {
        rest();
        player.tap(scene().find("box_" + std::to_string(floor))->screenBounds().middle());
    }

    std::vector<TeamSlot> team;
};

}

TEST_F(TowerTest, AWonFloorIsClimbedAndItsChestOpensTheWayOn)
{
    climb(-1, 0);
    goToFight(1);
    ASSERT_TRUE(skipFight("@Replay"));
    tap("@OK");
    ASSERT_TRUE(player.waitFor(getLanguageString("@CurrentLevel", 1)));
    player.pass(5s);  // The climb, during which nothing can be pressed.
    // The chest of floor 1 is still closed, so the way to floor 2 is barred until it has been
    // emptied.
    tapFloor(2);
    EXPECT_TRUE(player.waitFor("@HintRewardGet"));
    tapChest(1);
    ASSERT_TRUE(player.waitFor("@Get"));
    tapNamed("confirmBtn");
    server.change(visitor, [](Role& role) {
        EXPECT_EQ(role.get<Tower>().opened, 1);
        EXPECT_EQ(held(role, Money::spiritStone), 40);
    });
    tapFloor(2);
    EXPECT_TRUE(player.waitFor(getLanguageString("@TalkSwordLevel", 2)));
    EXPECT_EQ(waiting, 0);
}

TEST_F(TowerTest, WhoWasBeatenAtTheFootIsToldToWinThere)
{
    climb(0, 0);
    tapFloor(2);
    EXPECT_TRUE(player.waitFor("请先胜过下面的守台人"));
}

TEST_F(TowerTest, AFightWhoseAnswerWasLostIsNotFoughtAgainFromTheOldTower)
{
    climb(2, 2);
    server.lose<huashan::fight>();
    // Counted before the fight, since the lost answer must make the client ask for the tower once
    // more.
    const int asked = server.received<huashan::state>();
    goToFight(3);
    EXPECT_TRUE(comes([this] { return !player.sees("@GoFight") && !player.sees("@GoChallenge"); }, 16ms));
    EXPECT_GT(server.received<huashan::state>(), asked);
    EXPECT_EQ(waiting, 0);
}

TEST_F(TowerTest, ARefusedFightLeavesTheTeamAsItWasChosen)
{
    climb(2, 2);
    server.refuse<huashan::fight>(Tower::HeroIsOut);
    goToFight(3);
    EXPECT_TRUE(comes([this] { return !told.empty() || player.sees("阵亡的侠客重置后才能再上"); }));
    // The button is still there, so the choice of the team has not been left.
    EXPECT_TRUE(player.sees("@GoFight"));
    EXPECT_EQ(waiting, 0);
}

TEST_F(TowerTest, AFullBagLeavesTheChestClosed)
{
    climb(1, 0);
    server.change(visitor, [](Role& role) {
        constexpr int s_inIt = 4039, s_elsewhere = 4090;
        fill(role, BAG_TYPE::daoju);
        role.get<Bag>().counts.erase(s_inIt);  // More of what lies there already would fit.
        role.get<Bag>().counts[s_elsewhere] = 1;
    });
    player.pass(5s);
    tapChest(1);
    ASSERT_TRUE(player.waitFor("@zhenglibb"));
    server.change(visitor, [](Role& role) { EXPECT_EQ(role.get<Tower>().opened, 0); });
}

TEST_F(TowerTest, AResetBeginsAtTheFoot)
{
    climb(4, 4);
    tap("@ResetTalents");
    tapNamed("confirmBtn");
    ASSERT_TRUE(player.waitFor(getLanguageString("@CurrentLevel", 0)));
    EXPECT_EQ(Settings::text(towerMemo(game, chosenTeam)), "");
    // The first reset has brought the tower to level 0, so a second has nothing to undo.
    tap("@ResetTalents");
    EXPECT_TRUE(player.waitFor("@HintResetNoNeed"));
}

TEST_F(TowerTest, ANewDaysResetIsFreeWhileTheTowerStandsOpen)
{
    server.change(visitor, [](Role& role) { role.get<Tower>().resets->free = 1; });
    climb(3, 3);
    // The day changes while the scene is already open, so the free reset must be found without
    // entering again.
    Clock::pass(24h);
    tap("@ResetTalents");
    ASSERT_TRUE(player.waitFor("@TowerResetFree"));
    tapNamed("confirmBtn");
    EXPECT_TRUE(player.waitFor(getLanguageString("@CurrentLevel", 0)));
}
