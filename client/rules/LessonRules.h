// The course of the lessons in data_tutorial_tutorial. How far a player has come in them is his plot: the
// step that is next, until he reaches a level with lessons of its own.
#pragma once

#include "data/data_tutorial_tutorial.h"

#include <functional>

namespace LessonRules {

using Step = data_tutorial_tutorial;

// Whether what its button leads to is there for him; None: the button leads on, and nothing tells.
enum class Aim { None, There, Away };
using AimOf = std::function<Aim(const Step&)>;

int plotOf(int level);  // Where the lessons of a level begin; 0 when it has none.
int resumedAt(int plot, int level);  // Where a step that he has left can be done again.

// Nothing when there is nothing to learn now. What isn't there for him is passed, and the way that leads
// there alone.
const Step* due(
    int plot, int level, const AimOf& = [](const Step&) { return Aim::None; });
int behindPart(const Step&);  // Where he goes on who has done, or can't do, what there is in the step's part.

}
