// Martial-art books: what they give, and what strengthening and refining take.
#pragma once

#include "rules/LineUp.h"
#include "rules/Steps.h"

namespace BookRules {

constexpr int wornFrom = 10;  // The player's level.

std::array<int, 4> baseRate(int item, int level);  // As a record holds it, by BASE_PROP_MAPPPING.
Attributes unlocked(int item, int level);

int64_t stepExp(int item, int level);  // To the next level.
int64_t foodExp(int item, Experience);  // What it brings when it is fed to another.
Experience fed(int item, Experience, int64_t food);
int64_t silverFor(int item, int64_t food);  // That this book is fed.
int64_t salePrice(int item, Experience);
int64_t needed(int item, Experience);  // To the highest level.
bool canGrow(int item);  // What is only there to be fed can't.
bool isFoodFor(int item, int target);  // By their kinds.

// Refining raises the book's attributes in turn. A round through all of them is a refine level.
bool canRefine(int item);
int refineLevel(int item, int refined);
int mostRefined(int item);
int raised(
    int item, int attribute, int refined);  // How often its attribute of this number, from 0, was raised.
Attributes refined(int item, int refined);
Needs refineNeeds(int item, int refined);  // For the next time.

}
