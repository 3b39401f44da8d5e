// The three masters reward a hero whose things are all well kept: four quenched places, two strong books, two
// refined ones.
#pragma once

#include "rules/LineUp.h"

enum class Master { Quench, Strengthen, Refine };

namespace MasterRules {

int level(Master, int least);  // By the lowest class, level or refine level of his things; 0: none.
int level(Master, const LineUp::Place&);
int topLevel(Master);  // That books can reach.
std::optional<int> need(Master, int level);  // What all of his things need for it; nothing above the top.
Attributes gain(Master, int level);  // Of this level, with those below.

}
