/*
 * Works out when events run by laying their weekly hours over numbered days. The reckoning is done
 * in wall time, and momentOf() turns it into real moments only at the end, so a day of 23 or 25
 * hours still ends at its midnight. The operators' word goes over the calendar: a stopped event
 * has no runs, an opened one gets its pauses filled. now() asks runs() about a single moment and
 * picks the run that holds it.
 */
#include "server/game/Schedule.h"

#include "engine/Date.h"
#include "rules/Rules.h"
#include "server/game/Days.h"

#include <set>

namespace {

struct Hours {
    std::vector<int> days;  // Of the week, 1 for Monday; none: every day.
    int from = 0, until = 2400;  // 1230 is half past twelve, 7200 the midnight after three days.
    void fields(auto& field)
    {
        field("days", days, std::vector<int>());
        field("from", from, 0);
        field("until", until, 2400);
    }
};

struct Events {
    static constexpr auto section = "events";
    std::map<std::string, std::vector<Hours>> hours;
    void fields(auto& field) { field("hours", hours); }
};

// The last two digits are minutes, the rest hours: 1230 gives 12 * 60 + 30 = 750, and 7200 gives
// 4320, three whole days.
int minutes(int time)
{
    return time / 100 * 60 + time % 100;
}

// An event without hours gives an empty list, and so no runs rather than an error.
std::vector<Hours> hoursOf(std::string_view event)
{
    const auto& all = rules<Events>().hours;
    const auto known = all.find(std::string(event));
    return known == all.end() ? std::vector<Hours>() : known->second;
}

// The operators' word comes before the calendar.
enum class Told { Nothing, Open, Stopped };
// A name that the settings don't have leaves the calendar as it is; zero stops the event and
// anything else opens it.
Told toldOf(const World& world, std::string_view event)
{
    const auto told = world.settings.open.find(std::string(event));
    return told == world.settings.open.end() ? Told::Nothing : told->second ? Told::Open : Told::Stopped;
}

constexpr int s_day = 24 * 60;  // In minutes.

// As clocks on the wall show it: minutes since 1970 began there.
struct WallTime {
    int64_t from, until;
};

bool beginsOn(const Hours& hours, int day)
{
    // Day 4, the first Monday, gives (4 + 3) % 7 + 1 = 1.
    const int weekday = (day + 3) % 7 + 1;  // Day 0 was a Thursday.
    return hours.days.empty() || std::ranges::count(hours.days, weekday);
}

// Also those that began earlier and end on the first day.
std::vector<WallTime> calendar(std::string_view event, int firstDay, int lastDay)
{
    std::vector<WallTime> runs;
    // Starts as many days early as a run can reach over: an end of 12000 is 7200 minutes, five
    // days, so Monday's run is still found when the first day is the Saturday at whose start it
    // ends.
    for (const Hours& hours : hoursOf(event))
        for (int day = firstDay - minutes(hours.until) / s_day; day <= lastDay; day++)
            if (beginsOn(hours, day))
                runs.push_back({int64_t(day) * s_day + minutes(hours.from),
                    int64_t(day) * s_day + minutes(hours.until)});
    // Each row of hours adds its own days in turn, so the runs come out mixed, while
    // withoutPause() must meet them by their start.
    std::ranges::sort(runs, {}, &WallTime::from);
    return runs;
}

// Operators open an event for each day anew, and leave alone what the calendar has anyway.
std::vector<WallTime> withoutPause(const std::vector<WallTime>& calendar, int firstDay, int lastDay)
{
    std::vector<WallTime> runs;
    // How far the time is covered so far.
    int64_t end = int64_t(firstDay) * s_day;
    const auto goOnUntil = [&](int64_t next) {
        while (end < next) {
            // From a midnight this is the next one, so no piece is empty and the loop moves on.
            // Filling from 1320 to 3000 gives 1320 to 1440, 1440 to 2880 and 2880 to 3000.
            const int64_t midnight = (end / s_day + 1) * s_day;
            runs.push_back({end, std::min(next, midnight)});
            end = runs.back().until;
        }
    };
    for (const WallTime& run : calendar) {
        goOnUntil(run.from);
        runs.push_back(run);
        // A short run within a longer one must not pull the end back, or the rest of the longer
        // one would be filled again.
        end = std::max(end, run.until);
    }
    goOnUntil(int64_t(lastDay + 1) * s_day);
    return runs;
}

std::vector<WallTime> runsOn(const World& world, std::string_view event, int firstDay, int lastDay)
{
    const Told told = toldOf(world, event);
    if (told == Told::Stopped)
        return {};
    const auto runs = calendar(event, firstDay, lastDay);
    return told == Told::Open ? withoutPause(runs, firstDay, lastDay) : runs;
}

Clock::Moment momentOf(int64_t wallTime)
{
    // An end at 2400 becomes minute 0 of the day after, so Date::moment() gets a minute within its
    // day.
    return Clock::Moment::clock::from_time_t(Date::moment(int(wallTime / s_day), int(wallTime % s_day)));
}

}

std::optional<Schedule::Run> Schedule::now(const World& world, std::string_view event)
{
    using std::chrono::seconds;
    // In whole seconds, so that gone and left add up to the length of the run.
    const auto now = std::chrono::floor<seconds>(Clock::now());
    // runs() counts both ends, but here the end is outside: where one run follows another at
    // midnight, the new one is found.
    for (const Span& run : runs(world, event, now, now))
        if (now >= run.from && now < run.until)
            return Run{int(std::chrono::floor<seconds>(now - run.from).count()),
                int(std::chrono::floor<seconds>(run.until - now).count()), run.began};
    return {};
}

bool Schedule::knows(std::string_view event)
{
    // These have days of their own.
    static const std::set<std::string_view> others{
        "war", "openingCarnival", "mergeCarnival", "springCarnival"};
    return others.contains(event) || rules<Events>().hours.contains(std::string(event));
}

std::string Schedule::hours(const World& world, std::string_view event)
{
    const auto written = [](int time) {
        // 1230 is written as 12点30分, 1000 as 10点.
        return std::to_string(time / 100) + "点" + (time % 100 ? std::to_string(time % 100) + "分" : "");
    };
    // Stays empty for a stopped event and for one without hours. What operators have opened still
    // shows the hours of the calendar.
    std::string text;
    if (toldOf(world, event) == Told::Stopped)
        return text;
    for (const Hours& hours : hoursOf(event))
        text += (text.empty() ? "" : "、") + written(hours.from) + "到" + written(hours.until);
    return text;
}

std::vector<Schedule::Span> Schedule::runs(
    const World& world, std::string_view event, Clock::Moment from, Clock::Moment until)
{
    const auto dayOf = [](Clock::Moment moment) { return Days::of(Clock::Moment::clock::to_time_t(moment)); };
    std::vector<Span> runs;
    // Yesterday's may end at midnight.
    for (const WallTime& time : runsOn(world, event, dayOf(from) - 1, dayOf(until))) {
        // The start in seconds comes from wall time and not from the moment, so a change of the
        // machine's zone doesn't alter it.
        const Span run{momentOf(time.from), momentOf(time.until), time.from * 60};
        if (run.until >= from && run.from <= until)
            runs.push_back(run);
    }
    return runs;
}
