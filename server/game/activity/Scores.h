// Points that players and the others gather while an event runs, and who has most. Whoever rewards them at
// its end takes them all, so that each run is rewarded once and the next begins anew:
//
//     score(role, "luckyPool", 10);
//
//     const Ending evening("luckyPool", [](World& world) {
//         const auto best = takeScores(world, "luckyPool");
#pragma once

#include "server/game/Habits.h"

struct Score {
    int64_t role = 0;
    int points = 0;
};

void score(Role&, std::string_view event, int points);
Score scoreOf(Role&, std::string_view event);
int rankOf(Role&, std::string_view event);  // 0: he has no points.
std::vector<Score> scores(World&, std::string_view event);  // The best first.
std::vector<Score> takeScores(World&, std::string_view event);

// The others come into the world when somebody first looks for them, perhaps while an event runs. What they
// would have done in it until then is made up for.
void joinLate(World&, std::string_view event, Habit::Act, int times);
