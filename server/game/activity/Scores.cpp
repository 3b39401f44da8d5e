/*
 * Keeps points by event and role for the whole world and makes rankings from them when asked.
 * Points come in through score; takeScores returns the ranking and empties the event in one step,
 * so a second call finds nothing to reward.
 */
#include "server/game/activity/Scores.h"

#include "server/game/People.h"
#include "server/game/Schedule.h"

#include <algorithm>
#include <span>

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

std::vector<Score> scores(World& world, std::string_view event)
{
    std::vector<Score> all;
    for (const auto& [role, points] : pointsOf(world, event))
        if (points > 0)
            all.push_back({role, points});
    // Equal points keep the map's order, the smaller id first: 3 with 10, 5 with 20 and 9 with 10
    // become 5, 3, 9.
    std::ranges::stable_sort(all, std::greater(), &Score::points);
    return all;
}

}

void score(Role& role, std::string_view event, int points)
{
    pointsOf(role.world, event)[role.id] += points;
}

int pointsOf(Role& role, std::string_view event)
{
    const auto& all = pointsOf(role.world, event);
    const auto own = all.find(role.id);
    return own == all.end() ? 0 : own->second;
}

ScoreTable scoreTable(Role& role, std::string_view event)
{
    constexpr size_t shown = 50;
    const auto all = scores(role.world, event);
    const auto own = std::ranges::find(all, role.id, &Score::role);
    // A role without points isn't found, so its rank is one past the last: 8 behind seven others.
    ScoreTable table{.points = pointsOf(role, event), .rank = int(own - all.begin()) + 1};
    for (const Score& score : std::span(all).first(std::min(shown, all.size())))
        table.best.push_back({role.world.find(score.role)->name(), score.points});
    return table;
}

std::vector<Score> takeScores(World& world, std::string_view event)
{
    auto all = scores(world, event);
    pointsOf(world, event).clear();
    return all;
}

void joinLate(World& world, std::string_view event, std::chrono::seconds every, Habit::Act act)
{
    const auto run = Schedule::now(world, event);
    const auto isMadeUp = [&world](const Score& one) { return world.find(one.role)->isMadeUp(); };
    // Once made-up people have points, doing this again would count their past twice.
    if (!run || std::ranges::any_of(scores(world, event), isMadeUp))
        return;
    // Whole periods only: 5 hours gone at one act every 2 hours make 2 acts for each.
    const int64_t times = std::chrono::seconds(run->gone) / every;
    for (const Person& person : people(world))
        for (int i = 0; person.madeUp && i < times; i++)
            act(*world.find(person.id));
}
