/*
 * Links the pages of the activity hall to the scheduled events behind them and tells players which
 * are open. Each EventPage enters itself into one shared map when it is built, and the status
 * request walks that map. Afterwards a page answers for its event: run refuses when the event is
 * over, time turns the run into dates, and settle owes a player what he left unclaimed. The
 * functions at the end are helpers for showing times and giving rewards.
 */
#include "network/messages/activity/status.h"
#include "data/Texts.h"
#include "engine/Date.h"
#include "engine/Unique.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Luck.h"
#include "server/game/Owed.h"
#include "server/game/People.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

namespace {

// The map lives inside a function because pages are built as globals in several files, whose order
// of construction is not fixed. The first page to ask creates it.
std::map<nbActivityShowType, std::string>& events()
{
    static std::map<nbActivityShowType, std::string> s_events;
    return s_events;
}

ActivityStatus tell(Role& role, const getActStatus&)
{
    ActivityStatus status;
    for (const auto& [page, event] : events())
        status.pages[page] = Schedule::now(role.world, event).has_value();
    return status;
}

const Handler handler(tell);

}

EventPage::EventPage(nbActivityShowType page, std::string event, Owes owes)
    : m_event(event)
    , m_owes(owes)
{
    addUnique(events(), page, std::move(event), "pages of the hall's number");
}

EventPage::EventPage(nbActivityShowType page, std::string event, Rest rest)
    : m_event(event)
    , m_owes(Owes::ByItsEnding)
    , m_rest(rest)
{
    // Holds its own copy of rest, as it runs long after the constructor has returned.
    const auto settleAll = [rest](World& world) {
        // Made-up people are owed nothing.
        for (const Person& person : people(world))
            if (!person.madeUp) {
                Role& role = *world.find(person.id);
                owe(role, Owed::Event, rest.left(role), {std::string(rest.says)});
            }
    };
    if (rest.outlivesIt)
        Evening(event, rest.says, rest.left);
    else
        Ending(event, settleAll, {.inLastSecond = true});
    addUnique(events(), page, std::move(event), "pages of the hall's number");
}

const std::string& EventPage::eventOf(nbActivityShowType page)
{
    // Throws for a number that no page has registered.
    return events().at(page);
}

// Returns only while the event runs; refuse does not come back. The error depends on whether
// rewards are owed after the end.
Schedule::Run EventPage::run(const Role& role) const
{
    constexpr int isOverAndOwed = 2800006;
    if (const auto run = Schedule::now(role.world, m_event))
        return *run;
    refuse(m_owes == Owes::Nothing ? eventIsOver : isOverAndOwed);
}

// Needs a page built with a Rest, because the callback comes from there. That callback must also
// mark the rewards as taken, or they would be owed again.
void EventPage::settle(Role& role) const
{
    owe(role, Owed::Event, m_rest.left(role), {std::string(m_rest.says)});
}

Schedule::Span EventPage::time(const Role& role) const
{
    // Cut to whole seconds, as gone and left are counted in them. At 12:00:00.7 with 60 gone and
    // 30 left the span is 11:59:00 to 12:00:30.
    const auto now = std::chrono::floor<std::chrono::seconds>(Clock::now());
    const Schedule::Run run = this->run(role);
    return {now - std::chrono::seconds(run.gone), now + std::chrono::seconds(run.left)};
}

bool EventPage::isOpen(const Role& role) const
{
    return Schedule::now(role.world, m_event).has_value();
}

// The end of a span is the first moment after it. An event until midnight thus shows the day
// before as its last.
Clock::Moment lastSecond(const Schedule::Span& time)
{
    return time.until - std::chrono::seconds(1);
}

int64_t milliseconds(Clock::Moment moment)
{
    return std::chrono::duration_cast<std::chrono::milliseconds>(moment.time_since_epoch()).count();
}

std::string dateOf(Clock::Moment moment)
{
    const std::time_t time = Clock::Moment::clock::to_time_t(moment);
    return common::getLanguageString(
        "@EventDay", Date::written(time, "%Y"), Date::written(time, "%m"), Date::written(time, "%d"));
}

void refuseOld()
{
    constexpr int over = 2800002;
    refuse(over);
}

void checkBags(Role& role, const std::vector<RewardTriple>& things)
{
    refuseFull(fullBags(role, things));
}

// All or nothing: the bags are checked for the whole list before anything is given.
void giveAll(Role& role, const std::vector<RewardTriple>& things)
{
    checkBags(role, things);
    give(role, things);
}

void giveToday(Role& role, Daily<bool>& taken, const std::vector<RewardTriple>& things)
{
    constexpr int hasBeenTaken = 1801;
    if (*taken)
        refuse(hasBeenTaken);
    // Marked only after the giving, so a refusal for full bags leaves today's gift open.
    giveAll(role, things);
    *taken = true;
}
