/*
 * Gives stamina for a rest at the inn, which is open from 12 to 14 and from 18 to 20 o'clock, once
 * in each opening. The last rest taken is kept with the role; ask() and rest() both judge by
 * isOffered(), so what is shown and what is granted agree.
 */
#include "engine/Clock.h"
#include "network/messages/activity/inn.h"
#include "server/Handler.h"
#include "server/game/Days.h"
#include "server/game/News.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Times.h"
#include "server/game/activity/Hall.h"

namespace {

const EventPage page(nbActivityShowType::KeZhan, "inn", Owes::Nothing);

enum class Inn { Closed, Noon, Evening };

Inn inn()
{
    const int hour = Days::hour();
    return hour == 12 || hour == 13 ? Inn::Noon : hour == 18 || hour == 19 ? Inn::Evening : Inn::Closed;
}

struct EachRest {  // Two a day.
    // Day 10 has rest 20 at noon and 21 in the evening; begin(21) leads back to 10 days and 18
    // hours.
    static int64_t of(int day, Inn inn) { return day * 2 + (inn == Inn::Evening); }
    static int64_t begin(int64_t rest)
    {
        constexpr int64_t s_hour = 60 * 60;
        return rest / 2 * Days::length + (rest % 2 ? 18 : 12) * s_hour;
    }
};

struct Rest {
    static constexpr auto part = "rest";
    int day = 0;
    Inn last = Inn::Closed;
    int64_t time = 0;  // In seconds since 1970; 0: he never has.
    void fields(auto& field)
    {
        field("day", day);
        field("last", last);
        field("time", time);
    }

    bool isOffered() const
    {
        const Counted<EachRest> taken(EachRest::of(day, last));
        // Whether the inn is open is asked first, because of() would number a closed inn like
        // noon.
        return inn() != Inn::Closed && !taken.isNow(EachRest::of(Days::today(), inn()));
    }
};

nbHuodong::state::Reply ask(Role& role, const nbHuodong::state&)
{
    return {page.isOpen(role) && role.get<Rest>().isOffered()};
}

nbHuodong::sleep::Reply rest(Role& role, const nbHuodong::sleep&)
{
    page.run(role);
    auto& last = role.get<Rest>();
    if (!last.isOffered())
        refuse(Error::Outdated);
    // Day and opening are noted together, and from then on isOffered() says no until the next
    // opening.
    last.day = Days::today();
    last.last = inn();
    last.time = Clock::seconds();
    role.get<Stamina>().add(nbHuodong::sleep::gain);
    return {role.get<Stamina>().now()};
}

const Handler asking(ask);
const Handler resting(rest);
// Kept in seconds but told in milliseconds; 0 stays 0.
const News news(
    [](Role& role, chat::Unread& news) { news.events.sleepState = role.get<Rest>().time * 1000; });

}
