/*
 * Brings a world up to the present by doing, in order of time, what fell due since it was last
 * caught up: ends of events, deadlines and the turns of habits. Habit, Ending, Deadline and
 * Evening objects register their work by name; since() makes a list of Due from the first three,
 * and catchUp() works it off with the clock set to each time. CaughtUp holds how far the world has
 * come and which runs were on. Apart from that, mayAttack() and attackedToday() count attacks
 * within a day.
 */
#include "server/game/Habits.h"

#include "engine/Clock.h"
#include "engine/Date.h"
#include "engine/Unique.h"
#include "server/game/Daily.h"
#include "server/game/Others.h"
#include "server/game/Owed.h"
#include "server/game/People.h"
#include "server/game/Schedule.h"

#include <algorithm>

namespace {

using Moment = Clock::Moment;
using namespace std::chrono_literals;

constexpr int s_attacksADay = 3;

struct Doing {
    Habit::Often often;
    Habit::Act act;
};
// By name, so that one world goes on alike however the program was built.
std::map<std::string, Doing, std::less<>>& habits()
{
    // Made at first use, since the objects that register are themselves set up before the program
    // runs, in no fixed order between files.
    static std::map<std::string, Doing, std::less<>> habits;
    return habits;
}
struct Finish {
    Ending::Work work;
    Ending::How how;
};
std::map<std::string, Finish, std::less<>>& endings()
{
    static std::map<std::string, Finish, std::less<>> endings;
    return endings;
}

struct Dated {
    Deadline::Times times;
    Deadline::Work work;
};
std::map<std::string, Dated, std::less<>>& deadlines()
{
    static std::map<std::string, Dated, std::less<>> deadlines;
    return deadlines;
}

int64_t wallClock(Moment moment)
{
    // While this object lives the clock stands at that moment, so Days::clock() answers for then
    // and not for now.
    const Clock::At then(moment);
    return Days::clock();
}

Moment momentOf(int64_t seconds)
{
    return Moment::clock::from_time_t(seconds);
}

struct CaughtUp {
    static constexpr auto part = "caughtUp";
    struct Run {
        int64_t began = 0;  // As a Schedule::Run has it.
        int64_t until = 0;  // In seconds since 1970.
        bool operator==(const Run&) const = default;
        void fields(auto& field)
        {
            field("began", began);
            field("until", until);
        }
    };
    // Both fields tell the same moment and are set together in note(). If they disagree later, the
    // local clock has been changed in between.
    int64_t until = 0;  // In microseconds since 1970.
    int64_t onTheWall = 0;  // The same in seconds, as local clocks counted it; 0: nobody has noted it.
    std::map<std::string, CountedRun> ended;  // The last run of each event that is paid once.
    std::map<std::string, Run> running;  // What was on when somebody last came.
    void fields(auto& field)
    {
        field("until", until);
        field("onTheWall", onTheWall);
        field("ended", ended);
        field("running", running);
    }

