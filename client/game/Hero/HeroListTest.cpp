/*
 * Plays through the hero list and the hero window by tapping their buttons, then checks what the
 * player sees and what the server has stored. The fixture gives the visitor a small, known set of
 * heroes; a test may change the role further, and then opens a screen with open() or seeMaster()
 * before it taps. Answers come later than taps, so results are awaited with waitFor() or comes().
 * Some tests have the server refuse a request or lose its answer, to see that the client still
 * ends up showing the truth.
 */
#include "data/data_card_card.h"
#include "engine/Label.h"
#include "game/GameStateManager.h"
#include "game/Hero/Hero.h"
#include "game/PlayerTest.h"
#include "game/owned/HeroModel.h"
#include "network/messages/card.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"
#include "utility/Things.h"

namespace {

constexpr int s_master = 103, s_guard = 801, s_soul = 104;

struct HeroListTest : PlayerTest {
    HeroListTest()
    {
        become([this](Role& role) {
            role.get<Profile>().level = 40;
            role.get<Purse>() = {.gold = 100};
            // Replaces all heroes by the leader alone. This must come before the add() calls,
            // whose heroes it would otherwise wipe out.
            role.get<Heroes>().all = {{leaderId(role), leader(role)}};
            master = add<Heroes>(role, {.card = s_master, .level = 20, .cls = 6, .talents = {1, 1, 0}});
            // Two guards free to be sold; the third, of the same card, is locked and must survive.
            // His level 7 tells him apart on the screen.
            for (int i = 0; i < 2; i++)
                guards.push_back(add<Heroes>(role, {.card = s_guard}));
            locked = add<Heroes>(role, {.card = s_guard, .level = 7, .locked = true});
        });
    }
    static ObjectId leaderId(Role& role) { return role.get<Team>().at(1).hero; }

    void open(int tab = 1)
    {
        ChangeState(game, GAME_STATE::STATE_XIAKE, tab);
        // Each tab is known by a text of its own. The souls are known by the number needed, so tab
        // 2 wants a role with at least one kind of soul.
        ASSERT_TRUE(player.waitFor(tab == 1 ? "@ExtendBag" : "/30"));
    }
    void seeMaster()
    {
        openHeroInfo(game, {.resId = s_master, .objId = master});
        ASSERT_TRUE(player.waitFor("@HeroInfo"));
    }
    // Asks the server's role and not the client's model, so a sale that only the screen believes
    // in is noticed.
    bool has(ObjectId id)
    {
        bool has = false;
        server.change(visitor, [&](Role& role) { has = owns<Heroes>(role, id); });
        return has;
    }
    bool isLocked()
    {
        bool is = false;
        server.change(visitor, [&](Role& role) { is = own<Heroes>(role, master).locked; });
        return is;
    }

    ObjectId master = 0, locked = 0;
    std::vector<ObjectId> guards;
};

}

TEST_F(HeroListTest, OnlyFreeHeroesAreSoldAndAllOfAStarAtOnce)
{
    open();
    EXPECT_TRUE(player.sees("LV.7"));
    tapNamed("sellBtn");
    // The first tap on the button turns the list to the sale, and the second one tries to sell
    // with nobody chosen.
    EXPECT_FALSE(player.sees("LV.7"));  // He is locked.
    EXPECT_FALSE(player.sees(ResMgr::getCardData(s_master).name));
    tapNamed("sellBtn");
    EXPECT_TRUE(player.sees("请先选择要出售的对象"));
    for (const char* node : {"quickChoseBtn", "allBtn", "confirmBtn", "sellBtn"})
        tapNamed(node);
    ASSERT_TRUE(player.waitFor("@SaleNone"));
    // The purse was given gold only, so the silver is exactly the price of the two guards.
    EXPECT_EQ(game.player.m_silver, 2 * ResMgr::getCardData(s_guard).price);
    EXPECT_FALSE(has(guards[0]) || has(guards[1]));
    EXPECT_TRUE(has(locked));
}

TEST_F(HeroListTest, SoulsWaitForRoomAndThenAHeroStandsInTheOtherTab)
{
    server.change(visitor, [](Role& role) {
        give(role, {ITEM_TYPE::canhun, s_soul, 30});
        const RewardTriple another{ITEM_TYPE::xiake, s_guard};
        // Adds guards until the bags report that one more would not fit, whatever their size.
        while (fullBags(role, {another}).empty())
            give(role, another);
    });
    open(2);
    tapNamed("hechengBtn");
    ASSERT_TRUE(player.waitFor("去整理"));
    tapNamed("confirm_btn");
    tapNamed("confirm_btn");  // He is asked for gold.
    // Waits for the gold to fall and for no request to be left open, so that the next tap meets a
    // bag that has grown.
    ASSERT_TRUE(comes([&] { return game.player.m_gold < 100 && waiting == 0; }, 16ms));
    tapNamed("hechengBtn");
    ASSERT_TRUE(player.waitFor("合成成功"));
    tapNamed("tab_1");
    EXPECT_TRUE(comes(
        [&] { return std::ranges::count(game.get<HeroModel>().all(), s_soul, &HeroRecord::resId) == 1; }));
}

TEST_F(HeroListTest, ALockHoldsOnceTheServerHasSaidSo)
{
    seeMaster();
    // A refusal must reach the player as a message and leave the button as it was.
    server.refuse<lockHero>(1310);
    tapNamed("lock_btn");
    ASSERT_TRUE(comes([&] { return !told.empty(); }));
    EXPECT_FALSE(player.sees("@UnlockHero"));

    server.answerReally<lockHero>();
    tapNamed("lock_btn");
    EXPECT_TRUE(player.waitFor("@UnlockHero"));
    EXPECT_TRUE(isLocked());

    server.lose<lockHero>();  // The server has done it, and nobody knows.
    tapNamed("unlock_btn");
    // Although the answer was lost, the window has to find out that the hero is unlocked.
    EXPECT_TRUE(comes([&] { return !player.sees("@UnlockHero") && waiting == 0; }, 16ms));
    EXPECT_FALSE(isLocked());
}

TEST_F(HeroListTest, PointsRaiseTalentsAndGoldBringsThemBack)
{
    seeMaster();
    tapNamed("upBtn");
    // The master starts with his first talent at 1, so one tap brings it to 2 of 5.
    EXPECT_TRUE(player.waitFor("(2/5)"));
    tapNamed("resetBtn");
    tap("@Confirm");
    EXPECT_TRUE(comes([&] { return !player.sees("(2/5)"); }, 16ms));
    // Of the 100 gold the reset takes 50.
    EXPECT_EQ(game.player.m_gold, 50);
}

TEST_F(HeroListTest, WhatTalentsAddedGoesWithThem)
{
    constexpr int healthy = 3;  // His second talent makes him so.
    server.change(visitor, [this](Role& role) {
        master = add<Heroes>(role, {.card = healthy, .level = 20, .cls = 6, .talents = {1, 4, 1}});
    });
    seeMaster();
    // The label is held across the reset, so the window has to refresh it in place; a rebuilt one
    // would leave this reference dangling.
    auto& life = dynamic_cast<Label&>(*scene().find("base_1"));
    const int before = std::stoi(life.text());
    tapNamed("resetBtn");
    tap("@Confirm");
    // Only a fall is asked for, not an amount, so the test does not depend on the figures in the
    // tables.
    EXPECT_TRUE(comes([&] { return std::stoi(life.text()) < before; }, 16ms));
}
