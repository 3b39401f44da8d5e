/*
 * Rewards a player for the days of a month on which he has been here. Logins, looks at the page
 * and claims go through monthOf, which begins a new month when needed and counts the day. Claims
 * are checked against that count and the list of gifts taken, and takeRest gathers what is
 * unclaimed when the month ends.
 */
#include "network/messages/activity/calendar.h"
#include "data/data_yueqian_yueqian.h"
#include "engine/Date.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

#include <algorithm>

namespace {

struct EachMonth {  // Counted from the year 0.
    static int64_t of(int day)
    {
        // Months follow each other without a gap at New Year: December 1999 is 23999 and January
        // 2000 is 24000.
        const std::tm local = Date::local(Date::moment(day));
        return (local.tm_year + 1900) * 12 + local.tm_mon;
    }
    static int64_t now() { return of(Days::today()); }
    static int64_t begin(int64_t month)
    {
        // The way back: 24002 gives the year 2000 and a remainder of 2, raised by one to 3 for
        // March.
        const std::chrono::year_month_day first{std::chrono::year(int(month / 12)),
            std::chrono::month(unsigned(month % 12 + 1)), std::chrono::day(1)};
        return std::chrono::sys_days(first).time_since_epoch().count() * Days::length;
    }
};

struct SignedMonth {
    static constexpr auto part = "signedMonth";
    Counted<EachMonth> month;
    int days = 0;  // On which he has been here,
    CountedDay last;  // and the latest.
    std::vector<int> taken;
    void fields(auto& field)
    {
        field("month", month);
        field("days", days);
        field("last", last);
        field("taken", taken);
    }
    int ofYear() const { return int(month.number % 12) + 1; }
};

using Gift = data_yueqian_yueqian;

std::vector<RewardTriple> thingsOf(Role& role, const Gift& gift)
{
    // A gift with vip 0 is never doubled; one with 3 comes as two equal entries from VIP 3 on.
    const bool twice = gift.vip > 0 && role.get<Profile>().vip >= gift.vip;
    return std::vector<RewardTriple>(twice ? 2 : 1, {ITEM_TYPE(gift.type), gift.itemid, gift.num});
}

std::vector<RewardTriple> takeRest(Role& role)  // Of a month that is over tomorrow.
{
    auto& month = role.get<SignedMonth>();
    std::vector<RewardTriple> rest;
    // Asks about tomorrow, so the rest is due on the month's last day already, and still after the
    // month has changed.
    if (month.month.isNow(EachMonth::of(Days::today() + 1)))
        return rest;
    for (const Gift& gift : table<Gift>())
        if (gift.month == month.ofYear() && gift.time <= month.days
            && !std::ranges::count(month.taken, gift.time)) {
            std::ranges::copy(thingsOf(role, gift), std::back_inserter(rest));
            // Marked as it's gathered, so a second call or a later claim can't bring it again.
            month.taken.push_back(gift.time);
        }
    return rest;
}

const EventPage page(
    nbActivityShowType::Yueqian, "monthlySignIn", {"上个月签到的奖励还没有领：", takeRest, true});

SignedMonth& monthOf(Role& role)
{
    auto& month = role.get<SignedMonth>();
    if (!month.month.isNow()) {
        // Has to come before the reset, which wipes the days and the taken gifts that takeRest
        // needs. The reset clears the latest day too, so today becomes day 1.
        page.settle(role);
        month = {.month = EachMonth::now()};
    }
    if (month.last.renew())
        month.days++;
    return month;
}

yueqian::monthSignStatus::Reply look(Role& role, const yueqian::monthSignStatus&)
{
    const SignedMonth& month = monthOf(role);
    return {{.month = month.ofYear(),
        .hasGet = month.taken,
        .dayCnt = month.days,
        .vip = role.get<Profile>().vip}};
}

yueqian::getReward::Reply take(Role& role, const yueqian::getReward& message)
{
    page.run(role);
    SignedMonth& month = monthOf(role);
    // A page left open from last month would otherwise take this month's gift for the same day.
    if (message.month != month.ofYear())
        refuseOld();
    const auto& gifts = table<Gift>();
    const auto gift = std::ranges::find_if(
        gifts, [&](const Gift& one) { return one.month == message.month && one.time == message.day; });
    // With 9 days counted, the gift for 10 is refused.
    if (gift == gifts.end() || gift->time > month.days)
        refuse(Error::BadMessage);
    if (std::ranges::count(month.taken, message.day))
        refuseOld();
    giveAll(role, thingsOf(role, *gift));
    month.taken.push_back(message.day);
    return {};
}

const Handler looking(look);
const Handler taking(take);
// Counts the day at login, even if he never opens the page.
const Adds<Deed> counted([](Role& role, Deed& deed) {
    if (deed == Deed::Login)
        monthOf(role);
});

}
