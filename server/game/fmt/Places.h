// What the player's level opens one by one, and what may hang there.
#pragma once

#include "constant/OpenCheckType.h"
#include "server/game/owned/Owned.h"

int openPlaces(Role&, OPENCHECK_TYPE);
bool canBeWorn(const OwnOrb&);  // Others only feed.
