// What a server does at midnights, and when its machine's clock is put right.
#include "engine/Date.h"
#include "network/messages/activity/calendar.h"
#include "network/messages/activity/deluxe.h"
#include "network/messages/activity/logins.h"
#include "network/messages/activity/monthCard.h"
#include "network/messages/activity/vipFuli.h"
#include "network/messages/finals.h"
#include "network/messages/gift.h"
#include "network/messages/usr.h"
#include "server/ServerTest.h"
#include "server/game/Daily.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Habits.h"
#include "server/game/Online.h"
#include "server/game/Others.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Schedule.h"
#include "server/game/Things.h"
#include "server/game/activity/Scores.h"
#include "server/game/arena/Ladder.h"
#include "server/game/cross/Season.h"
#include "server/game/iap/Recharge.h"

using namespace std::chrono_literals;

namespace {

// A part that only these tests use. Its count starts anew with each day, which shows whether the
// server has taken a moment for a new day.
struct TakenToday {
    static constexpr auto part = "testTakenToday";
    Daily<int> times;
    void fields(auto& field) { field("times", times); }
};

// Global because the deadline below is registered once for the whole program; the fixture resets
// them before each test.
std::vector<int64_t> s_ends;
int s_ended;
// The first function names the moments that are waited for, the second is called when one has
// passed.
const Deadline deadline(
    "test", [](World&) { return s_ends; }, [](World&) { s_ended++; });

struct TimeTest : ServerTest {
    TimeTest()
    {
        s_ends.clear();
        s_ended = 0;
        player = server->enter("摆渡人");
    }

    // Stops the clock at this moment, counts once more and returns the day's count: 1 means that a
    // new day has begun for him, a higher number that the earlier one goes on.
    int take(std::time_t now)
    {
        Clock::hold(Clock::Moment::clock::from_time_t(now));
        int times = 0;
        server->change(player, [&](Role& role) { times = ++*role.get<TakenToday>().times; });
        return times;
    }

    // The midnight that comes next when the fixture is made, so tests can step to either side of
    // it.
    const std::time_t midnight = Date::moment(Date::day(Clock::seconds()) + 1);
};

// Its machine travels. Zones are named by their rules, since not every machine knows the places.
struct TravelTest : TimeTest {
    // The zone belongs to the whole process, so the one from before must come back for the tests
    // that follow.
    ~TravelTest() override { travel(m_before); }
    static void travel(const std::optional<std::string>& zone)
    {
        // Without a zone from before, the variable is removed again; an empty one would not be the
        // same.
        zone ? setenv("TZ", zone->c_str(), 1) : unsetenv("TZ");
        tzset();
    }

    struct Zone {
        // Such names count hours westwards, so the sign is the opposite of east: HOME-8 lies 8
        // hours east of Greenwich.
        const char* name;
        int east;  // In hours.
    };
    static constexpr Zone home{"HOME-8", 8}, west{"WEST8", -8}, east{"EAST-13", 13};
    static constexpr int friday = 19'685;  // A week before December.
    // While the server runs, and nobody tells it.
    static void goTo(const Zone& zone, int day, int hour)
    {
        // Unlike travel() this makes no call of tzset(), so the server has to notice the new zone
        // by itself.
        setenv("TZ", zone.name, 1);
        // Day and hour are those on the wall of the zone, and taking off its hours gives the
        // moment. 9 o'clock at home is 9 - 8 = 1, and 17 o'clock in the west a day earlier is 17 +
        // 8 = 25, the same 1 o'clock.
        Clock::hold(Clock::Moment(std::chrono::hours(day * 24 + hour - zone.east)));
    }
    using Kinds = std::map<int, int>;
    // How many rewards lie in the reward centre, by kind. Comparing the whole map also catches
    // kinds that nobody expected.
    Kinds waiting()
    {
        Kinds kinds;
        for (const auto& record : ask(rewardCenter::getInfo()).records)
            kinds[record.kind]++;
        return kinds;
    }

private:
    // Read while the fixture is made, before a test can travel. The text is copied, since setenv()
    // may make the pointer of getenv() invalid.
    const std::optional<std::string> m_before
        = std::getenv("TZ") ? std::optional<std::string>(std::getenv("TZ")) : std::nullopt;
};

}

