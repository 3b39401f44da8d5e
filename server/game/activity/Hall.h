// The server's side of a page of the hall of events, beside its actions. The page is open while its event
// runs, by the hours in rules.json; what is always there has an event too, so that operators can close it:
//
//     const EventPage page(nbActivityShowType::KeZhan, "inn");
//
//     Reply rest(Role& role, const sleep&)
//     {
//         page.run(role);  // Refuses when it's closed.
#pragma once

#include "constant/Activities.h"
#include "network/messages/Reward.h"
#include "server/game/Daily.h"
#include "server/game/Schedule.h"

constexpr int eventIsOver = 2800005;  // Of data_error_error.

class EventPage {
public:
    enum class Unclaimed { Lost, Waits };  // In the reward centre, when the event has ended.
    EventPage(nbActivityShowType, std::string event, Unclaimed = Unclaimed::Lost);
    static const std::string& eventOf(nbActivityShowType);

    Schedule::Run run(const Role&) const;
    Schedule::Span time(const Role&) const;  // From the run's beginning to its end.
    bool isOpen(const Role&) const;

private:
    const std::string m_event;
    const Unclaimed m_unclaimed;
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
