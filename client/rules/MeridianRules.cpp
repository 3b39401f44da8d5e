/*
 * Looks up the points of a kind and sums what their levels give.
 */
#include "rules/MeridianRules.h"

#include <algorithm>
#include <numeric>

namespace MeridianRules {

// Kind and order must be those of a row.
const data_jingmai_jingmai& point(int kind, int order)
{
    const auto& all = table<data_jingmai_jingmai>();
    return *std::ranges::find_if(
        all, [=](const auto& point) { return point.type == kind && point.order == order; });
}

int levels(int kind)
{
    // The first point speaks for all of its kind.
    return int(point(kind, 1).arr_value.size());
}

// Each entry is the gain of one level, so the first `level` of them are summed.
int64_t gain(const data_jingmai_jingmai& point, int level)
{
    const auto& steps = point.arr_value;
    return std::accumulate(
        steps.begin(), steps.begin() + std::clamp(level, 0, int(steps.size())), int64_t(0));
}

Attributes gains(int kind, int opened)
{
    Attributes gains;
    for (int order = 1; order <= points; order++) {
        const data_jingmai_jingmai& point = MeridianRules::point(kind, order);
        // After 10 openings points 1 and 2 have level 2, the others level 1.
        gains[point.nature] += gain(point, level(opened, order));
    }
    return gains;
}

}
