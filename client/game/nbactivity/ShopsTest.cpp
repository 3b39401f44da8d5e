/*
 * Plays the shops, the recipe exchange and group buying through the client's pages, and compares
 * what the player sees with what the server holds. The fixture settles the day, the open events
 * and the role before each test; open then brings up a page, and buy goes as far as the purchase
 * box, whose confirmation is left to the test. Several tests lose an answer on purpose, to see
 * that a request is carried out once and the page still catches up. Others let a day pass while
 * something is open or sold out.
 */
#include "constant/BuildSwitches.h"
#include "engine/Button.h"
#include "engine/List.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/ItemModel.h"
#include "network/messages/activity/groupBuying.h"
#include "network/messages/activity/limitedShops.h"
#include "network/messages/exch.h"
#include "network/messages/shenmi.h"
#include "server/Handler.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

using enum nbActivityShowType;

namespace {

struct ShopsTest : PlayerTest {
    ShopsTest()
    {
        // Whole days are passed, so the loop needs six rounds at most. It comes before the
        // settings and the role, which therefore start on the right day.
        while (Days::weekday() != 6)  // The limited shop's first of two days.
            Clock::pass(24h);
        server.change([](ServerSettings& settings) {
            for (const char* event : {"creditShop", "recipes", "groupBuying"})
                settings.open[event] = 1;
        });
        // The sums of gold in the tests count down from these 5000.
        become([&](Role& role) {
            role.get<Profile>().level = 42;
            role.get<Profile>().vip = 5;
            role.get<Purse>().gold = 5000;
        });
    }
    // The new scene and the main menu state let a test open a page a second time, as the group
    // buying test does after the recharge.
    void open(nbActivityShowType page)
    {
        stage.replace(std::make_unique<Scene>());
        game.currentState = GAME_STATE::STATE_MAIN_MENU;
        ChangeState(game, GAME_STATE::STATE_JINGCAI_HUODONG, page);
    }
    // Stops with the purchase box open. A failing ASSERT_TRUE leaves only this helper, not the
    // test that called it.
    void buy(std::string_view good, std::string_view button)
    {
        tapBeside(good, button);
        ASSERT_TRUE(player.waitFor("@Cancel"));
        rest();
    }
};

}

TEST_F(ShopsTest, TenPurchasesBringAllTheirPiecesAndTheShopGoesOnAfterMidnight)
{
    open(xianshiShop);
    buy("进阶丹", "rewardBtn");
    player.tapNamed("add10Btn");  // There are ten a day.
    tapNamed("confirmBtn");
    // Ten purchases of 100 pieces at 90 gold each, hence ×1000 and 900 gold less.
    ASSERT_TRUE(player.waitFor("×1000"));
    EXPECT_EQ(game.player.m_gold, 5000 - 900);
    tap("@Confirm");

    // The box is opened today and confirmed tomorrow. The answer must be the notice about new
    // stock, with the gold still at 4100.
    buy("洗炼石", "rewardBtn");
    live(24h);
    tapNamed("confirmBtn");
    ASSERT_TRUE(player.waitFor("@ShopRestocked"));
    tap("@IKnow");
    EXPECT_EQ(game.player.m_gold, 4100);
    const auto canBuy = [this] { return dynamic_cast<Button&>(*stage.scene()->find("rewardBtn")).enabled(); };
    // The button is disabled or stale until the new list arrives, so buying at once could miss it.
    ASSERT_TRUE(comes(canBuy, 16ms)) << "the new day's list has come";
    buy("进阶丹", "rewardBtn");
    tapNamed("confirmBtn");
    EXPECT_TRUE(player.waitFor("×100"));
}

