// Heroes: what they are worth, and what raises them.
#pragma once

#include "rules/LineUp.h"
#include "rules/Steps.h"

namespace HeroRules {

bool isLead(int card);  // The player's own hero. His level is the player's.
bool isRaisedInLineUp(int card);  // By others and by souls. One is raised in the list of all heroes alone.

// Levels, up to the player's. A hero of few stars learns faster.
int64_t stepExp(int star, int level);
int64_t foodExp(int card, int star, Experience);  // What he brings when he is fed to another.
Experience fed(int star, Experience, int64_t food, int playerLevel);
int64_t soulNeeded(int star, Experience);  // For the next level.
int64_t expLeft(int star, Experience before, int level);  // When souls have brought him there.
int64_t silverFor(int64_t exp);  // The price of food and of souls.
constexpr int soulLevels = 5;  // So many at once, as far as souls and silver last.
// Whether he is so many levels behind the player, who has what these take.
bool mayRise(int star, int level, int levels, int playerLevel, int64_t soul, int64_t silver);

int topClass(int card);
std::optional<Needs> nextClass(int card, int cls);  // Nothing at the top.

constexpr int talentResetGold = 50;

}
