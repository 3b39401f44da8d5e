/*
 * Plays a purchase of gold from the tap on a tier to the notice that it has come, with a test
 * server behind the client and a trial store in place of a real one. Most cases start with
 * buySmallest, then let the store pay, pay later or cancel, and check how queryOrder settles the
 * order. What the server holds is read through gold(), what the client believes through
 * game.player, and the two may differ for a while. Time moves only when a test passes it, so the
 * waits between questions can be counted exactly.
 */
#include "constant/BuildSwitches.h"
#include "game/Battle/Battle.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/TrialStore.h"
#include "game/shop/shop.h"
#include "network/Servers.h"
#include "network/messages/iap.h"
#include "network/messages/pay.h"
#include "network/messages/usr.h"
#include "sdk/CSDKShell.h"
#include "server/game/Player.h"

namespace {

constexpr auto s_smallest = "￥10";

// The local server and CurrentPayWay outlive a test, so the constructor sets both and the
// destructor clears both. Without that, the next test would start with this one's server.
struct RechargeTest : PlayerTest {
    RechargeTest()
    {
        Servers::setLocal([this] { return server.address(); });
        CurrentPayWay = "Inland_android";
    }
    ~RechargeTest() override
    {
        Servers::setLocal({});
        CurrentPayWay.clear();
    }

    // Up to the question of the store, which comes over everything.
    void buySmallest()
    {
        // ASSERT_TRUE returns from the function it stands in, so a helper that uses it has to
        // return void, and a failure here ends the helper but not the test that called it.
        openRecharge(game);
        ASSERT_TRUE(player.waitFor(s_smallest));
        tap(s_smallest);
        tap("@Confirm");
        ASSERT_TRUE(player.waitFor("@TrialStoreFree"));
    }
    void payWhileThePlatformIsBusy()
    {
        buySmallest();
        // The refusal has to be in place before the tap on pay, because the report of the payment
        // is itself a queryOrder. Real answers come back once @PayUnsure is seen, so a later
        // question can settle the order.
        server.refuse<queryOrder>(1310);
        tap("@TrialPay");
        ASSERT_TRUE(player.waitFor("@PayUnsure"));
        server.answerReally<queryOrder>();
    }
    // Reads the purse in the server's role, so it holds even while the client's m_gold is still
    // behind.
    int64_t gold()
    {
        return look([](Role& role) { return role.get<Purse>().gold; });
    }

    // Whatever is paid in the trial store reaches the server through this callback, along with the
    // delay the store asks for.
    const TrialStore store{
        [this](const std::string& order, std::chrono::seconds later) { return server.pay(order, later); }};
};

}

TEST_F(RechargeTest, GoldIsBoughtOnceAndWithWhatItPromised)
{
    buySmallest();
    tap("@TrialPay");
    ASSERT_TRUE(player.waitFor("@BuyDone"));
    EXPECT_TRUE(player.sees("100元宝"));
    EXPECT_TRUE(player.sees("200元宝"));
    // The smallest tier gives 100, and a first purchase adds 200, which makes 300. After it the
    // same tier promises only 10 more.
    EXPECT_EQ(gold(), 300);
    // The client learns of its gold and VIP level by message, so this is waited for, while the
    // server's purse can be read at once.
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 300 && game.player.m_vip == 1; }));
    tap("@IKnow");
    EXPECT_TRUE(player.waitFor("@FirstGiftCame"));
    tap("@Confirm");
    EXPECT_TRUE(comes([this] { return player.sees("再送10"); }, 16ms)) << "the first purchase's mark is lost";

    EXPECT_FALSE(player.sees("@gou")) << "a press asks once";

    // An unsettled order is asked about again after 25 seconds and then every 5, up to 50. After
    // 80 seconds a needless question would have shown up in the count.
    pass(80, 1s);
    EXPECT_EQ(server.received<queryOrder>(), 1) << "nobody asks about what is settled";
}

TEST_F(RechargeTest, TheTiersAreStillThereAfterAQuarterOfAnHour)
{
    openRecharge(game);
    ASSERT_TRUE(player.waitFor(s_smallest));
    // Counted before the clock moves, so the request awaited below must be a new one and not the
    // one that opened the page.
    const int before = server.received<GameIap::main>();
    Clock::pass(15min);
    ASSERT_TRUE(comes([&] { return server.received<GameIap::main>() > before; }, 100ms));
    EXPECT_EQ(server.last<GameIap::main>()->payway, CurrentPayWay);
    rest();
    EXPECT_TRUE(player.sees(s_smallest));
}