TEST_F(ShopsTest, APurchaseWhoseAnswerWasLostIsPaidOnce)
{
    open(xianshiShop);
    // The bag has to be loaded and fresh beforehand, or finding it stale at the end would prove
    // nothing.
    load<ItemModel>(game, *stage.scene(), [] {});
    ASSERT_TRUE(comes([this] { return game.get<ItemModel>().isFresh(); }, 16ms));
    buy("进阶丹", "rewardBtn");
    server.lose<xianshiShopSystem::getReword>();
    tapNamed("confirmBtn");
    // One purchase at 90. The client must learn the new sum although the reply never came.
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 4910; }, 16ms));
    EXPECT_FALSE(game.get<ItemModel>().isFresh()) << "the bag has what he has bought";
    // One request, so the client did not send the purchase again; and nothing is left waiting for
    // an answer.
    EXPECT_EQ(server.received<xianshiShopSystem::getReword>(), 1);
    EXPECT_EQ(waiting, 0);
}

TEST_F(ShopsTest, PointsGoDownByWhatWasExchanged)
{
    // A recharge of 1500 is what the page shows as 1500 points.
    server.change(visitor, [](Role& role) { count(role, Deed::Recharge, 1500); });
    open(creditShop);
    ASSERT_TRUE(player.waitFor("1500"));
    buy("丰年残魂", "rewardBtn1");
    tapNamed("confirmBtn");
    ASSERT_TRUE(player.waitFor("×1"));
    EXPECT_TRUE(player.waitFor("150"));
}

TEST_F(ShopsTest, ARecipeWhoseAnswerWasLostHasTakenItsThingsOnce)
{
    constexpr int pill = 4012, order = 4016;
    server.change(visitor, [](Role& role) {
        give(role, {{.id = pill, .num = 250}, {.id = order, .num = 45}});
    });
    // Reads the server's count, not the client's, so it tells what was really taken.
    const auto left = [this] { return look([](Role& role) { return held(role, pill); }); };
    const int64_t before = left();
    open(xianshiDuiHuan);
    ASSERT_TRUE(player.waitFor("访友"));
    const auto exchange = [this] { tapBeside("请客", "exchangeBtn"); };  // The one that never changes.
    // The table is the first child of listView. Its row 2 is brought into view so that the button
    // can be tapped.
    dynamic_cast<List&>(*stage.scene()->find("listView")->children().at(0)).scrollTo(2, false);
    exchange();
    tap("@Confirm");
    // Each exchange takes 100 pills, and this first one also 100 gold, from 5000 to 4900.
    EXPECT_EQ(left(), before - 100);
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 4900; }, 16ms));
    server.lose<exchangeSystem::exchange>();
    exchange();
    // Both exchanges are used up on the page, though the second reply was lost.
    EXPECT_TRUE(comes([this] { return player.sees("(2/2)"); }, 16ms));
    EXPECT_EQ(left(), before - 200);
    // Two taps and two requests: the lost one was not repeated, which the pills above confirm.
    EXPECT_EQ(server.received<exchangeSystem::exchange>(), 2);
    EXPECT_EQ(waiting, 0);
}

TEST_F(ShopsTest, ARecipeAsksBeforeItTakesWhatWasBaptized)
{
    const auto pieces = [this] { return look([](Role& role) { return role.get<Equipments>().all.size(); }); };
    server.change(visitor, [](Role& role) {
        // Twelve such pieces are there, more than the recipe takes, so a full stock can't be the
        // reason for a refusal.
        for (int piece = 1301; piece <= 1312; piece++)  // It takes four of them.
            add<Equipments>(role, {.item = piece, .baptized = {{21, piece}}});
        give(role, {ITEM_TYPE::cailiao, 55, 20});
    });
    const size_t before = pieces();
    open(xianshiDuiHuan);
    ASSERT_TRUE(player.waitFor("访友"));
    dynamic_cast<List&>(*stage.scene()->find("listView")->children().at(0)).scrollTo(6, false);
    tapBeside("旧甲", "exchangeBtn");
    ASSERT_TRUE(player.waitFor("LV.0等4个"));
    // Cancelling must leave all pieces on the server; only the second try, confirmed, takes the
    // four.
    tap("@Cancel");
    EXPECT_EQ(pieces(), before);
    tapBeside("旧甲", "exchangeBtn");
    tap("@Confirm");
    EXPECT_TRUE(comes([&] { return pieces() == before - 4; }, 16ms));
}

