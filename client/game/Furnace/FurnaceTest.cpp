/*
 * Plays the furnace screen against a test server: taps go through the real scene, then what the
 * client shows or counts is compared with what the role on the server owns. The fixture gives the
 * role things whose level, lock and baptizing decide how they are treated, and open must run
 * before a tap on the furnace. Refused and lost answers are staged on the server; the last test
 * leaves the buttons aside and sends its requests directly.
 */
#include "network/messages/furnace.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/HeroModel.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_guard = 801, s_famous = 103, s_sword = 1303, s_book = 5003;

struct FurnaceTest : PlayerTest {
    FurnaceTest()
    {
        become([this](Role& role) {
            role.get<Profile>().level = 60;
            role.get<Purse>() = {.gold = 1000, .silver = 0};
            for (int i = 0; i < 6; i++)
                guards.push_back(add<Heroes>(role, {.card = s_guard, .level = 10}));
            // Locked, so the quick add must leave him out: seven heroes remain, six guards and the
            // famous one.
            add<Heroes>(role, {.card = s_guard, .level = 30, .locked = true});
            famous = add<Heroes>(role, {.card = s_famous, .level = 20, .cls = 1});
            sword = add<Equipments>(role, {.item = s_sword, .level = 20, .baptized = {{22, 7}}});
        });
    }
    void open()
    {
        ChangeState(game, GAME_STATE::STATE_LIANHUALU);
        ASSERT_TRUE(player.waitFor("@tianjiaxiake"));
    }
    std::vector<ObjectId> melted() { return server.last<split::refine>()->ids; }
    template <class Kind> bool owns(ObjectId id)
    {
        // The lambda runs on the role at the server, and the result comes out by reference. The
        // leading :: reaches the free function that this member's name hides.
        bool found = false;
        server.change(visitor, [&](Role& role) { found = ::owns<Kind>(role, id); });
        return found;
    }
    int64_t held(int item)
    {
        int64_t count = 0;
        server.change(visitor, [&](Role& role) { count = ::held(role, item); });
        return count;
    }

    std::vector<ObjectId> guards;
    ObjectId famous = 0, sword = 0;
};

}

TEST_F(FurnaceTest, FourAreMeltedAtATimeAndGiveWhatWasShown)
{
    open();
    tapNamed("quickAddBtn_1");
    EXPECT_TRUE(player.sees("@tianjiahuanyipi"));
    tapNamed("quickAddBtn_1");  // The next: two guards, and one who is dear.
    tapNamed("refineBtn");
    ASSERT_TRUE(player.waitFor("尉迟霜降+1 LV.20"));
    player.pass(500ms);
    player.tap("@Cancel");
    // The second batch ended at place 7 of 7, so this tap wraps round to the first four guards,
    // who are melted without a question.
    tapNamed("quickAddBtn_1");
    tapNamed("refineBtn");
    ASSERT_TRUE(player.waitFor("@huodejl"));
    EXPECT_EQ(melted().size(), 4u);
    for (const ObjectId id : melted())
        EXPECT_FALSE(owns<Heroes>(id));
    EXPECT_TRUE(player.sees("魂玉"));
    EXPECT_EQ(held(Money::soulJade), 4 * 2);
    EXPECT_EQ(game.player.m_silver, held(Money::silver));
    EXPECT_FALSE(game.get<HeroModel>().isFresh());
}

TEST_F(FurnaceTest, WhatBaptizingGaveIsntMeltedUnasked)
{
    // At level 0 nothing but the baptizing is left to make the sword dear.
    server.change(visitor, [this](Role& role) { own<Equipments>(role, sword).level = 0; });
    open();
    tapNamed("quickAddBtn_2");
    tapNamed("refineBtn");
    ASSERT_TRUE(player.waitFor("LV.0"));
    tap("@Cancel");
    EXPECT_EQ(server.received<split::refine>(), 0);
}

