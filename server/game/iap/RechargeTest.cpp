/*
 * Plays purchases through a test server. Orders are placed by message, server->pay() gives the
 * store's word, and the recharge list or the role itself shows what came of it. Passing time and
 * restarts between payment and credit check that delayed payments are neither lost nor counted for
 * the wrong day. The expected numbers rest on the rows of the game's tables.
 */
#include "server/game/iap/Recharge.h"

#include "engine/Date.h"
#include "network/messages/gift.h"
#include "network/messages/iap.h"
#include "network/messages/pay.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

using namespace std::chrono_literals;

namespace {

struct RechargeServerTest : ServerTest {
    RechargeServerTest() { player = server->enter("摆渡人"); }

    // Without money the order carries an empty price, which Recharge::order() doesn't compare.
    generateOrder order(const std::string& item, const std::string& money = {})
    {
        return {.acc = player.account, .payitem = item, .payway = "Inland_android", .money = money};
    }
    std::string place(const std::string& item) { return ask(order(item)).order.token; }
    RechargeList list() { return ask(GameIap::main{.payway = "Inland_android"}); }
};

}

TEST_F(RechargeServerTest, GoldComesOnceAndOnlyByTheStoresWord)
{
    // Two orders of one tier, to tell the first purchase's extra gold from that of the next.
    const std::string first = place("1_1"), second = place("1_1");
    EXPECT_EQ(ask(queryOrder{first, queryOrder::Store::Paid}).status, "1");
    EXPECT_EQ(list().curGold, 0) << "what a client reports is worth nothing";

    EXPECT_TRUE(server->pay(first));
    // Repeated on purpose: the word is accepted again, but the gold below is still 300.
    EXPECT_TRUE(server->pay(first));
    // A client that reports a cancellation doesn't undo what the store has confirmed.
    EXPECT_EQ(ask(queryOrder{first, queryOrder::Store::Cancelled}).status, "2");
    RechargeList now = list();
    EXPECT_EQ(now.curGold, 100 + 200);
    EXPECT_EQ(now.vipData.level, 1);
    // The extra 200 gold is not experience; the base 100 alone reaches level 1.
    EXPECT_EQ(now.vipData.curExp, 100);
    EXPECT_EQ(now.vipData.curExpLimit, 200);
    EXPECT_EQ(now.list.at(0).cnt, 1);
    server->change(player, [](Role& role) { EXPECT_EQ(held(role, 4007), 5) << "the first gold's gift"; });

    server->pay(second);
    now = list();
    EXPECT_EQ(now.curGold, 300 + 100 + 10);
    EXPECT_EQ(now.vipData.level, 2);
    server->change(player, [](Role& role) { EXPECT_EQ(held(role, 4007), 5); });
    // It has the form of an order's id, but nobody placed it.
    EXPECT_FALSE(server->pay("1-1-" + std::string(32, '0')));
}

TEST_F(RechargeServerTest, WhatIsPaidLaterComesAlsoAfterARestart)
{
    const std::string order = place("1_2");
    server->pay(order, 30s);
    // The order is known, but not due for another 30 seconds.
    EXPECT_EQ(ask(queryOrder{order}).status, "1");
    restart();
    Clock::pass(30s);
    // The login's own answer must already include the gold, not just a later request.
    EXPECT_EQ(enter().role->gold, 300 + 600);
    EXPECT_EQ(ask(getBaseInfo()).player.gold, 900);
}

TEST_F(RechargeServerTest, WhatComesBeforeMidnightCountsForThatDay)
{
    // From 23:55 a payment due in 60 seconds still falls before midnight, while nine hours later
    // it is the next morning.
    Clock::hold(Clock::Moment::clock::from_time_t(Date::moment(Days::today(), 23 * 60 + 55)));
    server->pay(place("1_2"), 60s);
    restart();
    Clock::pass(9h);
    enter();
    // That day's gift depends on a recharge, so its being offered as forgotten shows that the
    // payment counted for the day before.
    EXPECT_EQ(
        std::ranges::count(ask(rewardCenter::getInfo()).records,
            std::vector<std::string>{"豪华签到的礼物还没有领："}, &rewardCenter::Waiting::Record::values),
        1);
    // The new day must not count it a second time.
    server->change(player, [](Role& role) { EXPECT_EQ((*role.get<Deeds>().today)[int(Deed::Recharge)], 0); });
}

TEST_F(RechargeServerTest, TheMonthCardBringsItsGoldAtOnceAndRunsForThirtyDays)
{
    server->pay(place("2"));
    EXPECT_EQ(list().curGold, 288);
    EXPECT_EQ(list().yueData.days, 30);
    EXPECT_EQ(list().yueData.isCanBuy, 0);
    EXPECT_EQ(refusal(order("2")), 1800);
    // After 28 of 30 days 2 are left, few enough to buy again, and the next card makes 32.
    Clock::pass(24h * 28);
    EXPECT_EQ(list().yueData.isCanBuy, 1);
    server->pay(place("2"));
    EXPECT_EQ(list().yueData.days, 32);
    // With this at 0 isReviewed() holds and the card may be bought at any time: 32 days and 30
    // make 62.
    server->change([](ServerSettings& settings) { settings.open["appstore"] = 0; });
    server->pay(place("2"));
    EXPECT_EQ(list().yueData.days, 62) << "while a store examines the game, it is plain gold";
}

TEST_F(RechargeServerTest, TwoCardsThatWerePaidAreSixtyDays)
{
    const std::string first = place("2"), second = place("2");  // As the first one hadn't come yet.
    server->pay(first, 30s);
    server->pay(second, 30s);
    Clock::pass(30s);
    EXPECT_EQ(list().yueData.days, 60);
}

TEST_F(RechargeServerTest, NothingIsSoldThatTheListDoesntShowAtThatPrice)
{
    // Three items that this way of paying doesn't offer, then one that it does, at a price other
    // than its own.
    for (const auto& [item, money] : {std::pair("1_99", ""), {"1_2000", ""}, {"", ""}, {"1_1", "6"}}) {
        const Json reply = post(Message::request(order(item, money))).value_or(Json());
        EXPECT_TRUE(Message::refused(reply)) << item;
    }
    EXPECT_TRUE(ask(GameIap::main{.payway = "unknown"}).list.empty());
}
