// Equipment: what a piece gives, and what strengthening costs.
#pragma once

#include "rules/LineUp.h"

namespace EquipmentRules {

Attributes strengthened(int item, int level);  // Without baptize and quench.

// What a record's `base` holds: life, attack, both defences, final damage and its reduction, with what was
// accepted of baptizing, never with what quenching adds.
using Base = std::array<int64_t, 6>;
Base base(const LineUp::Equipment&);

int levelLimit(int playerLevel);
int mostAtOnce(int vip);  // Levels that one press of "auto" can bring.
int64_t stepSilver(int item, int level);  // To the next level.
int64_t spentSilver(int item, int level);  // On all levels up to this.
int64_t salePrice(int item, int level);

int setPieces(int set, const std::vector<int>& worn);  // How many different members are worn.

}