TEST_F(TimeTest, AClockThatIsPutRightGivesNoDayTwice)
{
    EXPECT_EQ(take(midnight - 1), 1);
    EXPECT_EQ(take(midnight + 1), 1);
    // Back before midnight the count goes on at 2, because the day that was reached stays.
    EXPECT_EQ(take(midnight - 5), 2);
    // The day reached must be saved with the rest: after a new start at a time before midnight the
    // count still goes on.
    restart();
    EXPECT_EQ(take(midnight - 4), 3);
    EXPECT_EQ(take(midnight + 2), 4);
}

TEST_F(TimeTest, AClockThatStoodAYearAheadStopsNothing)
{
    constexpr std::time_t s_year = 365 * 24 * 60 * 60;
    EXPECT_EQ(take(midnight + s_year), 1);
    // A whole year back is another matter than a few seconds: here the count starts anew, or he
    // would get nothing for a year.
    EXPECT_EQ(take(midnight), 1);
    // Deadlines must work again as well after the leap back, and this one ends once.
    s_ends = {midnight + 100};
    EXPECT_EQ(take(midnight + 200), 2);
    EXPECT_EQ(s_ended, 1);
}

TEST_F(TimeTest, WhoStaysOverMidnightIsCountedOnTheNewDay)
{
    server->change(player, comeOnline);
    // He stays online while the day changes, with no new login.
    take(midnight + 1);
    ask(getBaseInfo());
    ask(getBaseInfo());
    server->change(player, [](Role& role) {
        // The first request after midnight counts a login for the new day, the second adds none.
        // With the one of the day before that makes 2 in all.
        EXPECT_EQ((*role.get<Deeds>().today)[int(Deed::Login)], 1);
        EXPECT_EQ(role.get<Deeds>().ever[int(Deed::Login)], 2);
    });
}

TEST_F(TravelTest, InTwoWeeksEachDayGivesOnce)
{
    constexpr int s_days = 14, s_away = 5, s_hour = 60 * 60, s_dayLong = 24 * s_hour;
    constexpr int s_first = 19'685;  // A Friday, a week before December.
    constexpr const char *s_home = "HOME0", *s_west = "WEST1";
    travel(s_home);
    // Taken after travel(), since Date::moment() reckons in the zone that is set.
    const std::time_t midnight = Date::moment(s_first);
    Clock::hold(Clock::Moment::clock::from_time_t(midnight));
    server->change(player, [](Role& role) {
        comeOnline(role);
        role.get<Profile>().vip = 2;
        role.get<Recharges>().cardEnds = Days::today() + s_days;
    });
    std::map<std::string, int> given;
    for (int day = 0; day < s_days; day++) {
        // On one day he doesn't come at all, and the visits of the next day must not make up for
        // it.
        if (day == s_away)
            continue;
        const std::time_t begin = midnight + day * s_dayLong;
        // Six visits around each day. The first comes just after midnight, the next two go back
        // before it, the fourth shows 23:30 of the day before because its zone is an hour behind,
        // and the last two are at noon and in the last second. Together they may bring each gift
        // once.
        for (const auto& [time, zone] : {std::pair(begin + 2, s_home), {begin - 3, s_home},
                 {begin - 5 * s_hour, s_home}, {begin + s_hour / 2, s_west}, {begin + s_dayLong / 2, s_home},
                 {begin + s_dayLong - 1, s_home}}) {
            travel(zone);
            Clock::hold(Clock::Moment::clock::from_time_t(time));
            server->change(player, [](Role& role) { role.get<Bag>() = {}; });  // Else it is full some day.
            // Asked anew at each visit, because the request for the reward must name the day and
            // month that the server counts.
            const auto month = ask(yueqian::monthSignStatus());
            given["calendar"] += refusal(yueqian::getReward{month.dayCnt, month.month}) == 0;
            given["card"] += refusal(monthCard::getReward()) == 0;
            given["sign-in"]
                += refusal(dailyLoginReward::getReward{ask(dailyLoginReward::getInfo()).today}) == 0;
            given["vip"] += refusal(vipFuli::getReward()) == 0;
            given["logins"] += refusal(leijiLogin::getReward{ask(leijiLogin::getStatusData()).days}) == 0;
        }
    }
    // Thirteen of the fourteen days, as he was away on one. More would mean a gift given twice,
    // fewer a day that was lost.
    for (const auto& [gift, times] : given)
        EXPECT_EQ(times, s_days - 1) << gift;
    server->change(
        player, [](Role& role) { EXPECT_EQ(role.get<Deeds>().ever[int(Deed::Login)], s_days - 1); });
}

