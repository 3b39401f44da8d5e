/*
 * Lets many Beginners play day by day, each with a seed of his own, and gathers what they report
 * through their callbacks. showBeginners() counts defeats and days for each stage and prints them
 * for each kind. beginnersTeams() makes everybody win instead, so that all stages on the way are
 * reached, and collects the teams. In both, the callbacks must be set before play() starts.
 */
#include "Beginners.h"

#include "Beginner.h"
#include "Journey.h"

#include "data/data_battle_battle.h"

#include <mutex>

namespace {

struct Kind {
    const char* name;
    Beginner::Way way;
    int level;  // Up to which they shall get on without help.
};
constexpr std::array s_kinds{Kind{"those who only follow the lessons", {}, 15},
    Kind{"those who also tap what shines", {.tapsWhatShines = true}, 20}};

// Until each is above the level.
void play(std::vector<std::unique_ptr<Beginner>>& all, int level, const std::function<void(int day)>& ended)
{
    constexpr int s_days = 20;
    const auto isThere = [level](const auto& one) { return one->level() > level; };
    // Stops after twenty days even if somebody is still below. Those already above the level sit
    // out, while the others go on.
    for (int day = 1; day <= s_days && !std::ranges::all_of(all, isThere); day++) {
        playDay(day, int(all.size()), [&](int i, Time) {
            if (auto& one = all[size_t(i)]; !isThere(one))
                one->visit();
        });
        ended(day);
    }
}

std::vector<std::unique_ptr<Beginner>> beginners(int count, const Beginner::Way& way)
{
    playDay(1, 0, {});  // They are new on the first evening.
    std::vector<std::unique_ptr<Beginner>> all;
    for (int seed = 1; seed <= count; seed++)
        all.push_back(std::make_unique<Beginner>(uint32_t(seed), way));
    return all;
}

struct Tries {
    int lost = 0;  // Also while he only grows there.
    int from = 0, to = 0;  // Days, until he wins.
    bool isWon = false;
};

void show(const Kind& kind)
{
    constexpr int s_players = 20;
    auto all = beginners(s_players, kind.way);
    std::vector<std::map<int, Tries>> tries(s_players);  // By stage.
    int today = 1;
    // The index is captured by value, since it changes with each turn of the loop. The rest is
    // captured by reference, so each fight sees the current day.
    for (size_t i = 0; i < s_players; i++)
        all[i]->fought = [&, i](const data_battle_battle& stage, bool isWon) {
            if (all[i]->level() > kind.level)
                return;
            // Only the first fight for a stage sets the day it began; later ones find the entry
            // there.
            auto& one = tries[i].try_emplace(stage.id, Tries{.from = today}).first->second;
            one.lost += !isWon;
            // The last day moves along until the first win and then stays, whatever he fights
            // there later. Lost on day 2 and won on day 4 gives two days.
            if (!one.isWon)
                one.to = today;
            one.isWon |= isWon;
        };
    std::printf("%s, up to level %d\n", kind.name, kind.level);
    play(all, kind.level, [&](int day) {
        std::vector<int> levels;
        for (const auto& one : all)
            levels.push_back(one->level());
        const auto [least, most] = std::ranges::minmax(levels);
        std::printf("  day %d: level %d to %d\n", day, least, most);
        // Runs when a day is over, so the fights that follow are booked under the new one.
        today = day + 1;
    });
    std::map<int, std::vector<int>> lost;
    std::map<int, int> longest;
    for (const auto& own : tries)
        for (const auto& [stage, one] : own) {
            lost[stage].push_back(one.lost);
            longest[stage] = std::max(longest[stage], one.to - one.from);
        }
    std::printf("  stage   defeats: usual, most   days\n");
    for (auto& [stage, times] : lost) {
        // Sorted, the middle is the usual number and the last the most: 0, 0, 1, 3 gives 1 and 3.
        // Stages where nobody lost aren't printed.
        std::ranges::sort(times);
        if (times.back() > 0)
            std::printf("  %d %14d %5d %6d  %s\n", stage, times[times.size() / 2], times.back(),
                longest[stage], table<data_battle_battle>()[stage].name.c_str());
    }
}

}

void showBeginners()
{
    for (const Kind& kind : s_kinds)
        show(kind);
}

std::map<int, std::vector<Fighters>> beginnersTeams()
{
    constexpr int s_players = 30;
    std::map<int, std::vector<Fighters>> teams;
    std::mutex mutex;
    for (const Kind& kind : s_kinds) {
        Beginner::Way way = kind.way;
        // Set on a copy, as the kinds themselves are constant. Without it, those who are stuck
        // would bring no teams for the later stages.
        way.alwaysWins = true;
        auto all = beginners(s_players, way);
        for (const auto& one : all)
            one->begins = [&, one = one.get()](const data_battle_battle& stage) {
                // All players of both kinds write into this one map, hence the lock. In show()
                // each has a map of his own.
                const std::lock_guard lock(mutex);
                if (one->level() <= kind.level)
                    teams[stage.id].push_back(one->team());
            };
        play(all, kind.level, [](int) {});
    }
    return teams;
}
