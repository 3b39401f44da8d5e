/*
 * Plays carnivals through requests to a test server, moving the clock and the operators' settings
 * to reach the days that matter. The fixture enters one player with 1000 gold; the tests then
 * change his deeds or the sold goods directly and read the replies and refusals. Order inside a
 * test counts, since claims, purchases and passed days carry over to the next request.
 */
#include "network/messages/revelry.h"
#include "rules/CarnivalRules.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/activity/Hall.h"
#include "server/game/revelry/Carnivals.h"

#include <algorithm>

using namespace kaifukuanghuan;
using namespace std::chrono_literals;

namespace {

constexpr int s_opening = int(KUANGHUAN_TYPE::KAIFU), s_merge = int(KUANGHUAN_TYPE::HEFU);
constexpr int s_fights = 1016, s_recharge = 1002, s_login = 1001;  // Missions of the first day.

struct RevelryTest : ServerTest {
    RevelryTest()
    {
        player = server->enter("摆渡人");
        change([](Role& role) { role.get<Purse>().gold = 1000; });
    }
    void change(const std::function<void(Role&)>& work) { server->change(player, work); }
    Carnival::Mission mission(int id)
    {
        const Carnival carnival = ask(kaifukuanghuan::getBaseInfo{s_opening});
        const auto found = std::ranges::find(carnival.missions, id, &Carnival::Mission::id);
        // An id that isn't listed, such as one of a day to come, gives an empty mission instead of
        // a failure here.
        return found == carnival.missions.end() ? Carnival::Mission() : *found;
    }
};

}

TEST_F(RevelryTest, OnlyWhatIsDueIsGiven)
{
    struct Case {
        getItem asked;
        int refusal;
    };
    // The rows run in order on one player: the login gift is granted once and the next row is
    // refused. A mission that isn't reached yet gets the same refusal as one that is taken.
    for (const auto& [asked, code] :
        {Case{{0, 1, s_fights, s_opening}, 2800002},
            {{0, 2, 1101, s_opening}, Error::BadMessage},  // Tomorrow's.
            {{0, 2, s_login, s_opening}, Error::BadMessage}, {{0, -1, s_login, s_opening}, Error::BadMessage},
            {{0, 1, s_login, 7}, Error::BadMessage}, {{0, 1, 2001, s_merge}, eventIsOver},
            {{0, 1, s_login, s_opening}, 0}, {{0, 1, s_login, s_opening}, 2800002}})
        EXPECT_EQ(refusal(asked), code) << asked.dayIndex << " " << asked.id;
    EXPECT_EQ(refusal(halfBuy{2, s_opening}), Error::BadMessage);
    EXPECT_EQ(refusal(halfBuy{1, s_opening}), 0);
    EXPECT_EQ(refusal(halfBuy{1, s_opening}), 2800002);
    // What was claimed has to outlast the server, or the gift could be had twice.
    restart();
    enter();
    EXPECT_EQ(refusal(getItem{0, 1, s_login, s_opening}), 2800002);
}

TEST_F(RevelryTest, ARechargeCountsForItsDayAndNothingCountsAfterTheEnd)
{
    change([](Role& role) { count(role, Deed::Recharge, 60); });
    Clock::pass(24h);
    change([](Role& role) {
        count(role, Deed::Recharge, 60);
        count(role, Deed::CampaignFight, 39);
    });
    // It stays 60, not 120: a recharge mission looks only at the gold of its own day. The fights
    // were all on the second day and still count for a mission of the first.
    EXPECT_EQ(mission(s_recharge).done, 60);
    EXPECT_EQ(mission(s_fights).done, 39);
    Clock::pass(24h * 6);
    EXPECT_EQ(ask(kaifukuanghuan::getBaseInfo{s_opening}).timeLeft, 0);
    // These five would make 44, but the look just before found the carnival over and closed the
    // run.
    change([](Role& role) { count(role, Deed::CampaignFight, 5); });
    EXPECT_EQ(mission(s_fights).status, Carnival::Mission::Running);
    EXPECT_EQ(refusal(getItem{0, 1, s_login, s_opening}), 0) << "it can still be claimed";
    Clock::pass(24h * 2);
    EXPECT_EQ(refusal(kaifukuanghuan::getBaseInfo{s_opening}), eventIsOver);
}

TEST_F(RevelryTest, WhatOperatorsOpenBeginsWhenSomebodyComes)
{
    const auto open = [this](bool isOpen) {
        server->change([=](ServerSettings& settings) { settings.open["openingCarnival"] = isOpen; });
    };
    ask(kaifukuanghuan::getBaseInfo{s_opening});
    for (int i = 0; i < 2; i++) {
        // In the second round the carnival is on day 21 when it is closed. That look drops its old
        // beginning, so that opening it again starts at day 1.
        Clock::pass(24h * 20);
        open(false);
        EXPECT_EQ(refusal(kaifukuanghuan::getBaseInfo{s_opening}), eventIsOver);
        Clock::pass(24h * 20);
        open(true);
        EXPECT_EQ(ask(kaifukuanghuan::getBaseInfo{s_opening}).day, 1);
    }
}

TEST_F(RevelryTest, GoodsRunOut)
{
    change([](Role& role) {
        auto& carnivals = role.world.get<Carnivals>();
        // Sold goods are kept by the number of the calendar day, and the first day's number is
        // that of the opening itself.
        carnivals.sold[s_opening][carnivals.opened.day()] = 3000;
    });
    const auto reply = ask(halfBuy{1, s_opening});
    EXPECT_EQ(reply.result, CarnivalGoods::SoldOut);
    EXPECT_EQ(reply.gold, 1000);
    EXPECT_FALSE(reply.thing);
}

TEST_F(RevelryTest, OthersBuyToo)
{
    change([](Role& role) { people(role); });
    Clock::pass(24h);
    const auto left = ask(kaifukuanghuan::getBaseInfo{s_opening}).goodsLeft;
    EXPECT_LT(left.at(0) + left.at(1), 3000 + 2500);
}
