/*
 * Plays the war as a client would: the tests send its messages to a test server, push the clock
 * from one stage to another and compare replies, refusals and rewards. The calendar is tested
 * apart, on plain times without a server. The fixture starts at noon on Friday, while the
 * selection is running, with a trained player whose first message about the war makes him take
 * part. A challenge carries the sign of the list it came from, so tests keep old lists to see them
 * refused.
 */
#include "server/game/cross/Season.h"

#include "network/messages/gift.h"
#include "rules/WarCalendar.h"
#include "rules/WarRules.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Days.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"

using namespace std::chrono_literals;
using cross::crossPvp;

namespace {

struct WarServerTest : ServerTest {
    WarServerTest()
    {
        waitUntil(5, 12);
        server->roll(5);
        player = server->enter("摆渡人");
        server->change(player, [](Role& role) {
            train(role, 60, 1.2);
            War::season(role.world);  // Makes the others, too.
        });
    }
    // Goes on by whole hours, so the minutes stay: from 21:40 on Friday, waitUntil(5, 22) stops at
    // 22:40. If the hour is already right, the clock doesn't move.
    void waitUntil(int weekday, int hour)
    {
        while (Days::weekday() != weekday || Days::hour() != hour)
            Clock::pass(1h);
    }
    std::string ownTeam() { return written(ask(cross::getTeam()).team()); }
    // The sign ties the message to this list. It can be sent again while the rival is unbeaten,
    // but not after a new list was drawn.
    crossPvp against(const cross::Players& list, size_t place)
    {
        const cross::Player& rival = list.players.at(place);
        return {ownTeam(), crossPvp::Challenge, list.sign, rival.account, rival.server};
    }
    std::vector<rewardCenter::Waiting::Record> owed() { return ask(rewardCenter::getInfo()).records; }
};

std::time_t at(
    int day, int hour, int minute = 0, int second = 0)  // Of a week that begins with Monday the 4th.
{
    std::tm time{};
    time.tm_year = 121, time.tm_mday = 3 + day;
    time.tm_hour = hour, time.tm_min = minute, time.tm_sec = second;
    time.tm_isdst = -1;
    return std::mktime(&time);
}

}

TEST(WarCalendarTest, StagesBeginAndEndToTheSecond)
{
    using WarCalendar::stageAt;
    EXPECT_EQ(stageAt(at(5, 21, 59, 59)), WarStage::Selection);
    EXPECT_EQ(stageAt(at(5, 22)), WarStage::SignUp);
    EXPECT_EQ(stageAt(at(7, 19, 10)), WarStage::BetOn8);
    EXPECT_EQ(stageAt(at(7, 23, 59, 59)), WarStage::Show);
    EXPECT_EQ(stageAt(at(8, 9, 59, 59)), WarStage::Show);
    EXPECT_EQ(stageAt(at(8, 10)), WarStage::Selection);
    // Asked on Saturday, the end is the one that is past, not that of the next selection.
    EXPECT_EQ(WarCalendar::endOf(WarStage::Selection, at(6, 12)), at(5, 22));
    EXPECT_EQ(WarCalendar::endOf(WarStage::Show, at(7, 21)), at(8, 10));
    EXPECT_EQ(WarCalendar::endOf(WarStage::Show, at(8, 9)), at(8, 10));
    // A season lasts until Monday at ten, so nine o'clock still belongs to the one begun a week
    // before.
    EXPECT_EQ(WarCalendar::beginOfSeason(at(8, 9)), at(1, 10));
    EXPECT_FALSE(WarCalendar::isPause(at(3, 21, 30)));
    EXPECT_TRUE(WarCalendar::isPause(at(3, 21, 59, 59)));
    EXPECT_FALSE(WarCalendar::isPause(at(3, 22)));
}

TEST_F(WarServerTest, AWinBringsPointsOnceAndTakesATry)
{
    const cross::Players before = ask(cross::crossRankList());
    ASSERT_EQ(before.players.size(), 10u);
    EXPECT_EQ(before.points, 1000);
    std::set<int> servers;
    for (const cross::Player& rival : before.players)
        servers.insert(rival.server);
    EXPECT_GT(servers.size(), 1u);

    const crossPvp weakest = against(before, 9);
    crossPvp::Reply fought;
    int fights = 0;
    // A defeat leaves the rival open, so the same message goes again until it wins; each fight
    // takes a try.
    while (fought.outcome != VersusReply::Won) {
        fought = ask(weakest);
        fights++;
        EXPECT_EQ(fought.points > 0, fought.outcome == VersusReply::Won);
    }
    EXPECT_EQ(fought.cards.size(), 3u);
    EXPECT_EQ(refusal(weakest), War::ListChanged);
    const cross::Players after = ask(cross::crossRankList());
    EXPECT_FALSE(after.isOpen(after.players.at(9)));
    EXPECT_TRUE(after.isOpen(after.players.at(8)));
    EXPECT_EQ(after.used, fights);

    Clock::pass(11s);
    ask(cross::crossReset());
    // This rival wasn't beaten; what gets the message refused is the sign of the older list.
    EXPECT_EQ(refusal(against(before, 8)), War::ListChanged);
}

