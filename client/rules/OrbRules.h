// True qi: what an orb gives, and what it gathers from others.
#pragma once

#include "rules/LineUp.h"
#include "rules/Steps.h"

namespace OrbRules {

Attributes attributes(int item, int level);
bool onlyFeeds(int item);  // Nobody wears it, and it takes nothing in.
bool isFoodFor(int food, int eater);  // By their kinds.

int64_t stepExp(int item, int level);  // To the next level.
int64_t foodExp(int item, Experience);  // What it brings when it is fed to another.
Experience fed(int item, Experience, int64_t food);
int64_t needed(int item, Experience);  // To the highest level.

}
