// What ends, owes: gifts that a player has reached and not taken wait for him in the reward centre.
#include "server/game/Owed.h"
#include "engine/Date.h"
#include "network/messages/activity/calendar.h"
#include "network/messages/activity/logins.h"
#include "network/messages/activity/status.h"
#include "network/messages/gift.h"
#include "network/messages/usr.h"
#include "server/ServerTest.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Online.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Scores.h"
#include "server/game/arena/Ladder.h"
#include "server/game/iap/Recharge.h"
#include "server/game/tournament/Contest.h"
#include "server/game/union/Bosses.h"

using namespace std::chrono_literals;

namespace {

constexpr int s_first = 20'850;  // A Monday, and the first of February.

// Every test begins at noon of s_first with one player. His month card has two days to pay for,
// s_first and the day after, so no test finds more than two of its gifts.
struct OwedTest : ServerTest {
    OwedTest()
    {
        comeOn(s_first);
        player = server->enter("摆渡人", [](Role& role) {
            role.get<Profile>().vip = 2;
            role.get<Recharges>().cardEnds = s_first + 2;
            give(role, {ITEM_TYPE::xiake, 151});
            comeOnline(role);
            count(role, Deed::Recharge, 2000);
        });
    }
    static void comeOn(int day)
    {
        Clock::hold(Clock::Moment::clock::from_time_t(Date::moment(day, 12 * 60)));
    }
    // An Event record carries its whole description as its first value, so the beginning tells
    // which event it is from. Records without values are sorted out first, as there is no
    // values[0] to read. Asking also starts the week of what he has earned.
    std::vector<rewardCenter::Waiting::Record> sent(std::string_view says)
    {
        auto records = ask(rewardCenter::getInfo()).records;
        std::erase_if(records, [says](const auto& record) {
            return record.values.empty() || !record.values[0].starts_with(says);
        });
        return records;
    }
};

}

