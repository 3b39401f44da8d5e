/*
 * Counts defeats in a row at one stage and picks an earlier one to grow in. Stages are compared by
 * number, so a later stage needs a higher one.
 */
#include "rules/Defeats.h"

#include "rules/CampaignRules.h"

// The same loses again, since chance decides little.
static bool isStronger(int64_t power, int64_t beaten)
{
    // At least 5 per cent more, in whole numbers: 1000 is beaten from 1050.
    return power * 20 >= beaten * 21;
}

void Defeats::lost(int where, int64_t now, int grewIn)
{
    if (!isStuck() || where >= stage) {  // An older one doesn't stop him.
        const bool isSame = where == stage;
        // A new stage or a clear gain in power makes the earlier failure at growing out of date.
        if (!isSame || isStronger(now, power))
            older = 0;
        stage = where;
        times = isSame ? times + 1 : 1;
        power = now;
    }
    // Checked after the count, so the defeat that makes him stuck is included.
    if (isStuck() && where == grewIn)
        older = where;
}

bool Defeats::won(int where, int furthest)
{
    if (!times || (where != stage && where != furthest))
        return false;
    *this = {};
    return true;
}

bool Defeats::isStuck() const
{
    constexpr int s_often = 3;
    return times >= s_often;
}

bool Defeats::isTooWeak(int furthest, int64_t now) const
{
    return isStuck() && stage == furthest && !isStronger(now, power);
}

int Defeats::stageToGrowIn(int furthest, const std::function<bool(int)>& isExhausted) const
{
    int stage = CampaignRules::before(older ? older : furthest);
    // Each step back goes on until a stage is neither a boss nor exhausted, or the campaign's
    // start is passed.
    while (stage && (CampaignRules::isBoss(stage) || isExhausted(stage)))
        stage = CampaignRules::before(stage);
    return stage;
}
