/*
 * Tests two shops through requests to a running server: one that sells on days 6 and 7 with limits
 * per player, and a mall that takes points. The fixture enters one rich player, and the tests move
 * the clock until the shop they need is open. Changes to the role go straight into the server, and
 * what comes of them is read back from the shops' replies. The page is asked for before buying on
 * a new day, since a purchase sent too early after midnight isn't carried out.
 */
#include "network/messages/activity/limitedShops.h"
#include "data/data_xianshishangdian_xianshishangdian.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

#include <algorithm>

using namespace std::chrono_literals;

namespace {

constexpr int s_parcel = 8, s_invitation = 4;  // Twenty a day for 10 gold each; five in all for 3600.
constexpr int s_soldOut = 1603;

struct LimitedShopsTest : ServerTest {
    LimitedShopsTest()
    {
        player = server->enter("摆渡人");
        change([](Role& role) {
            role.get<Profile>().level = 42;
            role.get<Profile>().vip = 5;
            role.get<Purse>().gold = 100'000;
        });
    }
    void change(const std::function<void(Role&)>& work) { server->change(player, work); }
    void untilWeekday(int day)
    {
        // At least one day passes even when it's that weekday already, so asking for 6 on a 6
        // leads to next week's run. The hour stays as it was.
        do
            Clock::pass(24h);
        while (Days::weekday() != day);
    }
    LimitGoodsEntry offered(int id)
    {
        const auto goods = ask(xianshiShopSystem::getBaseInfo()).toolsList;
        const auto good = std::ranges::find(goods, id, &LimitGoodsEntry::id);
        return good == goods.end() ? LimitGoodsEntry() : *good;
    }
};

}

TEST_F(LimitedShopsTest, EachPlayerHasALimitForTheDayOrForTheWholeEvent)
{
    untilWeekday(6);
    const LimitGoodsEntry before = offered(s_parcel);
    EXPECT_EQ(before.canBuyNum, 20);
    EXPECT_EQ(ask(xianshiShopSystem::getReword{s_parcel, 12}).gold, 100'000 - 120);
    const LimitGoodsEntry after = offered(s_parcel);
    EXPECT_EQ(after.canBuyNum, 8);
    EXPECT_EQ(after.leftNum, before.leftNum - 12);
    EXPECT_EQ(after.hasNum, 12);
    // Five cost 18,000, so 81,880 gold is left and the sold-out refusals below can't come from an
    // empty purse.
    ask(xianshiShopSystem::getReword{s_invitation, 5});

    struct Case {
        int id, count, code;
    };
    // Nine is one more than the eight still allowed today. Two billion at 10 gold each would be 20
    // billion, beyond a 32-bit int, and has to be a bad message, not a sold-out good.
    for (const Case& c : std::initializer_list<Case>{{s_parcel, 9, s_soldOut}, {s_invitation, 1, s_soldOut},
             {s_parcel, 0, Error::BadMessage}, {s_parcel, -3, Error::BadMessage},
             {s_parcel, 2'000'000'000, Error::BadMessage}, {22, 1, Error::BadMessage},
             {-1, 1, Error::BadMessage}})
        EXPECT_EQ(refusal(xianshiShopSystem::getReword{c.id, c.count}), c.code) << c.id << " " << c.count;

    Clock::pass(24h);
    // The page was last seen yesterday, so this buys nothing, and the reply carries 0. The daily
    // limit is back at 20, while hasNum keeps the 12 of the whole event and the invitations stay
    // used up.
    const auto late = ask(xianshiShopSystem::getReword{s_parcel, 1});
    EXPECT_EQ(late.isOtherDay, 0);
    EXPECT_EQ(offered(s_parcel).canBuyNum, 20);
    EXPECT_EQ(offered(s_parcel).hasNum, 12) << "the late purchase wasn't one";
    EXPECT_EQ(offered(s_invitation).canBuyNum, 0);

    untilWeekday(1);
    EXPECT_EQ(refusal(xianshiShopSystem::getReword{s_parcel, 1}), eventIsOver);
    // A new run of the event makes its own limit whole again.
    untilWeekday(6);
    EXPECT_EQ(offered(s_invitation).canBuyNum, 5);
}

TEST_F(LimitedShopsTest, OthersBuyToo)
{
    untilWeekday(6);
    change([](Role& role) { people(role); });  // They come when they are first looked for.
    offered(s_parcel);
    Clock::pass(14h);
    // The player has bought nothing, so a stock below the table's sum1 is the others' doing.
    const auto goods = ask(xianshiShopSystem::getBaseInfo()).toolsList;
    EXPECT_TRUE(std::ranges::any_of(goods, [](const LimitGoodsEntry& good) {
        return good.leftNum < table<data_xianshishangdian_xianshishangdian>()[good.id].sum1;
    }));
    EXPECT_TRUE(std::ranges::all_of(goods, [](const LimitGoodsEntry& good) { return good.leftNum >= 0; }));
}

TEST_F(LimitedShopsTest, WhatIsTooDearForHisVipLevelIsNotSoldAndAFullBagCostsNothing)
{
    untilWeekday(6);
    offered(s_invitation);
    change([](Role& role) { role.get<Profile>().vip = 4; });
    EXPECT_EQ(refusal(xianshiShopSystem::getReword{s_invitation, 1}), 1900003);
    change([](Role& role) { fill(role, BAG_TYPE::lipin), fill(role, BAG_TYPE::daoju); });
    // A full bag is no refusal: the reply names the one bag without room, and neither gold nor the
    // day's limit is touched.
    const auto full = ask(xianshiShopSystem::getReword{s_parcel, 1});
    EXPECT_EQ(full.checkBagList.size(), 1u);
    EXPECT_EQ(full.gold, 100'000);
    EXPECT_EQ(offered(s_parcel).canBuyNum, 20);
}

TEST_F(LimitedShopsTest, RechargesBringPointsWhileTheMallIsOpen)
{
    constexpr int soul = 31;  // Five pieces for 480 points.
    untilWeekday(7);
    // Counted a day before the mall opens, these 60 bring nothing. On Monday 300 and 680 make 980;
    // two pieces take 960, and the 20 left are too few for a third.
    change([](Role& role) { count(role, Deed::Recharge, 60); });
    untilWeekday(1);
    EXPECT_EQ(ask(creditShopSystem::getBaseInfo()).point, 0);
    change([](Role& role) { count(role, Deed::Recharge, 300), count(role, Deed::Recharge, 680); });
    EXPECT_EQ(ask(creditShopSystem::getBaseInfo()).point, 980);
    ask(creditShopSystem::getReword{soul, 2});
    EXPECT_EQ(ask(creditShopSystem::getBaseInfo()).point, 20);
    EXPECT_EQ(refusal(creditShopSystem::getReword{soul, 1}), 100018);
}

TEST_F(LimitedShopsTest, OthersLeaveSomethingInTheMallUntilItsLastEvening)
{
    untilWeekday(1);
    change([](Role& role) { people(role); });
    ask(creditShopSystem::getBaseInfo());
    // Steps of six hours land once in each evening between 18 and midnight, so the loop ends on
    // day 3 and can't jump past it.
    do
        Clock::pass(6h);
    while (Days::weekday() < 3 || Days::hour() < 18);
    for (const LimitGoodsEntry& good : ask(creditShopSystem::getBaseInfo()).toolsList)
        EXPECT_GT(good.leftNum, 0) << good.id;
}
