#include "tools/climb/Beginner.h"

#include "data/data_battle_battle.h"
#include "engine/Clock.h"
#include "server/game/owned/Team.h"

#include <gtest/gtest.h>

using namespace std::chrono_literals;

// He knows nothing but what the guide shows him, and which button does what (Lessons.cpp).
TEST(Beginner, GetsOnByTheLessonsAlone)
{
    Clock::hold(Clock::Moment(std::chrono::seconds(1'700'000'000)));
    Beginner he(1, {});
    std::map<int, int> lost;
    he.fought = [&](const data_battle_battle& stage, bool isWon) { lost[stage.id] += !isWon; };
    for (int visit = 0; visit < 3; visit++, Clock::pass(12h))
        he.visit();
    EXPECT_GE(he.level(), 14);
    EXPECT_EQ(he.role().get<Team>().heroes(), 4);
    for (const auto& [stage, times] : lost)
        EXPECT_LE(times, 3) << stage;
}
