/*
 * Plays the question about full bags against a real server role, with refusals, a stopped server
 * and lost answers. The fixture gives the role its gold and reports chosen bags as full, then taps
 * through the question and the price box. What the callback reports is kept in left, as the number
 * of bags still full after each purchase. The expected sums rest on a first extension that costs
 * 20.
 */
#include "game/popups/LackBagSpaceLayer.h"
#include "game/PlayerTest.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"

namespace {

struct LackBagSpaceLayerTest : PlayerTest {
    // He has so much gold, and is told that these bags are full.
    void start(int gold, std::initializer_list<BAG_TYPE> bags)
    {
        std::vector<FullBag> full;
        become([&](Role& role) {
            role.get<Purse>().gold = gold;
            for (const BAG_TYPE type : bags) {
                // Size and price come from the role itself, so the server will agree to them. Its
                // room stands in for the number of things held, which makes the bag full.
                const auto bag = ::look(role, type);
                full.push_back({type, bag.size, bag.cost, bag.room});
            }
        });
        LackBagSpaceLayer::open(game, full, scene(),
            [this](const BagExtended&, const auto& stillFull) { left.push_back(int(stillFull.size())); });
        player.pass(400ms);
    }
    // With a double click on each of the two.
    void extend()
    {
        // The question and the price box both have a confirm_btn. If none is there, the flow has
        // ended early and nothing is tapped.
        for (int box = 0; box < 2; box++) {
            const Node* button = scene().find("confirm_btn");
            if (!button)
                return;
            const Vec2 at = button->screenBounds().middle();
            player.tap(at);
            player.pass(250ms);
            tapAtOnce(at);
            player.pass(400ms);
        }
    }
    int64_t gold()
    {
        return look([](Role& role) { return role.get<Purse>().gold; });
    }
    bool asks()
    {
        // Longer than the 150 ms in which the question fades back in after the price box.
        player.pass(200ms);
        return player.sees("去整理");
    }

    std::vector<int> left;
};

TEST_F(LackBagSpaceLayerTest, AsksOnUntilEveryBagHasRoom)
{
    // Enough for two extensions: 40, 20, 0. The bags leave the list one by one, so left becomes 1,
    // then 0.
    start(40, {BAG_TYPE::daoju, BAG_TYPE::wuxue});
    extend();
    ASSERT_TRUE(comes([&] { return left.size() == 1; }));
    EXPECT_EQ(game.player.m_gold, 20);
    EXPECT_TRUE(asks());

    player.pass(400ms);
    extend();
    ASSERT_TRUE(comes([&] { return left.size() == 2; }));
    EXPECT_EQ(left, (std::vector{1, 0}));
    EXPECT_FALSE(asks());
    EXPECT_EQ(gold(), 0);
    EXPECT_EQ(game.player.m_gold, 0);
    // Two requests in spite of the double taps.
    EXPECT_EQ(server.received<extendBag>(), 2);
}

TEST_F(LackBagSpaceLayerTest, OneGoldShortAsksForNothing)
{
    // One below the price of 20. The check on the client stops the purchase, so the server must
    // not hear of it.
    start(19, {BAG_TYPE::daoju});
    extend();
    EXPECT_EQ(server.received<extendBag>(), 0);
    EXPECT_TRUE(asks());
}

TEST_F(LackBagSpaceLayerTest, ARefusalOrADeadServerLeavesTheQuestion)
{
    start(100, {BAG_TYPE::daoju});
    // A refusal alerts but keeps the question open, and so does a server that can't be reached.
    // Neither costs gold, and the last part shows that the same question can still lead to a
    // purchase.
    server.refuse<extendBag>(300018);
    extend();
    ASSERT_TRUE(comes([&] { return told.size() == 1; }));
    EXPECT_TRUE(asks());

    server.stop();
    player.pass(400ms);
    extend();
    ASSERT_TRUE(comes([&] { return told.size() == 2; }));
    EXPECT_TRUE(asks());
    EXPECT_EQ(waiting, 0);
    EXPECT_EQ(game.player.m_gold, 100);

    server.start();
    server.answerReally<extendBag>();
    player.pass(400ms);
    extend();
    EXPECT_TRUE(comes([&] { return game.player.m_gold == 80; }));
    EXPECT_FALSE(asks());
}

TEST_F(LackBagSpaceLayerTest, ABagThatMayHaveGrownIsNotPaidTwice)
{
    start(100, {BAG_TYPE::daoju});
    // The server carries out the purchase but its answer never arrives: the role has paid 20 of
    // its 100, and the question must not return to take 20 more.
    server.lose<extendBag>();
    extend();
    ASSERT_TRUE(comes([&] { return !told.empty(); }));
    EXPECT_FALSE(asks());
    EXPECT_EQ(gold(), 80);
    EXPECT_EQ(left, std::vector{0});  // Nor is it full for whoever was told so before.
}

TEST_F(LackBagSpaceLayerTest, WhatCannotGrowIsOnlyTidied)
{
    // A cost of -1 hides the button for extending, and tidying leads to the equipment screen.
    LackBagSpaceLayer::open(game, {{BAG_TYPE::zhuangbei, 0, -1, 200}});
    player.pass(400ms);
    EXPECT_FALSE(player.sees("@kuozhankj"));
    player.tap("去整理");
    EXPECT_FALSE(asks());

    // This bag has no screen for tidying, so the button only closes the question.
    LackBagSpaceLayer::open(game, {{BAG_TYPE::chongwu_suipian, 0, -1, 200}});
    player.pass(400ms);
    player.tap("去整理");
    EXPECT_FALSE(asks());
    // An empty list brings one alert and no question.
    LackBagSpaceLayer::open(game, {});
    EXPECT_EQ(told.size(), 1u);
    EXPECT_FALSE(asks());
}

}
