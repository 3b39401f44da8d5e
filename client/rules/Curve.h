// Numbers that go straight from point to point: [[1, 900], [10, 600], [200, 100]] is 300 at about 140. Before
// the first point and behind the last it stays as it is there.
#pragma once

#include <algorithm>
#include <array>
#include <vector>

using Curve = std::vector<std::array<double, 2>>;

inline double at(const Curve& curve, double x)
{
    const auto next
        = std::ranges::upper_bound(curve, x, {}, [](const std::array<double, 2>& point) { return point[0]; });
    if (next == curve.begin())
        return next->at(1);
    if (next == curve.end())
        return curve.back()[1];
    const auto [x0, y0] = next[-1];
    const auto [x1, y1] = *next;
    return y0 + (y1 - y0) * (x - x0) / (x1 - x0);
}
