#include "server/game/Schedule.h"

#include "rules/Rules.h"
#include "server/game/Days.h"

#include <ctime>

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

int seconds(int time)
{
    return (time / 100 * 60 + time % 100) * 60;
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

constexpr int s_day = 24 * 60 * 60;

bool beginsOn(const Hours& hours, int weekday)
{
    return hours.days.empty() || std::ranges::count(hours.days, weekday);
}

std::optional<Schedule::Run> within(const Hours& hours)
{
    const int from = seconds(hours.from), until = seconds(hours.until);
    for (int ago = 0; ago * s_day < until; ago++) {  // It may have begun some days ago.
        const int now = Days::second() + ago * s_day;
        if (beginsOn(hours, (Days::weekday() + 6 - ago % 7) % 7 + 1) && now >= from && now < until)
            return Schedule::Run{now - from, until - now, (Days::today() - ago) * int64_t(s_day) + from};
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
    const std::time_t first = Clock::Moment::clock::to_time_t(from);
    std::tm day{};
    localtime_r(&first, &day);
    const auto moment = [&day](int second) {
        std::tm time = day;
        time.tm_hour = time.tm_min = 0;
        time.tm_sec = second;
        time.tm_isdst = -1;
        return Clock::Moment::clock::from_time_t(std::mktime(&time));
    };
    int longest = 0;
    for (const Hours& hours : all)
        longest = std::max(longest, seconds(hours.until));
    // Yesterday's may end at midnight.
    for (day.tm_mday -= longest / s_day + 1; moment(0) <= until; day.tm_mday++) {
        std::tm noon = day;
        noon.tm_hour = 12;
        noon.tm_isdst = -1;
        std::mktime(&noon);
        const int weekday = noon.tm_wday == 0 ? 7 : noon.tm_wday;
        for (const Hours& hours : all) {
            const Span run{moment(seconds(hours.from)), moment(seconds(hours.until))};
            if (beginsOn(hours, weekday) && run.until >= from && run.from <= until)
                runs.push_back(run);
        }
    }
    return runs;
}
