// What the actions that raise a hero have in common.
#pragma once

#include "server/game/owned/Owned.h"

namespace Training {

enum : int { LevelIsPlayers = 200020, TooLittleSilver = 2300006 };

int starOf(const OwnHero&);

// Life, attack and both defences, with all that he wears, if he were like this.
using Base = std::array<int64_t, 4>;
Base baseOf(Role&, ObjectId, const OwnHero&);
Base gain(const Base& before, const Base& after);

// Others may be taught by him, or need him for an advance: nobody else does.
bool isFree(Role&, ObjectId);

void learnOpened(OwnHero&);  // The first step of a talent comes with the class that opens it.

}
