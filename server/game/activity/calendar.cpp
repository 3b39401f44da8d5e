#include "network/messages/activity/calendar.h"
#include "data/data_yueqian_yueqian.h"
#include "engine/Clock.h"
#include "engine/Date.h"
#include "server/Handler.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

#include <algorithm>

namespace {

struct SignedMonth {
    static constexpr auto part = "signedMonth";
    int month = 0;  // Counted from the year 0.
    int days = 0, last = 0;  // On which he has been here, and the latest.
    std::vector<int> taken;
    void fields(auto& field)
    {
        field("month", month);
        field("days", days);
        field("last", last);
        field("taken", taken);
    }
    int ofYear() const { return month % 12 + 1; }
};

const EventPage page(nbActivityShowType::Yueqian, "monthlySignIn");

int monthNow()
{
    const std::tm local = Date::local(Clock::seconds());
    return (local.tm_year + 1900) * 12 + local.tm_mon;
}

SignedMonth& monthOf(Role& role)
{
    auto& month = role.get<SignedMonth>();
    if (month.month != monthNow())
        month = {.month = monthNow()};
    if (std::exchange(month.last, Days::today()) != Days::today())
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
    if (message.month != month.ofYear())
        refuseOld();
    const auto& days = table<data_yueqian_yueqian>();
    const auto day = std::ranges::find_if(
        days, [&](const auto& row) { return row.month == message.month && row.time == message.day; });
    if (day == days.end() || day->time > month.days)
        refuse(Error::BadMessage);
    if (std::ranges::count(month.taken, message.day))
        refuseOld();
    const bool twice = day->vip > 0 && role.get<Profile>().vip >= day->vip;
    giveAll(role, std::vector<RewardTriple>(twice ? 2 : 1, {ITEM_TYPE(day->type), day->itemid, day->num}));
    month.taken.push_back(message.day);
    return {};
}

const Handler looking(look);
const Handler taking(take);
const Adds<Deed> counted([](Role& role, Deed& deed) {
    if (deed == Deed::Login)
        monthOf(role);
});

}
