#include "server/game/Schedule.h"

#include "rules/Rules.h"
#include "server/game/Days.h"

namespace {

struct Hours {
    std::vector<int> days;  // Of the week, 1 for Monday; none: every day.
    int from = 0, until = 2400;  // 1230 is half past twelve.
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

std::optional<Schedule::Run> within(const Hours& hours)
{
    const auto seconds = [](int time) { return (time / 100 * 60 + time % 100) * 60; };
    const int now = Days::second(), from = seconds(hours.from), until = seconds(hours.until);
    const bool today = hours.days.empty() || std::ranges::count(hours.days, Days::weekday());
    if (!today || now < from || now >= until)
        return {};
    return Schedule::Run{now - from, until - now, Days::today() * int64_t(24 * 60 * 60) + from};
}

}

std::optional<Schedule::Run> Schedule::now(const World& world, std::string_view event)
{
    const std::string name(event);
    if (const auto told = world.settings.open.find(name); told != world.settings.open.end())
        return told->second ? within({}) : std::nullopt;
    const auto& all = rules<Events>().hours;
    if (const auto known = all.find(name); known != all.end())
        for (const Hours& hours : known->second)
            if (const auto run = within(hours))
                return run;
    return {};
}
