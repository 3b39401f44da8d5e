// Enemies of the tables as fighters.
#pragma once

#include "rules/Fighter.h"

// A row of data_npc_npc (a stage's npc1) as strong as in this grade, from 1.
std::vector<Fighter> enemies(int lineUp, int grade = 1);

// One of their cards alone, as his table says.
Fighter enemyOf(int card, int place);