TEST_F(TravelTest, AnotherZoneIsAClockThatWasPutForwardOrBack)
{
    goTo(home, friday, 9);
    server->change(player, [](Role& role) {
        comeOnline(role);
        role.get<Profile>().vip = 2;
        role.get<Recharges>().cardEnds = Days::today() + 1;
        Ladder::enter(role);
        score(role, "limitedHero", 5000);
    });
    constexpr int s_gifts = int(Owed::Event), s_arena = int(Owed::ArenaRank),
                  s_rank = int(Owed::LimitedHeroRank);
    goTo(west, friday - 1, 17);  // The same moment.
    // The wall shows Thursday again, but Friday has begun already and is not over, so nothing is
    // owed.
    EXPECT_EQ(waiting(), Kinds());
    // A minute from now as a moment, whatever the wall will show by then.
    s_ends = {Clock::seconds() + 60};
    // Fifteen hours later it is Friday by the wall for the second time, and that still doesn't end
    // the day.
    goTo(west, friday, 8);
    EXPECT_EQ(waiting(), Kinds());
    goTo(west, friday, 21);
    EXPECT_EQ(waiting(), Kinds());
    EXPECT_EQ(s_ended, 1) << "what ends at a moment does so in hours that come twice, too";
    goTo(east, friday + 1, 18);  // The same moment, but this day's arena is still to end.
    // With Saturday on the wall Friday is over at last, and its arena pays once although the day
    // came twice.
    EXPECT_EQ(waiting(), (Kinds{{s_arena, 1}, {s_gifts, 2}}));
    // Early on Monday the event that ran until Sunday's midnight has paid for its rank, and the
    // arena for three days: Friday, Saturday and Sunday.
    goTo(east, friday + 3, 1);
    Kinds all = waiting();
    EXPECT_EQ(all[s_rank], 1);
    EXPECT_EQ(all[s_arena], 3);
}

TEST_F(TravelTest, TheWarOfTheServersGoesOnAndPaysOnce)
{
    using namespace cross;
    constexpr int s_monday = friday + 3, s_sunday = friday + 9;
    constexpr Zone near{"NEAR-6", 6};
    const Kinds selection{{int(Owed::WarSelection), 1}},
        all{{int(Owed::WarSelection), 1}, {int(Owed::WarSupreme), 1}};
    // The war needs another server to fight against.
    server->change([](ServerSettings& settings) { settings.servers.resize(2); });
    server->roll(5);
    server->change(player, [](Role& role) { train(role, 90, 1.6); });

    goTo(home, s_monday + 2, 12);
    server->change(player, [](Role& role) {
        War::enter(role);
        // He fights the last of the standings, so that he has points to compare later.
        War::contest(role, War::defence(role), War::roleOf(role.world, War::standings(role.world).back()));
    });
    const int points = ask(crossRankList()).points;
    // The same moment as noon at home, two hours earlier by the wall. Points stay and nothing is
    // paid out.
    goTo(near, s_monday + 2, 10);
    EXPECT_EQ(ask(crossRankList()).points, points);
    EXPECT_EQ(waiting(), Kinds());
    goTo(home, s_monday + 4, 23);
    EXPECT_TRUE(ask(crossApply()).isIn);
    EXPECT_EQ(waiting(), selection);
    // Friday evening comes a second time, 16 hours later, and the selection must not pay again.
    goTo(west, s_monday + 4, 23);
    EXPECT_EQ(waiting(), selection);

    goTo(home, s_sunday, 20);
    const auto finals = ask(crossStakeList());
    ASSERT_EQ(finals.won.size(), 3u);
    // 18 o'clock here is 20 o'clock at home, when the winners were already known. The finals don't
    // open again for stakes because the wall shows an earlier hour.
    goTo(near, s_sunday, 18);
    const Finalist& first = finals.divisions[0][0];
    EXPECT_FALSE(ask(crossStake{first.account, first.server, Division::Supreme}).isTaken)
        << "everybody knows who has won";
    // Still the same moment, now at 4 in the morning by the wall. ask() speaks for whoever is in
    // player, so the newcomer takes that place for one question and the first one is put back
    // after it.
    goTo(west, s_sunday, 4);
    const Server::Player own
        = std::exchange(player, server->enter("远客", [](Role& role) { train(role, 60); }));
    EXPECT_FALSE(ask(crossApply()).isIn) << "the sixteen stand";
    player = own;

    goTo(home, s_sunday + 1, 11);
    EXPECT_EQ(waiting(), all);
    // Monday 11 o'clock at home is Sunday 19 o'clock here. The war that ended with Monday stays
    // over though the wall shows its last day again.
    goTo(west, s_sunday, 19);
    EXPECT_EQ(refusal(crossStakeList()), War::IsOver);
    // Three more hours of that second Sunday, and both rewards are still there once each.
    goTo(west, s_sunday, 22);
    EXPECT_EQ(waiting(), all);
}

