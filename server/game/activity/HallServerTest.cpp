/*
 * Tests the pages of the hall of events from the player's side: requests go in, and replies,
 * refusals and the reward centre show what came of them. The fixture enters one player; the tests
 * then change his role, the operators' settings or the clock. Between them they check that a gift
 * is given when it is due and not twice, and that what was reached but not taken waits in the
 * reward centre. The steps build on each other, as time doesn't go back within a test.
 */
#include "network/messages/activity/calendar.h"
#include "network/messages/activity/deluxe.h"
#include "network/messages/activity/fund.h"
#include "network/messages/activity/logins.h"
#include "network/messages/activity/monthCard.h"
#include "network/messages/activity/status.h"
#include "network/messages/activity/vipFuli.h"
#include "network/messages/gift.h"
#include "network/messages/mission.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/iap/Recharge.h"

using namespace std::chrono_literals;

namespace {

constexpr int s_over = 2800002, s_overAndOwed = 2800006;  // Of the error table.

struct HallServerTest : ServerTest {
    HallServerTest() { player = server->enter("摆渡人"); }

    void change(const std::function<void(Role&)>& work) { server->change(player, work); }
    // Passes at least one day, so calling it on the wanted weekday leads to the same day of the
    // next week.
    void untilWeekday(int day)
    {
        do
            Clock::pass(24h);
        while (Days::weekday() != day);
    }
};

}

TEST_F(HallServerTest, NothingIsGivenThatIsNotDue)
{
    change([](Role& role) { role.get<Profile>().level = 25; });
    EXPECT_EQ(refusal(monthCard::getReward()), 1802) << "he has no card";
    EXPECT_EQ(refusal(vipFuli::getReward()), Error::NotOpen) << "he has no VIP level";
    EXPECT_EQ(refusal(vipqiandao::getReward()), s_over) << "he has bought nothing today";
    EXPECT_EQ(refusal(dengjiTouzi::getReward{25}), Error::BadMessage) << "the fund isn't his";
    // Day 2 is a real day of the logins that he hasn't reached, so it gets a code of its own; the
    // others don't exist. The monthly sign-in treats all four as bad messages.
    for (const int day : {-1, 0, 2, 99}) {
        EXPECT_EQ(refusal(leijiLogin::getReward{day}), day == 2 ? s_over : Error::BadMessage) << day;
        EXPECT_EQ(refusal(yueqian::getReward{day, ask(yueqian::monthSignStatus()).month}), Error::BadMessage);
    }

    // Makes each gift due in turn: a VIP level for the VIP gift, gold for the fund, a card that is
    // still running, and a recharge for today's bought gift.
    change([](Role& role) {
        role.get<Profile>().vip = 2;
        role.get<Purse>().gold = 2000;
        role.get<Recharges>().cardEnds = Days::today() + 1;
        count(role, Deed::Recharge, 60);
    });
    EXPECT_EQ(ask(dengjiTouzi::buy()).gold, 1000);
    EXPECT_EQ(refusal(dengjiTouzi::buy()), Error::BadMessage) << "it's bought once";
    // Level 30 is a step of the fund that he hasn't reached at 25; 26 is no step at all. Hence the
    // two different codes.
    EXPECT_EQ(refusal(dengjiTouzi::getReward{30}), 1900002);
    EXPECT_EQ(refusal(dengjiTouzi::getReward{26}), Error::BadMessage);
    ask(dengjiTouzi::getReward{25});
    ask(monthCard::getReward());
    ask(vipFuli::getReward());
    ask(vipqiandao::getReward());
    // After a restart the refusals must come from what was stored, not from what the server still
    // had in memory.
    restart();
    enter();
    EXPECT_EQ(refusal(dengjiTouzi::getReward{25}), Error::BadMessage);
    EXPECT_EQ(refusal(monthCard::getReward()), 1801);
    EXPECT_EQ(refusal(vipFuli::getReward()), 1801);
    EXPECT_EQ(refusal(vipqiandao::getReward()), s_over);
}

TEST_F(HallServerTest, WhatDoesNotFitIsRefusedWhole)
{
    change([](Role& role) {
        fill(role, BAG_TYPE::zhuangbei);
        // The gold stands first in the list on purpose: if things were given one by one, he would
        // have 5 gold before the equipment was refused. That it stays 0 shows the bags are checked
        // ahead of any giving.
        EXPECT_THROW(
            giveAll(role, {{ITEM_TYPE::daoju, Money::gold, 5}, {ITEM_TYPE::zhuangbei, 1507, 1}}), Refusal);
        EXPECT_EQ(role.get<Purse>().gold, 0);
    });
}