    Moment moment() const { return Moment{std::chrono::microseconds(until)}; }
    void note(Moment now)
    {
        until = std::chrono::duration_cast<std::chrono::microseconds>(now.time_since_epoch()).count();
        onTheWall = wallClock(now);
    }
};

struct Attacked {
    static constexpr auto part = "attacked";
    Daily<std::map<std::string, int>> today;  // By feature.
    void fields(auto& field) { field("today", today); }
};

struct Due {
    Moment time;
    std::function<void(World&)> work;
};

// More than seven days unseen. Somebody who isn't in the list counts as present.
bool isLongGone(const Role& role)
{
    constexpr int64_t s_week = 7 * Days::length;
    const std::vector<Person> all = people(role.world);
    const auto person = std::ranges::find(all, role.id, &Person::id);
    return person != all.end() && Clock::seconds() - person->lastSeen() > s_week;
}

double scattered(uint64_t number)  // From 0 up to 1, always the same for the same number.
{
    number = (number + 0x9e3779b97f4a7c15) * 0xbf58476d1ce4e5b9;
    number = (number ^ (number >> 27)) * 0x94d049bb133111eb;
    // The shift leaves 53 bits, as many as a double holds exactly, so the result stays below 1.
    return double(number >> 11) / double(1ull << 53);
}

// Written out here because std::hash may differ between libraries, and the order of turns must
// not.
uint64_t numberOf(std::string_view name)
{
    uint64_t number = 14695981039346656037u;
    // Whether a plain char is signed depends on the platform; the cast makes letters beyond ASCII
    // count alike everywhere.
    for (const char letter : name)
        number = (number ^ uint8_t(letter)) * 1099511628211u;
    return number;
}

// Everybody's turn comes once in each round, in another order for each habit.
void addTurns(std::vector<Due>& due, std::string_view name, const Doing& doing,
    const std::vector<int64_t>& ids, const Schedule::Span& span)
{
    constexpr uint64_t s_stride = 7919;
    // The time between two turns: with a round of an hour and 60 ids, one turn a minute.
    const auto step = std::chrono::duration<double, std::micro>(doing.often.every) / double(ids.size());
    // Turns are numbered from the clock's epoch, not from the start of the span, so the same turn
    // has the same number and time however often the world is caught up.
    const auto turnAt = [&](Moment time) {
        return uint64_t(std::chrono::duration<double, std::micro>(time.time_since_epoch()) / step);
    };
    const uint64_t seed = numberOf(name);
    for (uint64_t turn = turnAt(span.from); turn <= turnAt(span.until); turn++) {
        const Moment time(
            std::chrono::duration_cast<Moment::duration>(step * (double(turn) + scattered(seed + turn))));
        // The start is left out and the end belongs to the span, so a turn on the border of two
        // spans happens once.
        if (time <= span.from || time > span.until)
            continue;
        // With 60 ids each turn moves on by 7919 % 60 = 59 places. As 7919 is a prime, a round
        // misses nobody unless the number of ids is a multiple of it.
        const int64_t id = ids[(turn * s_stride + seed) % ids.size()];
        // Keeps the id and looks the role up when the turn comes.
        due.push_back({time, [id, act = doing.act](World& world) { act(*world.find(id)); }});
    }
}

struct Remaining {
    std::string_view says;
    Evening::Left left;
};
std::map<std::string, Remaining, std::less<>>& evenings()
{
    static std::map<std::string, Remaining, std::less<>> evenings;
    return evenings;
}

// Days and events go by the clock on the wall. On a machine that has travelled it was put forward or back by
// some hours: what it skips is still caught up with, and what it shows twice happens once.
Moment livedUntil(const CaughtUp& caughtUp)
{
    const int64_t wall = caughtUp.onTheWall;
    if (wall == 0 || wall == wallClock(caughtUp.moment()))
        return caughtUp.moment();
    // Finds the moment at which the local clock shows the noted time. 90061 is day 1, 3661 / 60 =
    // 61 minutes after midnight, and 90061 % 60 = 1 second.
    return momentOf(Date::moment(int(wall / Days::length), int(wall % Days::length / 60)) + wall % 60);
}

std::vector<int64_t> endsOfDays(World& world)
{
    const int64_t lived = Moment::clock::to_time_t(livedUntil(world.get<const CaughtUp>()));
    std::vector<int64_t> ends;
    // The second added here matters when the world has lived up to 23:59:59: that day is done, and
    // the next is the first to end. Today's end is listed too, but since() drops it until it has
    // come.
    for (int day = Days::of(lived + 1); day <= Days::today(); day++)
        ends.push_back(Date::moment(day + 1) - 1);
    return ends;
}

// Runs in the last second of the day, so daily counts still hold that day's values when each
// Evening works out what is left for a player.
const Deadline endOfDay("evening", endsOfDays, [](World& world) {
    for (const Person& person : people(world))
        if (!person.madeUp)
            for (const auto& [name, remaining] : evenings()) {
                Role& role = *world.find(person.id);
                owe(role, Owed::Event, remaining.left(role), {std::string(remaining.says)});
            }
});

void addEnds(std::vector<Due>& due, World& world, const std::string& event, Moment before, Moment now)
{
    auto& caughtUp = world.get<CaughtUp>();
    const auto& [work, how] = endings().at(event);
    // One second early the run is still on, for work that must see it so.
    const auto early = how.inLastSecond ? 1s : 0s;
    const auto add = [&](Moment time, int64_t run) {
        // renew() also notes the run as ended, so one that is paid once isn't paid again. Endings
        // without that rule leave no entry.
        if (!how.onceARun || caughtUp.ended[event].renew(run))
            due.push_back({time, work});
    };
    std::optional<CaughtUp::Run> ran, runs;
    if (const auto noted = caughtUp.running.find(event); noted != caughtUp.running.end())
        ran = noted->second;
    for (const auto& run : Schedule::runs(world, event, before, now)) {
        if (const Moment end = run.until - early; end > before && end <= now)
            add(end, run.began);
        // Still on: remembered, so that its end can be made up for if it vanishes from the
        // schedule.
        if (run.until > now)
            runs = {run.began, Moment::clock::to_time_t(run.until)};
        // The schedule still knows the run that was noted, so it needs no end made up.
        if (ran && ran->began == run.began)
            ran.reset();
    }
    // One that isn't there any more has been stopped since somebody last came. What is each day's own was
    // still there until midnight.
    if (ran) {
        const Moment midnight = momentOf(Date::moment(Days::of(Moment::clock::to_time_t(before)) + 1));
        // The earliest of three: now, its planned end and the last second of the day of the last
        // visit. If that was on day 10 and the run was to last until day 12, it ends on day 10 at
        // 23:59:59.
        add(std::min({now, momentOf(ran->until) - early, midnight - 1s}), ran->began);
    }
    caughtUp.running.erase(event);
    if (runs)
        caughtUp.running.emplace(event, *runs);
}

std::vector<Due> since(World& world, Moment before, Moment now)
{
    std::vector<Due> due;
    for (const auto& [event, finish] : endings())
        addEnds(due, world, event, before, now);
    const Moment lived = world.get<const CaughtUp>().moment();  // What others have done by then is done.
    for (const auto& [name, deadline] : deadlines())
        for (const int64_t time : deadline.times(world))
            if (const Moment end = momentOf(time); end > std::min(before, lived) && end <= now)
                due.push_back({end, deadline.work});
    // addTurns() divides by the number of ids, so there must be one.
    if (const auto& ids = others(world); !ids.empty())
        for (const auto& [name, doing] : habits()) {
            // Begins at the latest of the three: no turn is played twice after a change of the
            // local clock, and after a long standstill only the last stretch, as long as the
            // habit's trace, is played.
            const Schedule::Span lately{std::max({before, lived, now - doing.often.trace}), now};
            if (doing.often.during.empty())
                addTurns(due, name, doing, ids, lately);
            else
                for (const auto& run : Schedule::runs(world, doing.often.during, lately.from, now))
                    addTurns(
                        due, name, doing, ids, {std::max(run.from, lately.from), std::min(run.until, now)});
        }
    // What falls on the same moment keeps its order: endings, then deadlines, then habits, each by
    // name.
    std::ranges::stable_sort(due, {}, &Due::time);
    return due;
}

}

