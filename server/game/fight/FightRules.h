// The arithmetic of fights.
#pragma once

#include "rules/Rules.h"

struct FightRules {
    static constexpr auto section = "fight";

    double hit = 0, critical = 0, criticalTimes = 0;
    double block = 0, blockTimes = 0, counter = 0;
    double defence = 0;  // So much a point of defence weighs against a point of attack.
    double leastDamage = 0;  // Of the attack, whatever the defence.
    int startRage = 0, fullRage = 0, mostRage = 0;
    int attackRage = 0;  // For a normal skill.
    int hitRage = 0;  // For a blow taken, in half of the cases.

    // No state takes more than four fifths of an attribute or of the damage.
    static constexpr double leastShare = 0.2;
    static constexpr double surplusRage = 0.1;  // What each point above fullRage adds to the rage skill.
    static constexpr double bossResistance = 0.6;  // So often a boss shakes off what others get by chance.

    void fields(auto& field)
    {
        field("hit", hit);
        field("crit", critical);
        field("crit_times", criticalTimes);
        field("block", block);
        field("block_times", blockTimes);
        field("counter", counter);
        field("defence", defence);
        field("floor", leastDamage);
        field("rage_start", startRage);
        field("rage_full", fullRage);
        field("rage_cap", mostRage);
        field("rage_attack", attackRage);
        field("rage_hit", hitRage);
    }
};