TEST_F(OwedTest, WhatNobodyHasTakenIsSentOnceWhenItEnds)
{
    comeOn(s_first + 1);
    ask(leijiLogin::getReward{2});
    ask(yueqian::getReward{2, 2});

    constexpr int s_hero = 162, s_book = 5101;
    struct Case {
        int day;  // Since the first.
        std::string_view says;
        size_t times;
        std::vector<RewardTriple> things = {};  // Some of them.
    };
    // All rows share one player and one clock, so they stand in the order of their days. A row of
    // 0 stands right before an end, and a repeated count after it shows that nothing is sent
    // twice: the carnival gives 0 on day 8, 1 on day 9 and still 1 on day 10.
    for (const auto& [day, says, times, things] : std::vector<Case>{{1, "月卡", 1}, {1, "当天的尊享福利", 1},
             {2, "月卡", 2}, {2, "当天的尊享福利", 2}, {6, "累计登录", 0},
             {7, "累计登录", 1, {{ITEM_TYPE::daoju, Money::silver, 90'000}}}, {8, "开服狂欢", 0},
             {9, "开服狂欢", 1, {{ITEM_TYPE::xiake, s_hero}, {ITEM_TYPE::wuxue, s_book}}},  // Of four each.
             {10, "开服狂欢", 1}, {27, "上个月签到", 0},
             {28, "上个月签到", 1,
                 {{ITEM_TYPE::daoju, Money::silver, 2 * 20'000}}},  // Twice, by his VIP level.
             {29, "上个月签到", 1}}) {
        comeOn(s_first + day);
        const auto records = sent(says);
        ASSERT_EQ(records.size(), times) << says << " on day " << day;
        // Only rows that expect a record may name things, because records[0] is read for each of
        // them.
        for (const RewardTriple& thing : things) {
            const auto& rewards = records[0].rewards;
            const auto found = std::ranges::find(rewards, std::pair(thing.type, thing.id),
                [](const RewardTriple& one) { return std::pair(one.type, one.id); });
            ASSERT_NE(found, rewards.end()) << says << thing.id;
            EXPECT_EQ(found->num, thing.num) << says << thing.id;
        }
    }
}

TEST_F(OwedTest, WhatHeHasEarnedWaitsAWeekFromWhenHeComesBack)
{
    const std::array earned{Owed::LimitedHeroPoints, Owed::GuildDungeon, Owed::WarBets};
    server->change(player, [&](Role& role) {
        Ladder::enter(role);
        for (const Owed kind : earned)
            owe(role, kind, {{.id = Money::silver, .num = 1}});
    });
    comeOn(s_first + 14);
    for (const auto& [says, times] : std::initializer_list<std::pair<std::string_view, size_t>>{
             {"月卡", 2}, {"当天的尊享福利", 1}, {"累计登录", 1}, {"开服狂欢", 1}})
        EXPECT_EQ(sent(says).size(), times) << says;
    const auto records = ask(rewardCenter::getInfo()).records;
    // The arena's ranking ends daily at 22:00. At noon of day 14 the end of day 7 lies 6 days and
    // 14 hours back and still counts, that of day 6 lies 7 days and 14 hours back and is gone:
    // days 7 to 13 make seven.
    EXPECT_EQ(std::ranges::count(records, int(Owed::ArenaRank), &rewardCenter::Waiting::Record::kind), 7)
        << "ranks are dated by their end";
    for (const Owed kind : earned)
        EXPECT_EQ(std::ranges::count(records, int(kind), &rewardCenter::Waiting::Record::kind), 1)
            << int(kind);
    // The first question above has dated the gifts. Six days later they are still there; at
    // exactly seven they are gone, as the limit itself no longer counts.
    Clock::pass(24h * 6);
    EXPECT_EQ(sent("月卡").size(), 2u);
    Clock::pass(24h);
    EXPECT_EQ(sent("月卡").size(), 0u);
}

TEST_F(OwedTest, ARunThatOperatorsStopIsPaidWhenSomebodyNextComes)
{
    struct Case {
        const char* event;
        Owed kind;
        void (*gather)(Role&);
        std::chrono::hours ends;  // From Monday's noon.
        int paidAgain;  // Opened again in the same run, it ends with what has been gathered since.
    };
    const auto waiting = [this](Owed kind) {
        return std::ranges::count(
            ask(rewardCenter::getInfo()).records, int(kind), &rewardCenter::Waiting::Record::kind);
    };
    int day = s_first;
    for (const auto& [event, kind, gather, ends, paidAgain] : std::initializer_list<Case>{
             {"limitedHero", Owed::LimitedHeroRank, [](Role& role) { score(role, "limitedHero", 5000); }, 12h,
                 1},
             {"luckyPool", Owed::LuckyPoolRank, [](Role& role) { score(role, "luckyPool", 5000); }, 12h, 1},
             {"arena", Owed::ArenaRank, [](Role& role) { Ladder::enter(role); }, 10h, 0},
             {"tournamentWeek", Owed::TournamentRank, [](Role& role) { Tournament::award(role, 5000); },
                 24h * 5 + 10h, 1},
             {"guildDungeon", Owed::GuildDungeon,
                 [](Role& role) {
                     // Written straight into the first boss of guild 1, so that no fight is
                     // needed; with one life left the boss still stands when the event stops.
                     auto& boss = bossesOf(role.world, 1).struck[table<GuildBosses::Row>().begin()->id];
                     boss.life = 1;
                     boss.strikers[role.id].damage = 1'000'000'000;
                 },
                 24h * 6 + 12h, 1},
         }) {
        const auto open = [this, event](bool isOpen) {
            server->change([=](ServerSettings& settings) { settings.open[event] = isOpen; });
        };
        // Steps of 14 days keep it a Monday, from which the ends in the table are counted: 24h * 5
        // + 10h is Saturday at 22:00.
        comeOn(day += 14);
        open(true);
        server->change(player, gather);
        EXPECT_EQ(waiting(kind), 0) << event;
        open(false);
        EXPECT_EQ(waiting(kind), 1) << event;
        open(true);
        server->change(player, gather);
        // One minute past the regular end of the run. The longest takes 156 hours, less than the
        // 168 for which a record is kept, so the first payment is still counted beside the second.
        Clock::pass(ends + 1min);
        EXPECT_EQ(waiting(kind), 1 + paidAgain) << event;
    }
}

TEST_F(OwedTest, WhatHeDidAfterHeLastSawHomeCountsWhenOperatorsStopTheCarnival)
{
    ask(getBaseInfo());
    // Counted after his last message, so no answer to him has taken these fights into account; the
    // stop has to take them in.
    server->change(player, [](Role& role) { count(role, Deed::CampaignFight, 60); });
    server->change([](ServerSettings& settings) { settings.open["openingCarnival"] = 0; });
    comeOn(s_first + 3);
    const auto records = sent("开服狂欢");
    ASSERT_EQ(records.size(), 1u);
    constexpr int s_forFights = 53;
    EXPECT_EQ(std::ranges::count(records[0].rewards, s_forFights, &RewardTriple::id), 1);
}

TEST_F(OwedTest, WhatOperatorsStopOwesTheSameEvening)
{
    ask(getBaseInfo());
    server->change([](ServerSettings& settings) {
        settings.open["logins"] = 0;
        settings.open["openingCarnival"] = 0;
    });
    // Left alone, these two would have come on days 7 and 9, as the first test shows.
    comeOn(s_first + 1);
    EXPECT_EQ(refusal(leijiLogin::getStatusData()), 2800006) << "it says where they are";
    EXPECT_EQ(sent("累计登录").size(), 1u);
    EXPECT_EQ(sent("开服狂欢").size(), 1u);
}
