/*
 * Plays the pet list through a client and a server that run together in the test. The fixture puts
 * a fox, a tiger and a worn cat on the server's role, then each test opens a view, taps nodes by
 * name and waits until the answers have come. What counts is compared in up to three places: the
 * texts on the screen, the client's PetModel and the server's role. A check made before the wait
 * is over would still see the old state.
 */
#include "game/GameStateManager.h"
#include "game/Pet/Pet.h"
#include "game/PlayerTest.h"
#include "game/owned/PetModel.h"
#include "network/messages/pet.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_fox = 10001, s_cat = 10005, s_tiger = 10009;

struct PetListTest : PlayerTest {
    PetListTest()
    {
        become([this](Role& role) {
            role.get<Profile>().level = 40;
            role.get<Purse>() = {.gold = 1000};
            // The three levels differ, so that a row is told from the others by its level text
            // alone: LV.20, LV.7 and LV.3.
            fox = add<Pets>(role, {.kind = s_fox, .level = 20, .cls = 4, .skills = {1, 1, 1, 1}});
            tiger = add<Pets>(role, {.kind = s_tiger, .level = 7});
            cat = add<Pets>(role, {.kind = s_cat, .level = 3});
            // A worn pet cannot be sold, and the cat is here to show that.
            role.get<Team>().at(1).worn[Team::Pet] = cat;
        });
    }
    void open(int tab = 1)
    {
        ChangeState(game, GAME_STATE::STATE_PET, tab);
        // Each tab is known by a text of its own: the button to extend the bag for the pets, the
        // needed number for the pieces.
        ASSERT_TRUE(player.waitFor(tab == 1 ? "@ExtendBag" : "/30"));
    }
    bool isLocked()
    {
        bool is = false;
        server.change(visitor, [&](Role& role) { is = own<Pets>(role, fox).locked; });
        return is;
    }

    ObjectId fox = 0, tiger = 0, cat = 0;
};

}

TEST_F(PetListTest, PiecesWaitForRoomAndThenAPetStandsInTheOtherTab)
{
    become([](Role& role) {
        give(role, {ITEM_TYPE::chongwu_suipian, s_fox, 30});
        const RewardTriple another{ITEM_TYPE::chongwu, s_tiger};
        // Tigers are given until one more would not fit, so the first try to make a pet meets a
        // full bag.
        while (fullBags(role, {another}).empty())
            give(role, another);
    });
    open(2);
    EXPECT_TRUE(player.find("@PetPieces"));
    tapNamed("hechengBtn");
    ASSERT_TRUE(player.waitFor("去整理"));
    tapNamed("confirm_btn");
    tapNamed("confirm_btn");  // He is asked for gold.
    // The purse began with 1000 gold, so anything less means that the room has been paid for.
    ASSERT_TRUE(comes([&] { return game.player.m_gold < 1000 && waiting == 0; }, 16ms));
    tapNamed("hechengBtn");
    ASSERT_TRUE(player.waitFor("宠物合成成功"));
    // All 30 pieces went into the one pet, therefore their row goes too, and with it its "/30".
    EXPECT_TRUE(comes([&] { return game.player.m_PetNum == 0 && !player.sees("/30"); }, 16ms));
    tapNamed("tab_1");
    // One fox comes from the fixture and the other from the pieces.
    EXPECT_TRUE(
        comes([&] { return std::ranges::count(game.get<PetModel>().all(), s_fox, &PetRecord::resId) == 2; }));
}

TEST_F(PetListTest, OnlyFreePetsAreSoldAndAllOfAStarAtOnce)
{
    open();
    EXPECT_TRUE(player.sees("LV.3"));
    tapNamed("sellBtn");
    EXPECT_FALSE(player.sees("LV.3"));  // Somebody wears it.
    tapNamed("sellBtn");
    // Nothing has been chosen yet, so the second tap on the same button asks for a choice and
    // sells nothing.
    EXPECT_TRUE(player.sees("请先选择要出售的对象"));
    for (const char* node : {"quickChoseBtn", "star_3", "confirmBtn", "sellBtn", "rightBtn"})
        tapNamed(node);
    ASSERT_TRUE(comes([&] { return !player.sees("LV.7"); }, 16ms));
    EXPECT_TRUE(player.sees("LV.20"));
    EXPECT_EQ(game.player.m_silver, 100);
    // The server is asked as well, because a row that has gone from the screen does not prove a
    // sale.
    server.change(visitor, [&](Role& role) { EXPECT_FALSE(owns<Pets>(role, tiger)); });
}

TEST_F(PetListTest, ALockHoldsOnceTheServerHasSaidSo)
{
    openPet(game, {.id = fox});
    ASSERT_TRUE(player.waitFor("@PetInfo"));
    // A refusal must leave the button as it was: the player is told, and no way to unlock appears.
    server.refuse<lockPet>(1310);
    tapNamed("lock_btn");
    ASSERT_TRUE(comes([&] { return !told.empty(); }));
    EXPECT_FALSE(player.sees("@UnlockHero"));

    server.answerReally<lockPet>();
    tapNamed("lock_btn");
    EXPECT_TRUE(player.waitFor("@UnlockHero"));
    EXPECT_TRUE(isLocked());
    // A locked pet is kept from sale by the client's own rule too, not just by the server.
    EXPECT_FALSE(PetModel::maySell(*game.get<PetModel>().find(fox)));

    server.lose<lockPet>();  // The server has done it, and nobody knows.
    tapNamed("unlock_btn");
    // The answer never arrives, so the client has to find the new state in another way before the
    // button can change.
    EXPECT_TRUE(comes([&] { return !player.sees("@UnlockHero") && waiting == 0; }, 16ms));
    EXPECT_FALSE(isLocked());
}

TEST_F(PetListTest, AKindIsShownWithAllItCanLearnAndNothingToPress)
{
    // Opened by its kind and not by the id of an owned pet, so there is nobody to feed, lock or
    // teach.
    openPetInfo(game, s_fox);
    ASSERT_TRUE(player.waitFor("@PetInfo"));
    EXPECT_TRUE(player.sees("跟随主角，攻击+6%"));
    EXPECT_FALSE(player.sees("@Intensify"));
    EXPECT_FALSE(player.sees("@LockHero"));
    EXPECT_FALSE(player.sees("解锁"));
    tapNamed("skill_4");
    EXPECT_TRUE(player.waitFor("法防："));
    EXPECT_FALSE(player.sees("@TeachSkill"));
}
