// Favour: presents win a hero over, level by level. Each level makes him stronger, and the levels of all
// heroes together reach goals that raise the player's endurance.
#pragma once

#include "rules/Fighter.h"

struct data_star_star;

namespace FavourRules {

constexpr int mostAtOnce = 50;  // Presents.

int highest();  // Level.
int known(int level);  // A server may know more of them than this client: they count as the last.
int star(int card);  // Of the hero as he comes, 4 or 5; 0 for anybody else: he wants no presents.
int64_t needed(int card, int level);  // For the next level.
double chance(int card, int level, int64_t exp);  // That a present counts double.

const data_star_star* gainsOf(int card);  // What each level adds. Not every hero has some.
Attributes gains(int card, int from, int to);  // By the levels behind `from`.

int goals(int sum);  // That have been reached.
int endurance(int sum);  // By which the most of it has risen.

}
