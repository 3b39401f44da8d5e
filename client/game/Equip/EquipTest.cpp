/*
 * Plays the equipment screen as a player would and compares what the client shows with what the
 * server holds. A test calls open() first, which builds a role on the server and waits for the
 * bag, and then taps widgets by text or name. Since replies take time, results are awaited with
 * comes() or waitFor() before they are compared. Where the real rules would leave the outcome
 * open, the reply is scripted, refused or lost. The id in sword links both sides: record() reads
 * the client's model and silver() the server's purse.
 */
#include "game/Equip/Equip.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "network/messages/equip.h"
#include "rules/EquipmentRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_sword = 1303, s_armour = 1301, s_cheap = 1103, s_fragments = 2301;
// This leaves room above the sword's level of 10, as the player's level limits strengthening. One
// test lowers it to 5 to run into that limit.
constexpr int s_level = 30;

struct EquipTest : PlayerTest {
    // The player wears the sword; all else lies in the bag.
    void open(std::initializer_list<int> others, int64_t silver = 1'000'000)
    {
        become([&](Role& role) {
            assemble(role);
            // Clearing what assemble() gave makes the counts exact: the sword and the listed
            // others are all there is, so a test can wait for a size of 1 or for 60/60.
            role.get<Equipments>().all.clear();
            role.get<Profile>().level = s_level;
            role.get<Purse>() = {.gold = 1000, .silver = silver};
            sword = add<Equipments>(role, {.item = s_sword, .level = 10, .baptized = {{22, 7}}});
            // Assigning the whole map leaves the hero's other places empty. That is why an armour
            // in the bag counts as better equipment later.
            role.get<Team>().at(1).worn = {{2, sword}};
            for (const int item : others)
                give(role, {ITEM_TYPE::zhuangbei, item, 1});
        });
        ChangeState(game, GAME_STATE::STATE_EQUIPMENT);
        // A failed ASSERT here leaves open() but not the test that called it.
        ASSERT_TRUE(player.waitFor("@ExtendBag"));
    }
    void fillBag(std::map<int, int> counts)
    {
        // The counts must come to 59, because the sword makes the sixtieth piece and the wait
        // below is for 60/60: 12 + 47 + 1.
        become([&counts](Role& role) {
            for (const auto& [item, count] : counts)
                give(role, {ITEM_TYPE::zhuangbei, item, count});
        });
        loadAnew<EquipModel, FormationModel>(game, scene(), [] {});
        ASSERT_TRUE(player.waitFor("60/60"));
    }
    // The piece must still be in the client's model, as the result of find() is dereferenced
    // unchecked. The reference points into that model, so copy the record before loading anew.
    const EquipRecord& record() { return *game.get<EquipModel>().find(sword); }
    int64_t silver()
    {
        return look([](Role& role) { return role.get<Purse>().silver; });
    }

    ObjectId sword = 0;
};

}

// The client's numbers after strengthening are held against those it gets by loading the model
// again. The sword carries a baptized 7 on attribute 22, so a base worked out without it would
// differ.
TEST_F(EquipTest, StrengtheningAWornPieceShowsEverywhereAndKeepsWhatBaptizingGave)
{
    open({});
    const int power = game.player.m_battlepoint;
    const auto before = record().base;
    server.roll(7);
    tap("@Intensify");
    ASSERT_TRUE(player.waitFor("@EquitQH"));
    tapNamed("onceBtn");
    ASSERT_TRUE(comes([&] { return record().level > 10; }));
    EXPECT_EQ(game.player.m_silver, silver());
    EXPECT_LT(silver(), 1'000'000);
    EXPECT_TRUE(comes([&] { return game.player.m_battlepoint > power; }));

    tapNamed("closeBtn");  // The hammer still swings.
    EXPECT_TRUE(comes([&] { return !player.sees("@EquitQH"); }, 16ms));
    EXPECT_TRUE(player.sees("LV." + std::to_string(record().level)));
    EXPECT_GT(record().base, before);
    // This is a copy, since the model behind record() is loaded anew on the next line.
    const EquipRecord shown = record();
    loadAnew<EquipModel>(game, *stage.scene(), [] {});
    ASSERT_TRUE(comes([&] { return game.get<EquipModel>().isFresh(); }));
    EXPECT_EQ(record().base, shown.base);
    EXPECT_EQ(record().silver, shown.silver);
}

