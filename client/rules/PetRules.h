// Pets: what they give to the hero whom they follow, and what raises them.
#pragma once

#include "rules/LineUp.h"
#include "rules/Steps.h"

namespace PetRules {

// Life, attack and both defences: of its kind and level, and what its classes add to each level.
using Base = std::array<double, 4>;
Base baseRate(int kind, int level);
Base addBaseRate(int kind, int level, int cls);
std::array<int64_t, 4> values(const Base& rate, const Base& added);  // As screens show them and fights count.

bool isFate(int kind, int card);  // Whether it loves this hero.
Attributes fate(int kind, int cls);  // What it gives him then.

int levelLimit(int kind, int playerLevel);
int64_t stepExp(int kind, int level);  // To the next level.
int64_t foodExp(int kind, Experience);  // What it brings when it is fed to another.
Experience fed(int kind, Experience, int64_t food, int playerLevel);
int64_t needed(int kind, Experience, int playerLevel);  // To the limit.
int64_t silverFor(int64_t food);

std::optional<Needs> nextClass(int kind, int cls);  // Nothing at the top.

// Skills are rows of data_petskill_petskill. A class opens each of the kind's.
constexpr int skillBook = 4095;  // A row of data_item_item.
bool hasSkill(int kind, size_t place, int cls);
Attributes skill(int skill, int level);
std::optional<Needs> nextSkillLevel(int skill, int level);  // Nothing at the top.

}