Habit::Habit(std::string_view name, Often often, Act act)
{
    addUnique(habits(), name, {often, act}, "habits called");
}

Ending::Ending(std::string_view event, Work work, How how)
{
    addUnique(endings(), event, {std::move(work), how}, "endings of");
}

Ending::Ending(std::string_view event, Work work)
    : Ending(event, std::move(work), How())
{
}

Deadline::Deadline(std::string_view name, Times times, Work work)
{
    addUnique(deadlines(), name, {times, work}, "deadlines called");
}

Evening::Evening(std::string_view name, std::string_view says, Left left)
{
    addUnique(evenings(), name, {says, std::move(left)}, "evenings called");
}

bool mayAttack(Role& victim, std::string_view feature)
{
    int& times = (*victim.get<Attacked>().today)[std::string(feature)];
    // The last term counts the attack, and only if it is allowed: a player's fourth in one feature
    // is refused and leaves the count at 3. Made-up ones have no limit but are counted too.
    return (victim.isMadeUp() || (times < s_attacksADay && !isLongGone(victim))) && ++times;
}

int attackedToday(Role& victim)
{
    int all = 0;
    for (const auto& [feature, times] : *victim.get<Attacked>().today)
        all += times;
    return all;
}

// Says whether the world has changed by it: something was due, or other runs are on than before.
bool catchUp(World& world)
{
    const Moment now = Clock::now();
    auto& caughtUp = world.get<CaughtUp>();
    const Moment before = livedUntil(caughtUp);
    const bool stoodAhead = before > now + std::chrono::seconds(mostPutBack);
    // A new world, or one noted further ahead than the clock may be put back, starts from now with
    // nothing to make up for.
    if (caughtUp.until == 0 || stoodAhead) {
        caughtUp.note(now);
        caughtUp.running.clear();
        // The span is empty, so nothing falls due; the call is for addEnds(), which fills the
        // emptied list of runs.
        since(world, now, now);  // Notes what runs.
        return true;
    }
    if (before > now)
        return false;  // The clock was put back, and these hours have been lived through.
    // A copy, because since() rewrites the list.
    const auto ran = caughtUp.running;
    const std::vector<Due> due = since(world, before, now);
    for (const Due& next : due) {
        // Work sees the day and hour at which it was due, so what is counted by the day falls on
        // the right one.
        const Clock::At then(next.time);
        world.attempt([&] { next.work(world); });
    }
    // With nothing due the old moment stays, and the next call looks at the whole span again, so
    // nothing is lost.
    if (!due.empty())
        caughtUp.note(now);
    return !due.empty() || caughtUp.running != ran;
}