TEST_F(EquipTest, WhatIsTakenOfABaptizeStaysThroughTheNextStrengthening)
{
    open({});
    // The rolled values are written straight into the server's role, so the test needn't depend on
    // what a baptize would give by chance.
    server.change(visitor, [this](Role& role) {
        own<Equipments>(role, sword).rolled = {{21, 31}, {22, -3}};
    });
    tapNamed("xilianBtn");
    ASSERT_TRUE(player.waitFor("@BaptizeReplace"));
    tapNamed("replaceBtn");
    // Waiting for the reply as well as for the closed popup keeps the strengthening from
    // overtaking the replacement.
    ASSERT_TRUE(comes([&] { return !player.sees("@BaptizeReplace") && waiting == 0; }, 16ms));
    tapNamed("closeBtn");
    tap("@Intensify");
    ASSERT_TRUE(player.waitFor("@EquitQH"));
    tapNamed("onceBtn");
    ASSERT_TRUE(comes([&] { return record().level > 10; }));

    // Attribute 22 had 7 and the roll takes 3 away, which leaves 4. Attribute 21 had nothing, so
    // it gets the full 31.
    const Attributes taken{{21, 31}, {22, 4}};
    EXPECT_EQ(record().base, EquipmentRules::base({s_sword, record().level, taken}));
    server.change(visitor, [&](Role& role) { EXPECT_EQ(own<Equipments>(role, sword).baptized, taken); });
}

