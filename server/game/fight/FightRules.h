// The arithmetic of fights, as content/world/rules.json has it for the tools.
#pragma once

namespace FightRules {

constexpr double hitChance = 0.95;
constexpr double criticalChance = 0.1, criticalTimes = 1.5;
constexpr double blockChance = 0.08, blockTimes = 0.6, counterChance = 0.3;
constexpr double defenceWeight = 2;  // So much a point of defence weighs against a point of attack.
constexpr double leastDamage = 0.1;  // Of the attack, whatever the defence.

constexpr int startRage = 2, fullRage = 4, mostRage = 8;
constexpr int attackRage = 2;  // For a normal skill.
constexpr int hitRage = 1;  // For a blow taken, in half of the cases.
constexpr double surplusRage = 0.1;  // What each point above fullRage adds to the rage skill.

constexpr double leastShare = 0.2;  // No state takes more than four fifths of an attribute or of the damage.
constexpr double bossResistance = 0.6;  // So often a boss shakes off what is put on others by chance.

}
