// Points that players and the others gather while an event runs, and who has most. Whoever rewards them at
// its end takes them all, so that each run is rewarded once and the next begins anew:
//
//     score(role, "luckyPool", 10);
//
//     const Ending evening("luckyPool", [](World& world) {
//         const auto best = takeScores(world, "luckyPool");
#pragma once

#include "server/game/Habits.h"

void score(Role&, std::string_view event, int points);
int pointsOf(Role&, std::string_view event);

struct ScoreTable {  // As a player sees it.
    struct Ranked {
        std::string name;
        int points = 0;
    };
    int points = 0;
    int rank = 1;  // Without points behind everybody who has some.
    std::vector<Ranked> best;  // The first fifty.
};
ScoreTable scoreTable(Role&, std::string_view event);

struct Score {
    int64_t role = 0;
    int points = 0;
};
std::vector<Score> takeScores(World&, std::string_view event);  // The best first.

// The others come into the world when somebody first looks for them, perhaps while an event runs. What they
// would have done in it until then, every so often, is made up for.
void joinLate(World&, std::string_view event, std::chrono::seconds every, Habit::Act);
