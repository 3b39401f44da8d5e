/*
 * Counts the days on which a player logs in during a run of the event and hands out one set of
 * gifts for each day reached. The login deed and the requests for status or gifts go through
 * daysOf, which first settles a run that is past and then counts today. What is left unclaimed is
 * collected by takeRest, which the event's page calls to owe it to the player.
 */
#include "network/messages/activity/logins.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

#include <algorithm>

namespace {

struct LoginGifts {
    static constexpr auto section = "logins";
    std::vector<std::vector<RewardTriple>> days;
    void fields(auto& field) { field("days", days); }
};

struct LoginDays {  // Of one run of the event.
    static constexpr auto part = "loginDays";
    CountedRun run;
    int days = 0;
    CountedDay last;
    std::vector<int> taken;
    void fields(auto& field)
    {
        field("run", run);
        field("days", days);
        field("last", last);
        field("taken", taken);
    }
};

std::vector<RewardTriple> takeRest(Role& role)
{
    auto& days = role.get<LoginDays>();
    const auto& gifts = rules<LoginGifts>().days;
    std::vector<RewardTriple> rest;
    // Days are numbered from 1, and days beyond the gift table bring nothing: 9 days with 7 sets
    // of gifts stop at 7.
    for (int day = 1; day <= std::min(days.days, int(gifts.size())); day++) {
        if (std::ranges::count(days.taken, day))
            continue;
        std::ranges::copy(gifts[size_t(day) - 1], std::back_inserter(rest));
        // Marked as taken at once, so that settling the same run again finds nothing.
        days.taken.push_back(day);
    }
    return rest;
}

const EventPage page(
    nbActivityShowType::LeijiLogin, "logins", {"累计登录结束了，这些奖励还没有领：", takeRest});

LoginDays& daysOf(Role& role)
{
    // Refuses through page.run when the event is closed.
    auto& days = role.get<LoginDays>();
    const int64_t began = page.run(role).began;
    if (!days.run.isNow(began)) {
        // Must come before the reset, since takeRest reads the days of the old run.
        page.settle(role);
        days = {.run = began};
    }
    if (days.last.renew())
        days.days++;
    return days;
}

leijiLogin::Gifts list(Role&, const leijiLogin::getListData&)
{
    leijiLogin::Gifts gifts;
    for (const auto& things : rules<LoginGifts>().days)
        gifts.days[int(gifts.days.size()) + 1] = things;
    return gifts;
}

leijiLogin::Status look(Role& role, const leijiLogin::getStatusData&)
{
    const LoginDays& days = daysOf(role);
    const Schedule::Span time = page.time(role);
    return {.hasGet = days.taken,
        .days = days.days,
        .activeTime = {dateOf(time.from), dateOf(time.until - std::chrono::seconds(1))}};
}

leijiLogin::Taken take(Role& role, const leijiLogin::getReward& message)
{
    LoginDays& days = daysOf(role);
    const auto& gifts = rules<LoginGifts>().days;
    if (message.day < 1 || message.day > int(gifts.size()))
        refuse(Error::BadMessage);
    if (message.day > days.days || std::ranges::count(days.taken, message.day))
        refuseOld();
    // Refuses when the bags are full, before the day is marked, so the gift can be claimed later.
    giveAll(role, gifts[size_t(message.day) - 1]);
    days.taken.push_back(message.day);
    return {.result = 1, .money = moneyLeft(role)};
}

const Handler listing(list);
const Handler looking(look);
const Handler taking(take);
const Adds<Deed> counted([](Role& role, Deed& deed) {
    // daysOf would refuse a login outside the event, hence the question first.
    if (deed == Deed::Login && page.isOpen(role))
        daysOf(role);
});

}
