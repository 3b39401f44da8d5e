// What the player's level opens, at once or one by one, and what may hang there.
#pragma once

#include "constant/OpenCheckType.h"
#include "server/game/owned/Owned.h"

bool isOpen(Role&, OPENCHECK_TYPE);  // By his level, his VIP level or both, as the client checks it.
int openPlaces(Role&, OPENCHECK_TYPE);
bool canBeWorn(const OwnOrb&);  // Others only feed.