TEST_F(ShopsTest, WhatWasSoldOutComesBackAtMidnight)
{
    const auto canBuy = [this] { return dynamic_cast<Button&>(*stage.scene()->find("rewardBtn")).enabled(); };
    open(xianshiShop);
    buy("进阶丹", "rewardBtn");
    player.tapNamed("add10Btn");
    tapNamed("confirmBtn");
    ASSERT_TRUE(player.waitFor("×1000"));
    tap("@Confirm");
    EXPECT_FALSE(canBuy());
    const int asked = server.received<xianshiShopSystem::getBaseInfo>();
    // The first request for the new day's list is lost, so the page has to ask again by itself.
    server.lose<xianshiShopSystem::getBaseInfo>();
    live(24h);
    // Waits until a request has really been lost. Answering again any earlier would leave nothing
    // to recover from.
    EXPECT_TRUE(comes([&] { return server.received<xianshiShopSystem::getBaseInfo>() > asked; }, 16ms));
    server.lose<xianshiShopSystem::getBaseInfo>(false);
    EXPECT_TRUE(comes(canBuy, 16ms));
}

TEST_F(ShopsTest, WhoHasRechargedBuysWithTheGroup)
{
    open(tuanGousai);
    ASSERT_TRUE(player.waitFor("@VIPdjdd"));
    // Without a recharge the purchase is turned down with a message.
    tap("@Buy");
    EXPECT_TRUE(player.waitFor("@huodongqjczbz"));
    server.change(visitor, [](Role& role) { count(role, Deed::Recharge, 60); });
    // Opened anew, so that the page knows of the recharge.
    open(tuanGousai);
    buy("进阶丹", "btn_buy");
    tapNamed("add1Btn");
    tapNamed("confirmBtn");
    ASSERT_TRUE(player.waitFor("@RewardList"));
    // add1Btn makes it two pieces, at 60 each.
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 5000 - 120; }, 16ms));
    tap("@Confirm");

    // A prepared answer with three left stands in for purchases by others; the page must show that
    // number.
    server.answer<tuanGouSystem::buyGoodsInfo>({{0, 1, 1, 3, 3700002}});
    buy("进阶丹", "btn_buy");
    tapNamed("confirmBtn");
    EXPECT_TRUE(player.waitFor("剩余3份")) << "others were faster";
}

TEST_F(ShopsTest, TheMysteryShopsRefreshesComeBackOnTheNextDay)
{
    // The page first gets a prepared state with no paid refresh left. The real answers return
    // before the tap, which must then find the free refreshes.
    server.answer<shenmi::getData>({.refresh = shenmi::RefreshType::Gold, .paidLeft = 0});
    open(ShenMi);
    ASSERT_TRUE(player.waitFor("@HubRefreshLeft"));
    server.answerReally<shenmi::getData>();
    tapNamed("refreshBtn");
    EXPECT_TRUE(player.waitFor("@HubRefreshFree"));
}

TEST_F(ShopsTest, TheNextFreeRefreshIsCountedOnlyWhileOneIsMissing)
{
    become([](Role& role) { role.get<Profile>().vip = 0; });  // Whom more are due waits for them.
    open(ShenMi);
    ASSERT_TRUE(player.waitFor("@HubRefreshFull"));
    EXPECT_FALSE(player.sees("@HubRefreshNext"));
    // Spending one free refresh leaves one missing, so the countdown replaces the text that says
    // they are full.
    tapNamed("refreshBtn");
    EXPECT_TRUE(player.waitFor("@HubRefreshNext"));
    EXPECT_FALSE(player.sees("@HubRefreshFull"));
}
