// Talents: each card has up to three, which are learned in steps. A class brings points, and opens steps.
#pragma once

#include "rules/LineUp.h"

namespace TalentRules {

int points(int card, int cls);  // That the classes have brought,
int pointsLeft(const LineUp::Hero&);  // without what his talents took.

// A talent is a row of data_shentong_shentong.
int row(int talent, int level);  // Of data_talent_talent; one that isn't learned shows its first step.
int stepCost(int talent, int level);  // To the next level. The first is free.
bool isOpen(int talent, int level, int cls);  // Whether he can learn this level.

std::vector<int> inFights(const LineUp::Hero&);  // As Fighter::talents.

}
