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

int minutes(int time)
{
    return time / 100 * 60 + time % 100;
}

// The operators' word comes before the calendar.
std::vector<Hours> hoursOf(const World& world, std::string_view event)
{
    const std::string name(event);
    if (const auto told = world.settings.open.find(name); told != world.settings.open.end())
        return told->second ? std::vector<Hours>(1) : std::vector<Hours>();
    const auto& all = rules<Events>().hours;
    const auto known = all.find(name);
    return known == all.end() ? std::vector<Hours>() : known->second;
}

constexpr int s_day = 24 * 60;  // In minutes.

int64_t began(int day, int minutes)
{
    return (int64_t(day) * s_day + minutes) * 60;
}

bool beginsOn(const Hours& hours, int day)
{
    const int weekday = (day + 3) % 7 + 1;  // Day 0 was a Thursday.
    return hours.days.empty() || std::ranges::count(hours.days, weekday);
}

std::optional<Schedule::Run> within(const Hours& hours)
{
    const std::time_t now = Clock::seconds();
    const int today = Days::today(), from = minutes(hours.from), until = minutes(hours.until);
    const int tooLongAgo = today - (until + s_day - 1) / s_day;  // It may have begun some days ago.
    for (int day = today; day > tooLongAgo; day--) {
        const std::time_t begin = Date::moment(day, from), end = Date::moment(day, until);
        if (beginsOn(hours, day) && now >= begin && now < end)
            return Schedule::Run{int(now - begin), int(end - now), began(day, from)};
    }
    return {};
}

}

std::optional<Schedule::Run> Schedule::now(const World& world, std::string_view event)
{
    for (const Hours& hours : hoursOf(world, event))
        if (const auto run = within(hours))
            return run;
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
        return std::to_string(time / 100) + "点" + (time % 100 ? std::to_string(time % 100) + "分" : "");
    };
    std::string text;
    for (const Hours& hours : hoursOf(world, event))
        text += (text.empty() ? "" : "、") + written(hours.from) + "到" + written(hours.until);
    return text;
}

std::vector<Schedule::Span> Schedule::runs(
    const World& world, std::string_view event, Clock::Moment from, Clock::Moment until)
{
    std::vector<Span> runs;
    const std::vector<Hours> all = hoursOf(world, event);
    if (all.empty())
        return runs;
    int longest = 0;
    for (const Hours& hours : all)
        longest = std::max(longest, minutes(hours.until));
    const auto moment
        = [](int day, int minutes) { return Clock::Moment::clock::from_time_t(Date::moment(day, minutes)); };
    // Yesterday's may end at midnight.
    for (int day = Days::of(Clock::Moment::clock::to_time_t(from)) - longest / s_day - 1;
         moment(day, 0) <= until; day++)
        for (const Hours& hours : all) {
            const int begin = minutes(hours.from);
            const Span run{moment(day, begin), moment(day, minutes(hours.until)), began(day, begin)};
            if (beginsOn(hours, day) && run.until >= from && run.from <= until)
                runs.push_back(run);
        }
    return runs;
}