TEST_F(RechargeTest, WhoCancelsHasBoughtNothingAndIsToldSo)
{
    buySmallest();
    tap("@Cancel");
    EXPECT_TRUE(player.waitFor("@PayCancelled"));
    // A cancelled purchase is reported through queryOrder as well, with Cancelled as its
    // tokentype, so the server hears of it without a message of its own.
    ASSERT_TRUE(comes([this] { return server.received<queryOrder>() == 1; }));
    EXPECT_EQ(server.last<queryOrder>()->tokentype, queryOrder::Store::Cancelled);
    EXPECT_EQ(gold(), 0);
    tap(s_smallest);  // And may try again.
    tap("@Confirm");
    EXPECT_TRUE(player.waitFor("@TrialStoreFree"));
}

TEST_F(RechargeTest, WhatIsPaidLaterComesWhereverThePlayerIs)
{
    buySmallest();
    tap("@TrialLater");
    EXPECT_TRUE(player.waitFor("@PayUnsure"));
    // The shop's scene gives way to an empty one, so the questions and the notice must not depend
    // on the page where the purchase began.
    stage.replace(std::make_unique<Scene>());
    // The first question about an order put off comes after 25 seconds; 26 steps of one second
    // reach just past it.
    pass(26, 1s);
    ASSERT_TRUE(comes([this] { return server.received<queryOrder>() == 1; }));
    Clock::pass(30s);
    EXPECT_TRUE(comes([this] { return player.sees("@BuyDone"); }, 100ms));
    EXPECT_EQ(gold(), 300);
}

TEST_F(RechargeTest, WhatIsPaidDuringAFightIsToldAfterIt)
{
    buySmallest();
    tap("@TrialLater");
    EXPECT_TRUE(player.waitFor("@PayUnsure"));
    openBattle<BattleWave>(game, {.ask = [](int, const auto&) {}});
    Clock::pass(30s);
    pass(26, 1s);
    // The gold itself arrives during the fight. Only the notice is held back, until leaveBattle.
    ASSERT_TRUE(comes([this] { return game.player.m_gold == 300; }, 100ms));
    EXPECT_FALSE(player.sees("@BuyDone"));
    leaveBattle();
    EXPECT_TRUE(player.waitFor("@BuyDone"));
}

TEST_F(RechargeTest, WhatComesOnceIsPromisedAndToldOnce)
{
    buySmallest();
    tap("@TrialLater");
    ASSERT_TRUE(player.waitFor("@PayUnsure"));
    tap(s_smallest);
    // While the first order is open, nobody knows which payment will count as the first purchase,
    // so the question before the second one warns that it may bring only 10 more.
    EXPECT_TRUE(player.waitFor("它若到账，这笔只送10"));
    tap("@Confirm");
    ASSERT_TRUE(player.waitFor("@TrialStoreFree"));
    // The second order is paid first and so takes the 200 extra. The one put off arrives later as
    // an ordinary purchase with 10 extra.
    tap("@TrialPay");
    ASSERT_TRUE(player.waitFor("@BuyDone"));
    EXPECT_TRUE(player.sees("200元宝"));
    tap("@IKnow");
    ASSERT_TRUE(player.waitFor("@FirstGiftCame"));
    tap("@Confirm");

    Clock::pass(30s);
    pass(26, 1s);
    ASSERT_TRUE(comes([this] { return player.sees("@BuyDone"); }, 16ms));
    EXPECT_TRUE(player.sees("10元宝"));
    EXPECT_FALSE(player.sees("200元宝"));
    tap("@IKnow");
    // Gives a second gift notice time to appear before its absence is checked.
    player.pass(1s);
    EXPECT_FALSE(player.sees("@FirstGiftCame"));
    // The order paid at once brought 100 + 200, the late one 100 + 10, so the purse holds 410.
    EXPECT_EQ(gold(), 300 + 110);
}

TEST_F(RechargeTest, LostAnswersHideNoGoldForLong)
{
    buySmallest();
    // Answers are lost from here until lose is called with false. Both kinds are cut off before
    // paying, so neither the order's result nor the new state of the shop gets through.
    server.lose<queryOrder>();
    server.lose<GameIap::main>();
    tap("@TrialPay");
    EXPECT_TRUE(player.waitFor("@PayUnsure"));
    server.lose<queryOrder>(false);
    pass(26, 1s);
    EXPECT_TRUE(comes([this] { return player.sees("@BuyDone"); }, 16ms));
    // Opening the shop made the first request. Waiting for the second before answers return makes
    // sure that it, too, falls into the time when they are lost.
    ASSERT_TRUE(comes([this] { return server.received<GameIap::main>() == 2; }, 16ms));
    server.lose<GameIap::main>(false);
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 300; }, 100ms));
}

