// Whom the shop's draws bring.
#pragma once

#include "network/messages/shop.h"
#include "server/World.h"

#include <set>

std::vector<int> heroesOf(Recruiting, int star);  // Whom it can bring.
// His card. So many have been drawn in this way before. The first is somebody new: lessons give him a place
// in the line-up, where nobody stands twice.
int recruit(Recruiting, int drawn, Dice&, const std::vector<int>& met = {});
int untilSure(int drawn);  // Great draws before the one that is sure to bring five stars, as the first is.
// Gives him, and tells the world of a great one: by this line of the marquee.
RecruitedHero hire(Role&, int card, int line = 1);