TEST_F(FurnaceTest, WhatIsLostOrRefusedLeavesTheFurnaceUsable)
{
    open();
    tapNamed("quickAddBtn_1");
    // First the server refuses and the guards stay; then it melts them but its answer is lost. The
    // scene has to recover from both.
    server.refuse<split::refine>();
    tapNamed("refineBtn");
    ASSERT_TRUE(comes([&] { return !told.empty(); }));
    EXPECT_TRUE(owns<Heroes>(guards[0]));
    server.answerReally<split::refine>();
    server.lose<split::refine>();
    tapNamed("refineBtn");
    ASSERT_TRUE(comes([&] { return !owns<Heroes>(guards[0]); }));
    server.lose<split::refine>(false);
    // The first status request belongs to entering, so at least two more must have followed the
    // failures before the last tap.
    ASSERT_TRUE(comes([&] { return server.received<split::status>() >= 3 && waiting == 0; }, 16ms));
    tapNamed("refineBtn");
    EXPECT_TRUE(player.sees("@xuanzelhwp"));  // They are gone, so nothing lies in it.
}

TEST_F(FurnaceTest, OneBeginsAnewForGoldAndKeepsWhatBaptizingGave)
{
    open();
    player.tap("@Reborn");
    tapNamed("rebornSlot");
    player.pass(1s);
    player.tap("@Equit");
    player.pass(500ms);
    player.tap("LV.20");
    EXPECT_FALSE(player.sees("@pet"));
    tapNamed("okBtn");
    const int64_t before = game.player.m_gold;
    server.change(visitor, [](Role& role) { fill(role, BAG_TYPE::zhuangbei); });  // Nothing comes into it.
    tapNamed("rebornBtn");
    tapNamed("confirm_btn");
    ASSERT_TRUE(player.waitFor("@huodejl"));
    EXPECT_EQ(game.player.m_gold, held(Money::gold));
    // The price of 30 must have been taken on both sides: the line above compares with the server,
    // this one with the gold before.
    EXPECT_EQ(game.player.m_gold, before - 30);
    EXPECT_GT(game.player.m_silver, 0);
    server.change(visitor, [this](Role& role) {
        const OwnEquipment& piece = own<Equipments>(role, sword);
        // Rebirth takes the level back to 0 but leaves the 7 that baptizing gave.
        EXPECT_EQ(piece.level, 0);
        EXPECT_EQ(amountOf(piece.baptized, 22), 7);
    });
}

TEST_F(FurnaceTest, WhoeverWasRebornLeavesTheFurnaceAlsoWhenTheAnswerWasLost)
{
    server.change(visitor, [this](Role& role) {
        for (const ObjectId guard : guards)  // So that he stands in front.
            role.get<Heroes>().all.erase(guard);
    });
    open();
    player.tap("@Reborn");
    tapNamed("rebornSlot");
    player.pass(1s);
    player.tap("LV.20");
    tapNamed("okBtn");
    EXPECT_TRUE(scene().find("rebornIcon")->seen());
    // The rebirth is carried out though its answer is lost, so the icon can vanish only through a
    // new list, in which take finds him no longer eligible.
    server.lose<split::reborn>();
    tapNamed("rebornBtn");
    tapNamed("confirm_btn");
    EXPECT_TRUE(comes([&] { return !scene().find("rebornIcon")->seen() && waiting == 0; }, 16ms));
    EXPECT_EQ(look([this](Role& role) { return own<Heroes>(role, famous).level; }), 1);
    tapNamed("rebornBtn");
    EXPECT_TRUE(player.waitFor("@qingxuanze"));
}

TEST_F(FurnaceTest, TheServerMeltsOnlyWhatIsFreeAndTheRolesOwn)
{
    ObjectId worn = 0, book = 0;
    server.change(visitor, [&](Role& role) {
        assemble(role);
        worn = role.get<Team>().places[0].hero;
        book = add<Books>(role, {.item = s_book});
    });
    // In turn: nothing at all, a hero in the team, a sword sent as a hero, an id nobody has, the
    // same guard twice, and five where four are the most.
    const std::vector<std::vector<ObjectId>> cases{{}, {worn}, {sword}, {999'999}, {guards[0], guards[0]},
        {guards[0], guards[1], guards[2], guards[3], guards[4]}};
    for (const auto& ids : cases) {
        bool refused = false;
        game.server.poll(
            split::refine{"1", ids}, scene(), [](const Melted&) {},
            [&](const Failure& failure) { refused = failure.why == Failure::Refused; });
        EXPECT_TRUE(comes([&] { return refused; })) << ids.size();
    }
    // He was named in two of the refused requests, so a refused list must not be melted even in
    // part.
    EXPECT_TRUE(owns<Heroes>(guards[0]));
    EXPECT_TRUE(owns<Books>(book));
}