TEST_F(RechargeTest, ABusyPayPlatformForgetsNoPayment)
{
    payWhileThePlatformIsBusy();
    pass(26, 1s);
    EXPECT_TRUE(comes([this] { return player.sees("@BuyDone"); }, 16ms));
    // The message after << is evaluated only when the check fails, so told.at(0) isn't reached
    // while told is empty.
    EXPECT_TRUE(told.empty()) << told.at(0);
}

TEST_F(RechargeTest, WhatCameOnceIsToldWithThePaymentThatBroughtIt)
{
    payWhileThePlatformIsBusy();
    ask(getBaseInfo());  // By now all but the shop's own memory knows of it.
    openRecharge(game);
    ASSERT_TRUE(player.waitFor("再送10"));
    tap(s_smallest);
    tap("@Confirm");
    tap("@TrialPay");
    ASSERT_TRUE(player.waitFor("@BuyDone"));
    // This payment brought 100 and 10, though it is the first one the shop tells of. The 200
    // belong to the older payment and have to be told with that one, below.
    EXPECT_FALSE(player.sees("200元宝"));
    tap("@IKnow");

    pass(26, 1s);
    ASSERT_TRUE(comes([this] { return player.sees("@BuyDone"); }, 16ms));
    EXPECT_TRUE(player.sees("200元宝"));
    tap("@IKnow");
    EXPECT_TRUE(player.waitFor("@FirstGiftCame"));
}

TEST_F(RechargeTest, AnUnconfirmedPaymentIsAskedAboutSixTimes)
{
    // With this answer the server never confirms the order, so the client has to go through all
    // its questions.
    server.answer<queryOrder>({"0"});
    buySmallest();
    tap("@TrialPay");
    EXPECT_TRUE(player.waitFor("@PayUnsure"));
    // The second request comes 25 seconds after the report and the others 5 seconds apart, at 25,
    // 30, 35, 40, 45 and 50. One report and six questions make seven.
    for (int asked = 2; asked <= 7; asked++) {  // The report was the first.
        pass(asked == 2 ? 25 : 5, 1s);
        EXPECT_TRUE(comes([&] { return server.received<queryOrder>() == asked; }, 16ms)) << asked;
    }
    EXPECT_TRUE(player.waitFor("@PayUnsure"));
    // A minute more brings no eighth request: after the sixth question the client stops by itself.
    pass(60, 1s);
    EXPECT_EQ(server.received<queryOrder>(), 7);

    server.answerReally<queryOrder>();
    tap(s_smallest);  // The next word from the store settles the old order, too.
    tap("@Confirm");
    ASSERT_TRUE(player.waitFor("@TrialStoreFree"));
    tap("@TrialLater");
    pass(26, 1s);
    EXPECT_TRUE(comes([this] { return player.sees("@BuyDone"); }, 16ms));
}

TEST_F(RechargeTest, AStoreThatNeverAnswersKeepsNobodyFromTryingAgain)
{
    CSDKShell::setTill({});  // As for clients of other people's servers.
    openRecharge(game);
    ASSERT_TRUE(player.waitFor(s_smallest));
    // Without an answer from the store, @PaySilent comes after 20 seconds. The second round shows
    // that the first, still unanswered, doesn't block a new order.
    for (int bought = 1; bought <= 2; bought++) {
        tap(s_smallest);
        tap("@Confirm");
        ASSERT_TRUE(comes([&] { return server.received<tdRequestLog>() == bought; }));
        pass(20, 1s);
        EXPECT_TRUE(player.waitFor("@PaySilent"));
        pass(5, 1s);
    }
    EXPECT_EQ(gold(), 0);
}

TEST_F(RechargeTest, ARefusedOrderSaysWhyAndNeverReachesTheStore)
{
    // The refusal carries a text of its own, and told must hold exactly that text, once, with no
    // store opened after it.
    server.refuse<generateOrder>(0, "价格已经变了");
    openRecharge(game);
    ASSERT_TRUE(player.waitFor(s_smallest));
    tap(s_smallest);
    tap("@Confirm");
    ASSERT_TRUE(comes([this] { return !told.empty(); }));
    EXPECT_EQ(told, std::vector<std::string>{"价格已经变了"});
    EXPECT_FALSE(player.sees("@TrialStoreFree"));
    EXPECT_EQ(waiting, 0);
}

TEST_F(RechargeTest, AnUnknownPayWaySellsNothingAndSaysSo)
{
    // Set before the shop opens, because the request for the tiers carries CurrentPayWay.
    CurrentPayWay = "elsewhere";
    openRecharge(game);
    EXPECT_TRUE(player.waitFor("@NothingOnSale"));
}