TEST_F(TravelTest, APaymentBringsItsGiftOnceOnADayThatComesTwice)
{
    goTo(home, friday, 9);
    server->change(player, comeOnline);
    // The same moment as 9 o'clock on Friday at home, so what he pays and takes now belongs to the
    // Friday that had begun, though the wall shows Thursday.
    goTo(west, friday - 1, 17);
    server->change(player, [](Role& role) { count(role, Deed::Recharge, 60); });
    ask(vipqiandao::getReward());
    goTo(home, friday, 12);
    // Back home it is still that Friday, whose gift he has had.
    EXPECT_EQ(refusal(vipqiandao::getReward()), 2800002);
}

TEST_F(TravelTest, WhereMidnightComesTwiceADayEndsWithTheFirst)
{
    // By this rule summer time ends on the first Sunday of November at one o'clock, when clocks go
    // back to midnight, so that Sunday begins twice.
    travel("CST5CDT,M3.2.0/0,M11.1.0/1");
    constexpr int s_sunday = 21'129;  // The 7th of November 2027.
    // Eight in the evening of the Saturday before, given in minutes of the day.
    Clock::hold(Clock::Moment::clock::from_time_t(Date::moment(s_sunday - 1, 20 * 60)));
    server->change(player, [](Role& role) {  // Earns a chest for this day.
        role.get<Profile>().level = 12;
        count(role, Deed::Login);
        count(role, Deed::CampaignFight, 20);
    });
    Clock::pass(48h);
    const auto owed = ask(rewardCenter::getInfo()).records;
    ASSERT_FALSE(owed.empty());
    // The chest is owed from the last minute before the first midnight. An end at the second one
    // would bear Sunday's date.
    EXPECT_EQ(owed.back().time, "2027年11月06日 23:59");
}

TEST_F(TravelTest, EventsEndByTheClockOnTheWallWhenSummerTimeDoes)
{
    // Here clocks go back from three to two on the last Sunday of October, so that day has 25
    // hours.
    travel("CET-1CEST,M3.5.0,M10.5.0/3");
    const int sunday = Date::day(1'824'984'000);  // The 31st of October 2027.
    const std::time_t end = Date::moment(sunday + 1);
    EXPECT_EQ(end - Date::moment(sunday), 25 * 60 * 60);
    // Called for the clock alone, which now stands half an hour before the end.
    take(end - 30 * 60);
    server->change(player, [end](Role& role) {
        const auto run = Schedule::now(role.world, "limitedHero");  // From Friday until Sunday's midnight.
        ASSERT_TRUE(run);
        EXPECT_EQ(run->left, 30 * 60);
        // From Friday's first minute to Sunday's midnight it is 24 + 24 + 25 = 73 hours, and half
        // an hour of them is left.
        EXPECT_EQ(run->gone, 72 * 60 * 60 + 30 * 60);
        // Asked for a single moment, runs() must give the long event as one run and not a piece
        // for each day.
        const auto runs = Schedule::runs(role.world, "limitedHero", Clock::now(), Clock::now());
        ASSERT_EQ(runs.size(), 1u);
        EXPECT_EQ(Clock::Moment::clock::to_time_t(runs[0].until), end);
    });
}
