// The server's side of a page of the hall of events, beside its actions. The page is open while its event
// runs, by the hours in rules.json; what is always there has an event too, so that operators can close it:
//
//     const EventPage page(nbActivityShowType::KeZhan, "inn", Owes::Nothing);
//
//     Reply rest(Role& role, const sleep&)
//     {
//         page.run(role);  // Refuses when it's closed.
//
// What ends, owes: gifts that a player has reached and not taken by then wait in the reward centre. So a page
// that has such gifts says which are left, and takes them from him thereby:
//
//     const EventPage page(
//         nbActivityShowType::LeijiLogin, "logins", {"累计登录结束了，这些奖励还没有领：", takeRest});
#pragma once

#include "constant/Activities.h"
#include "network/messages/Reward.h"
#include "server/game/Daily.h"
#include "server/game/Habits.h"
#include "server/game/Schedule.h"

constexpr int eventIsOver = 2800005;  // Of data_error_error.

enum class Owes { Nothing, ByItsEnding };  // An Ending pays ranks, and whatever else is left.

class EventPage {
public:
    struct Rest {
        std::string_view says;  // In the reward centre.
        Evening::Left left;  // In the last second of a run of the event, or when it has been stopped.
        bool outlivesIt = false;  // Asked for every evening, also while operators show no such page.
    };
    EventPage(nbActivityShowType, std::string event, Owes);
    EventPage(nbActivityShowType, std::string event, Rest);
    static const std::string& eventOf(nbActivityShowType);

    Schedule::Run run(const Role&) const;
    Schedule::Span time(const Role&) const;  // From the run's beginning to its end.
    bool isOpen(const Role&) const;
    void settle(Role&) const;  // Owes the rest at once, before what he has of another run takes its place.

private:
    const std::string m_event;
    const Owes m_owes;
    const Rest m_rest;
};

// Pages tell the days of an event; it ends when the last of them has gone.
Clock::Moment lastSecond(const Schedule::Span&);
int64_t milliseconds(Clock::Moment);  // Since 1970, as replies have it.
std::string dateOf(Clock::Moment);  // 2026年05月01日, for those that have it as text.

// For what the player's page shows, but is over, as after a midnight. He is told so, and his page asks anew.
[[noreturn]] void refuseOld();

// For actions whose reply has no list of full bags: these refuse in words what doesn't fit.
void checkBags(Role&, const std::vector<RewardTriple>&);
void giveAll(Role&, const std::vector<RewardTriple>&);
void giveToday(Role&, Daily<bool>& taken, const std::vector<RewardTriple>&);  // Once a day.