TEST_F(WarServerTest, OnlyWhoIsThereFights)
{
    const cross::Players list = ask(cross::crossRankList());
    crossPvp message = against(list, 9);
    message.fmt = "[]";
    const int nobody = refusal(message);
    EXPECT_NE(nobody, 0);
    message.fmt = "[[987654,1],]";  // Sold.
    // Heroes he hasn't got are dropped, which leaves the team empty and gives the same refusal.
    EXPECT_EQ(refusal(message), nobody);
    EXPECT_EQ(refusal(cross::saveTeam{message.fmt}), nobody);
    message.account = "p1";
    message.fmt = ownTeam();
    EXPECT_NE(refusal(message), 0);

    const TeamSlot first = ask(cross::getTeam()).team().front();
    ObjectId sold = 0;
    server->change(player, [&](Role& role) {
        OwnHero hero = own<Heroes>(role, role.get<Team>().at(2).hero);
        sold = add<Heroes>(role, hero);
    });
    ask(cross::saveTeam{written({{sold, 4}, first})});
    EXPECT_EQ(ask(cross::getTeam()).team().size(), 2u);
    // The saved team still names the hero; he is left out when the team is read.
    server->change(player, [&](Role& role) { role.get<Heroes>().all.erase(sold); });
    EXPECT_EQ(ask(cross::getTeam()).team(), std::vector{first});
}

TEST_F(WarServerTest, ChallengesEndWithTheDayAndCanBeBought)
{
    using Reply = cross::buyBattleNumber::Reply;
    cross::Players list = ask(cross::crossRankList());
    int fights = 0;
    // A new list after each fight gives an unbeaten rival at place 0, so what ends the loop is
    // that the tries are used up.
    while (refusal(against(list, 0)) == 0) {
        fights++;
        Clock::pass(11s);
        list = ask(cross::crossReset());
    }
    EXPECT_EQ(fights, 20);
    EXPECT_EQ(refusal(against(list, 0)), Campaign::NoTries);

    // Thirty tries cost 300, so 5 must be left, and the orders that were turned down must have
    // cost nothing.
    server->change(player, [](Role& role) { role.get<Purse>().gold = 305; });
    EXPECT_EQ(refusal(cross::buyBattleNumber{0}), Error::BadMessage);
    EXPECT_EQ(ask(cross::buyBattleNumber{31}).answer, Reply::TooMany);
    EXPECT_EQ(ask(cross::buyBattleNumber{30}).answer, Reply::Bought);
    EXPECT_EQ(ask(cross::buyBattleNumber{1}).answer, Reply::SoldOut);
    server->change(player, [](Role& role) { EXPECT_EQ(held(role, Money::gold), 5); });
    EXPECT_EQ(refusal(against(list, 0)), 0);
}

TEST_F(WarServerTest, WhoHasAttackedCanBePaidBackOnce)
{
    server->change(player, [](Role& role) {
        Role& other = War::roleOf(role.world, War::standings(role.world).front());
        War::contest(other, {}, role);
    });
    const auto log = ask(cross::battleResult());
    ASSERT_EQ(log.attacks().size(), 1u);
    EXPECT_EQ(log.held + log.lost, 1);
    const cross::Attack attack = log.attacks().front();
    const crossPvp revenge{ownTeam(), crossPvp::Revenge, std::to_string(attack.id), attack.attacker.account,
        attack.attacker.server};
    const int outcome = ask(revenge).outcome;
    EXPECT_EQ(ask(cross::battleResult()).attacks().front().revenge, outcome);
    EXPECT_EQ(refusal(revenge), War::ListChanged);
}

TEST_F(WarServerTest, TheSelectionPaysEachRankAndBeginsAnewOnMonday)
{
    const crossPvp late = against(ask(cross::crossRankList()), 9);
    EXPECT_TRUE(owed().empty());
    // From noon into the pause shortly before ten, while the stage is still the selection.
    Clock::pass(9h + 40min);
    EXPECT_EQ(refusal(late), War::IsPause);
    waitUntil(5, 22);
    EXPECT_EQ(refusal(late), War::IsOver);
    ASSERT_EQ(owed().size(), 1u);
    EXPECT_EQ(owed().front().rewards.back().id, Money::renown);

    waitUntil(1, 10);
    EXPECT_EQ(ask(cross::checkOpen()).season, 2);
    EXPECT_EQ(ask(cross::crossRankList()).points, 1000);
    // Still the one reward from Friday: beginning the new season doesn't pay for the selection
    // twice.
    EXPECT_EQ(owed().size(), 1u);
}

TEST_F(WarServerTest, NobodyIsPaidForASelectionThatWasOverWhenHeCame)
{
    // Saturday noon is after the selection, and a week later it is so again. He thus comes too
    // late in both seasons.
    waitUntil(6, 12);
    Clock::pass(24h * 7);
    ask(cross::crossRankList());
    waitUntil(1, 12);
    ask(cross::crossRankList());
    EXPECT_TRUE(owed().empty());
}

TEST_F(WarServerTest, WhoeverBeginsTheNextSeasonFirstPaysForTheLastOne)
{
    ask(cross::crossRankList());
    waitUntil(1, 12);
    // The first player sends nothing after Friday, so it is through this one that the new season
    // begins, and the reward for the old one has to come from there.
    const auto stranger = server->enter(
        "远客", [](Role& role) { train(role, 60); }, 2);
    server->change(stranger, [](Role& role) { EXPECT_EQ(War::season(role.world), 2); });
    EXPECT_EQ(owed().size(), 1u);
}
