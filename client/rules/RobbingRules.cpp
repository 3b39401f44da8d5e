/*
 * Turns damage into silver by tiers: the sum of the highest tier reached, and a rate for the
 * damage beyond it.
 */
#include "rules/RobbingRules.h"

#include "data/data_jiefujipin_jiefujipin.h"

#include <cmath>

int64_t RobbingRules::silver(int64_t damage)
{
    int64_t from = 0, sum = 0;
    // Below the first tier its rate counts already, from zero.
    double each = table<data_jiefujipin_jiefujipin>().begin()->per;
    // Rows must rise by damage, since the first one not reached ends the search.
    for (const data_jiefujipin_jiefujipin& tier : table<data_jiefujipin_jiefujipin>()) {
        if (damage < tier.damage)
            break;
        from = tier.damage;
        sum = tier.sumsilver;
        each = tier.per;
    }
    constexpr double s_inexact = 1e-6;  // 0.15 of something is no whole number in binary.
    return sum + int64_t(std::ceil(double(damage - from) * each - s_inexact));
}
