/*
 * Plays the baptizing window against a test server, from the taps to what the server has stored.
 * The fixture gives the player a sword and a known amount of gold, silver and stones, and the
 * tests compare the amounts left over with it. They cover rolling and taking, refusals that cost
 * nothing, and a lost reply.
 */
#include "data/data_item_item.h"
#include "game/Equip/Equip.h"
#include "game/PlayerTest.h"
#include "game/owned/EquipModel.h"
#include "network/messages/equip.h"
#include "rules/BaptizeRules.h"
#include "rules/EquipmentRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

constexpr int s_sword = 1303, s_life = 21, s_attack = 22;

struct BaptizeTest : PlayerTest {
    BaptizeTest()
    {
        become([this](Role& role) {
            role.get<Purse>() = {.gold = 10, .silver = 50'000};
            give(role, {ITEM_TYPE::daoju, BaptizeRules::stone, 25});
            sword = add<Equipments>(role, {.item = s_sword, .level = 10, .baptized = {{s_attack, 7}}});
        });
    }
    void open()
    {
        openBaptize(game, sword);
        ASSERT_TRUE(player.waitFor("@BaptizeTitle"));
    }
    // Copies the piece out of the server's own data, so the tests can tell what is stored from
    // what the window shows.
    OwnEquipment own()
    {
        OwnEquipment piece;
        server.change(visitor, [&](Role& role) { piece = ::own<Equipments>(role, sword); });
        return piece;
    }

    ObjectId sword = 0;
};

}

TEST_F(BaptizeTest, ARollWaitsUntilItIsTakenAndThenStays)
{
    open();
    EXPECT_TRUE(player.sees("上限"));
    EXPECT_FALSE(player.sees("@BaptizeReplace"));
    tapNamed("mode_2");
    tapNamed("tenBtn");
    ASSERT_TRUE(player.waitFor("@BaptizeReplace"));
    // Ten rolls in mode 2 take 30000 of the 50000 silver and 10 of the 25 stones.
    EXPECT_EQ(game.player.m_silver, 20'000);
    EXPECT_TRUE(player.sees("15"));  // Stones.
    // A roll leaves the kept values alone; they change only once it is taken.
    EXPECT_EQ(amountOf(own().baptized, s_attack), 7);
    // Replaces whatever was rolled with known values, so that the rest of the test doesn't hang on
    // chance.
    server.change(visitor, [this](Role& role) {
        ::own<Equipments>(role, sword).rolled = {{s_life, 31}, {s_attack, -7}};
    });
    tapNamed("closeBtn");
    player.pass(1s);

    open();
    EXPECT_TRUE(player.sees("+31"));
    EXPECT_TRUE(player.sees("-7"));
    tapNamed("replaceBtn");
    ASSERT_TRUE(comes([&] { return !player.sees("@BaptizeReplace"); }, 16ms));
    EXPECT_TRUE(player.sees("(+31"));
    // Taking adds the changes to what was kept: life 0 + 31 is 31, attack 7 - 7 is 0, and an
    // attribute at zero is no longer listed.
    EXPECT_EQ(own().baptized, (Attributes{{s_life, 31}}));
    EXPECT_TRUE(own().rolled.empty());
    const EquipRecord& record = *game.get<EquipModel>().find(sword);
    EXPECT_EQ(record.base, EquipmentRules::base({s_sword, 10, {{s_life, 31}}}));
}

TEST_F(BaptizeTest, ThePlayerReadsWhatIsMissingBeforeAnythingIsPaid)
{
    // Hides the fixture's own() within this test, which is why the server's function is called as
    // ::own.
    const auto own = [this](int stones, bool isFull) {
        server.change(visitor, [&](Role& role) {
            role.get<Bag>().counts = {{BaptizeRules::stone, stones}};
            if (isFull)
                for (const int attribute : table<data_item_item>()[s_sword].arr_xilian)
                    ::own<Equipments>(role, sword).baptized[attribute]
                        = BaptizeRules::most(s_sword, attribute, 10);
        });
    };
    // A single roll in mode 1 takes two stones, so one is too few.
    own(1, false);
    open();
    tapNamed("onceBtn");
    EXPECT_TRUE(comes([this] { return told == std::vector<std::string>{"洗炼石不足"}; }));
    // Twenty stones pay for ten rolls, which leaves the full attributes as the only reason to
    // refuse.
    own(20, true);
    tapNamed("tenBtn");
    EXPECT_TRUE(comes([this] { return told.size() == 2 && told[1].starts_with("洗炼属性已到上限"); }));
    own(20, false);
    server.change(visitor, [](Role& role) { EXPECT_EQ(role.get<Purse>().silver, 50'000); });
}

TEST_F(BaptizeTest, WhatCannotBePaidOrIsLostLeavesTheWindowUsable)
{
    open();
    tapNamed("mode_3");
    // The purse holds only 10, so the request reaches the server but nothing is rolled.
    tapNamed("tenBtn");  // 50 gold.
    ASSERT_TRUE(comes([&] { return server.received<sendEquipXiLianRes>() == 1 && waiting == 0; }, 16ms));
    EXPECT_TRUE(own().rolled.empty());
    EXPECT_FALSE(player.sees("@BaptizeReplace"));

    tapNamed("mode_1");
    server.lose<sendEquipXiLianRes>();
    tapNamed("onceBtn");
    // With the reply lost, the window's state is asked for again; the count includes the request
    // from opening.
    ASSERT_TRUE(comes([&] { return server.received<sendEquipXiLianPropRes>() >= 3 && waiting == 0; }, 16ms));
    server.lose<sendEquipXiLianRes>(false);
    // The server had done the roll all the same: 25 - 2 = 23, and the next one leaves 21.
    EXPECT_TRUE(player.waitFor("23"));  // The stones that it took.
    tapNamed("onceBtn");
    EXPECT_TRUE(player.waitFor("21"));
}
