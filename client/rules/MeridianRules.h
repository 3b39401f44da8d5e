// Meridians: three kinds of eight points, opened one after the other, round by round. Only one kind is open
// at a time; everybody in the line-up gains by it.
#pragma once

#include "data/data_jingmai_jingmai.h"
#include "rules/Fighter.h"

namespace MeridianRules {

constexpr int kinds = 3, points = 8;
constexpr int resetPrice = 50;  // In gold.

const data_jingmai_jingmai& point(int kind, int order);
int levels(int kind);  // That a point can reach.
inline int total(int kind)
{
    return levels(kind) * points;
}

// `opened` counts all openings since the kind was chosen.
constexpr int level(int opened, int order)  // That a point has reached.
{
    return opened / points + (order <= opened % points ? 1 : 0);
}
int64_t gain(const data_jingmai_jingmai& point, int level);  // All that it gives by then.
Attributes gains(int kind, int opened);

}