TEST_F(HallServerTest, ABoughtDaysGiftThatIsForgottenWaitsInTheRewardCentre)
{
    for (const int isOpen : {1, 0}) {  // Operators may have closed the page.
        server->change([isOpen](ServerSettings& settings) { settings.open["deluxeSignIn"] = isOpen; });
        change([](Role& role) { count(role, Deed::Recharge, 60); });
        // Two whole days, so the day of the recharge is over at whatever hour the test began.
        Clock::pass(48h);
        EXPECT_EQ(refusal(vipqiandao::getReward()), isOpen ? s_over : s_overAndOwed);
        EXPECT_EQ(ask(rewardCenter::getInfo()).records.size(), 1u) << isOpen;
    }
}

TEST_F(HallServerTest, WhatNobodyHasClaimedWhenAnEventEndsWaitsInTheRewardCentre)
{
    // Begins on a weekday 1 and later moves to the next, so that the second half falls into a new
    // run of the event.
    untilWeekday(1);
    change([](Role& role) { count(role, Deed::CampaignFight, 60); });
    const auto list = ask(dialyTask::getTaskList{dialyTask::getTaskList::Welfare});
    EXPECT_EQ(list.missions.at(0).status, dialyTask::MissionRecord::Reached);
    // Takes the first mission's gift and leaves the others, so that something is still owed when
    // the run ends.
    ask(dialyTask::getTaskGift{list.missions.at(0).id});
    EXPECT_EQ(refusal(dialyTask::getTaskGift{list.missions.at(0).id}), s_over);

    untilWeekday(1);
    // The new run counts from 0, though the fights of the last one were never reset by hand.
    EXPECT_EQ(ask(dialyTask::getTaskList{dialyTask::getTaskList::Welfare}).missions.at(1).done, 0);
    const auto waiting = ask(rewardCenter::getInfo()).records;
    ASSERT_EQ(waiting.size(), 1u);
    EXPECT_EQ(waiting[0].rewards.at(0).num, 60);
}

// Operators open two events that are running by their hours already. This must not begin a new
// run: the 60 fights stay, the login days go on from 1 to 2, and nothing is paid out as if a run
// had ended.
TEST_F(HallServerTest, WhatRunsAnywayGoesOnWhenOperatorsOpenIt)
{
    untilWeekday(1);
    change([](Role& role) { count(role, Deed::CampaignFight, 60); });
    EXPECT_EQ(ask(leijiLogin::getStatusData()).days, 1);
    server->change([](ServerSettings& settings) { settings.open["welfare"] = settings.open["logins"] = 1; });
    Clock::pass(24h);
    EXPECT_EQ(ask(dialyTask::getTaskList{dialyTask::getTaskList::Welfare}).missions.at(0).done, 60);
    EXPECT_EQ(ask(leijiLogin::getStatusData()).days, 2);
    EXPECT_TRUE(ask(rewardCenter::getInfo()).records.empty());
}

TEST_F(HallServerTest, WhatOperatorsStopAndOpenAgainPaysNothingTwice)
{
    const auto open = [this](bool isOpen) {
        server->change([=](ServerSettings& settings) { settings.open["welfare"] = isOpen; });
    };
    open(true);
    change([](Role& role) { count(role, Deed::CampaignFight, 60); });
    // Stopping ends the run at once, so what the 60 fights have earned is owed without waiting for
    // the evening.
    open(false);
    const size_t paid = ask(rewardCenter::getInfo()).records.size();
    EXPECT_EQ(paid, 1u);
    open(true);
    change([](Role& role) { count(role, Deed::CampaignFight); });
    // One and not 61: the fights that were paid for when it stopped don't count again after it
    // reopens.
    EXPECT_EQ(ask(dialyTask::getTaskList{dialyTask::getTaskList::Welfare}).missions.at(0).done, 1);
}

TEST_F(HallServerTest, AMonthBeginsAnew)
{
    const int month = ask(yueqian::monthSignStatus()).month;
    ask(yueqian::getReward{1, month});
    EXPECT_EQ(refusal(yueqian::getReward{1, month}), s_over);
    Clock::pass(24h);
    EXPECT_EQ(ask(yueqian::monthSignStatus()).dayCnt, 2);
    // No month is longer than 31 days, so this surely leaves the one the test began in.
    Clock::pass(24h * 31);
    // Day 2 was never taken, so it is the old month in the request that causes the refusal.
    EXPECT_EQ(refusal(yueqian::getReward{2, month}), s_over) << "a page that was open at midnight says so";
    EXPECT_EQ(ask(yueqian::monthSignStatus()).hasGet, std::vector<int>());
}