// The scripted replies make the levels predictable, and each label looked for is one above the
// level reached, because the next level stands beside the present one.
TEST_F(EquipTest, TheShowPlaysEachStepAndATouchEndsIt)
{
    open({});
    tap("@Intensify");
    ASSERT_TRUE(player.waitFor("@EquitQH"));
    server.change(visitor, [](Role& role) { role.get<Purse>().silver = 500; });  // Others tell it too.
    // The sword goes from 10 to 11 and then by two to 13. So LV.12 appears after the first step
    // and LV.14 after the second.
    server.answer<sendEquipQianghuaRes>(
        Strengthened{.steps = {{1, 100}, {2, 110}}, .level = 13, .silver = 500, .price = 90});
    tapNamed("onceBtn");
    ASSERT_TRUE(comes([&] { return game.player.m_silver == 500; }));
    EXPECT_TRUE(player.waitFor("LV.12"));  // One step; the next level beside it.
    EXPECT_TRUE(player.waitFor("LV.14"));
    tapNamed("onceBtn");  // What it costs is more than he has now.
    EXPECT_TRUE(player.sees("@SilverCoinEnough"));

    // With 500 silver the button refuses to send, so the purse is filled before the next round.
    become([](Role& role) { role.get<Purse>().silver = 100'000; });
    server.answer<sendEquipQianghuaRes>(
        Strengthened{.steps = {{1, 100}, {1, 100}, {1, 100}}, .level = 16, .silver = 99'000, .price = 99});
    tapNamed("autoBtn");
    ASSERT_TRUE(comes([&] { return game.player.m_silver == 99'000; }));
    // The touch must end the show at once, hence sees() and not waitFor(): three steps from 13
    // reach 16, with 17 beside it.
    player.tap({320, 20});
    EXPECT_TRUE(player.sees("LV.17"));

    server.answer<sendEquipQianghuaRes>(Strengthened{
        .steps = std::vector<Strengthened::Step>(10, {1, 100}), .level = 26, .silver = 98'000, .price = 199});
    tapNamed("autoBtn");
    ASSERT_TRUE(comes([&] { return game.player.m_silver == 98'000; }));
    // Nobody touches the screen this time. Ten steps from 16 must have played to 26 by themselves
    // within two seconds.
    player.pass(2s);
    EXPECT_TRUE(player.sees("LV.27"));

    server.answer<sendEquipQianghuaRes>(Strengthened{.level = 16, .silver = 99'000, .price = 99});
    tapNamed("onceBtn");
    // Four requests have arrived: one single, two automatic and this one. The press without enough
    // silver isn't among them.
    ASSERT_TRUE(comes([&] { return server.received<sendEquipQianghuaRes>() == 4 && waiting == 0; }));
    tapNamed("onceBtn");  // Nothing has happened, so it can be pressed again.
    EXPECT_TRUE(comes([&] { return server.received<sendEquipQianghuaRes>() == 5; }));
}

TEST_F(EquipTest, NothingIsSentAtTheLimitAndALossShowsWhatHasBecomeOfThePiece)
{
    open({});
    tap("@Intensify");
    ASSERT_TRUE(player.waitFor("@EquitQH"));
    const int power = game.player.m_battlepoint;
    // The server carries the strengthening out, so the client has to learn the new level, silver
    // and battle power without the reply.
    server.lose<sendEquipQianghuaRes>();  // Done, but the answer never comes.
    tapNamed("onceBtn");
    ASSERT_TRUE(comes([&] { return record().level > 10 && waiting == 0; }));
    EXPECT_TRUE(comes([&] { return player.sees("LV." + std::to_string(record().level + 1)); }, 16ms));
    EXPECT_EQ(game.player.m_silver, silver());
    EXPECT_GT(game.player.m_battlepoint, power);

    // The piece is already above 10, so a player of level 5 is past the limit. The count of 1
    // below proves that the press sent nothing.
    become([](Role& role) { role.get<Profile>().level = 5; });
    tapNamed("onceBtn");
    EXPECT_TRUE(player.sees("@UpperLimit"));
    EXPECT_EQ(server.received<sendEquipQianghuaRes>(), 1);
}

TEST_F(EquipTest, SellsByStarsWhatNobodyWears)
{
    open({s_cheap, s_armour});
    tap("@Sell");
    EXPECT_FALSE(player.sees("霜桥长枪"));  // He wears it.
    tap("@SellByStar");
    tapNamed("allBtn");
    tapNamed("confirmBtn");
    // The first sale is refused, so the armour must stay in the list and the silver untouched.
    // Then answerReally() lets the same button sell in earnest.
    server.refuse<sendSellEquipRes>(1310);
    tapNamed("sellBtn");
    ASSERT_TRUE(comes([&] { return !told.empty(); }));
    EXPECT_TRUE(player.sees("霜桥战甲"));
    EXPECT_EQ(silver(), 1'000'000);

    server.answerReally<sendSellEquipRes>();
    // The unworn armour counts as better equipment for the hero's empty place. Once it is sold,
    // the count has to fall to 0.
    EXPECT_GT(game.player.m_betterEquip, 0);
    tapNamed("sellBtn");
    ASSERT_TRUE(comes([&] { return game.get<EquipModel>().all().size() == 1; }));
    EXPECT_TRUE(comes([&] { return game.player.m_betterEquip == 0; }, 16ms));
    EXPECT_EQ(game.player.m_silver, silver());
    EXPECT_GT(silver(), 1'000'000);
    tapNamed("backBtn");
    EXPECT_TRUE(player.sees("1/"));
    EXPECT_TRUE(player.sees("霜桥长枪"));
}

TEST_F(EquipTest, WhoseBagIsFullIsLedThroughTheSaleOfTheWorst)
{
    open({});
    EXPECT_FALSE(scene().find("pointer"));
    // The 47 swords equal the one worn, so there is nothing better to put on and the pointer leads
    // to the sale.
    fillBag({{s_cheap, 12}, {s_sword, 47}});
    for (const char* next : {"@SellByStar", "@SelectStar"}) {
        tapNamed("pointer");
        ASSERT_TRUE(player.waitFor(next)) << next;
    }
    for (int i = 0; i < 3; i++)  // One star, that's all, and sold.
        tapNamed("pointer");
    // The 12 cheap pieces are gone from the 60, and the bag is no longer full, so the pointer
    // vanishes too.
    ASSERT_TRUE(comes([&] { return game.get<EquipModel>().all().size() == 48; }));
    tapNamed("pointer");
    EXPECT_TRUE(player.waitFor("48/60"));
    EXPECT_FALSE(scene().find("pointer"));
}

TEST_F(EquipTest, WhoseBagIsFullPutsOnWhatIsBetterBeforeHeSells)
{
    open({});
    // Here the bag holds armour for an empty place, so the pointer leads to the formation first.
    // Item (1, 4) is where it ends up.
    fillBag({{s_cheap, 12}, {s_armour, 47}});
    tapNamed("pointer");
    ASSERT_TRUE(player.waitFor("@FormQuickEquip"));
    tapNamed("pointer");
    EXPECT_TRUE(comes([&] { return game.get<FormationModel>().lineUp().item(1, 4); }, 16ms));
}

TEST_F(EquipTest, AFullBagWithNothingToSellLeadsToNoFight)
{
    constexpr int s_dear = 1415;
    open({}, 0);
    for (int i = 0; i < 3; i++)
        game.get<MapModel>().lost(110101);
    // The worn piece becomes the same item as the 59 in the bag, so none of them is an
    // improvement. With no silver and three lost fights, the help must still come up with nothing.
    become([this](Role& role) { own<Equipments>(role, sword).item = s_dear; });
    fillBag({{s_dear, 59}});
    ASSERT_TRUE(comes([&] { return game.get<HelpModel>().next().what == Helps::Nothing; }, 16ms));
    EXPECT_FALSE(scene().find("pointer"));
}

TEST_F(EquipTest, FragmentsBecomeAPiece)
{
    open({});
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::zhuangbei_suipian, s_fragments, 30}); });
    tap("@zbsuipian");
    ASSERT_TRUE(player.waitFor("霜桥战甲"));
    EXPECT_FALSE(player.sees("@ExtendBag"));
    tapNamed("hechengBtn");
    ASSERT_TRUE(player.waitFor("@SynthSuccess"));
    int pieces = 0;
    server.change(visitor, [&](Role& role) { pieces = int(role.get<Equipments>().all.size()); });
    // The sword and the new piece make two, counted on the server and not in the client's model.
    EXPECT_EQ(pieces, 2);
}
