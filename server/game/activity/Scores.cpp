#include "server/game/activity/Scores.h"

#include "server/game/People.h"

#include <algorithm>

namespace {

struct EventScores {
    static constexpr auto part = "eventScores";
    std::map<std::string, std::map<int64_t, int>> points;  // By event and role.
    void fields(auto& field) { field("points", points); }
};

std::map<int64_t, int>& pointsOf(World& world, std::string_view event)
{
    return world.get<EventScores>().points[std::string(event)];
}

}

void score(Role& role, std::string_view event, int points)
{
    pointsOf(role.world, event)[role.id] += points;
}

Score scoreOf(Role& role, std::string_view event)
{
    const auto& all = pointsOf(role.world, event);
    const auto own = all.find(role.id);
    return {role.id, own == all.end() ? 0 : own->second};
}

int rankOf(Role& role, std::string_view event)
{
    const int points = scoreOf(role, event).points;
    if (points == 0)
        return 0;
    const auto all = scores(role.world, event);
    return int(std::ranges::find(all, role.id, &Score::role) - all.begin()) + 1;
}

std::vector<Score> scores(World& world, std::string_view event)
{
    std::vector<Score> all;
    for (const auto& [role, points] : pointsOf(world, event))
        if (points > 0)
            all.push_back({role, points});
    std::ranges::stable_sort(all, std::greater(), &Score::points);
    return all;
}

std::vector<Score> takeScores(World& world, std::string_view event)
{
    auto all = scores(world, event);
    pointsOf(world, event).clear();
    return all;
}

void joinLate(World& world, std::string_view event, Habit::Act act, int times)
{
    const auto all = scores(world, event);
    if (std::ranges::any_of(all, [&world](const Score& one) { return world.find(one.role)->isMadeUp(); }))
        return;
    for (const Person& person : people(world))
        for (int i = 0; person.madeUp && i < times; i++)
            act(*world.find(person.id));
}
