#include "rules/LessonRules.h"

#include "data/data_tuto_lvl_tuto_lvl.h"

#include <algorithm>

namespace {

using namespace LessonRules;

const Step* stepAt(int plot)
{
    const auto& steps = table<Step>();
    const auto step = std::ranges::find(steps, plot, [](const Step& row) { return row.trigger[1]; });
    return step == steps.end() ? nullptr : &*step;
}

// A lesson's parts begin where it can be resumed.
bool beginsPart(const Step& step)
{
    return step.resetNum == step.trigger[1];
}

std::vector<const Step*> from(const Step& first)  // To the end of its level's lesson.
{
    std::vector<const Step*> steps;
    for (const Step& step : table<Step>())
        if (step.id >= first.id && step.trigger[0] == first.trigger[0])
            steps.push_back(&step);
    return steps;
}

// What a step leads to, itself or in the rest of its part.
Aim aimAhead(const std::vector<const Step*>& steps, size_t from, const AimOf& aimOf)
{
    Aim found = Aim::None;
    for (size_t i = from; i < steps.size() && (i == from || !beginsPart(*steps[i])); i++)
        if (const Aim aim = aimOf(*steps[i]); aim != Aim::None) {
            found = aim;
            if (aim == Aim::There || i == from)
                break;
        }
    return found;
}

}

int LessonRules::plotOf(int level)
{
    const auto& levels = table<data_tuto_lvl_tuto_lvl>();
    const auto row = std::ranges::find(levels, level, &data_tuto_lvl_tuto_lvl::actLv);
    return row == levels.end() ? 0 : row->trigger;
}

int LessonRules::resumedAt(int plot, int level)
{
    const Step* step = stepAt(plot);
    const bool isToCome
        = step && step->actLv > level && plotOf(step->actLv) == plot;  // One lesson ends there.
    return step && !isToCome ? step->resetNum : plot;
}

const LessonRules::Step* LessonRules::due(int plot, int level, const AimOf& aimOf)
{
    const Step* first = stepAt(plot);
    if (!first || first->trigger[0] != level)
        return nullptr;
    const auto steps = from(*first);
    bool isPassed = false;  // What this part was about isn't there for him.
    for (size_t i = 0; i < steps.size(); i++) {
        isPassed &= !beginsPart(*steps[i]);
        const Aim aim = aimAhead(steps, i, aimOf);
        if (aim == Aim::There || (aim == Aim::None && !isPassed))
            return steps[i];
        isPassed = true;
    }
    return nullptr;
}

int LessonRules::behindPart(const Step& now)
{
    const auto steps = from(now);
    const auto next = std::ranges::find_if(
        steps.begin() + 1, steps.end(), [](const Step* step) { return beginsPart(*step); });
    // Behind the last step nothing is learnt until the next lesson.
    return next == steps.end() ? steps.back()->trigger[1] + 1 : (*next)->trigger[1];
}
