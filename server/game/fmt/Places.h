// What the player's level opens, at once or one by one, and what may hang there.
#pragma once

#include "constant/OpenCheckType.h"
#include "server/game/owned/Owned.h"

bool isOpen(Role&, OPENCHECK_TYPE);  // By his level, his VIP level or both, as the client checks it.
void needOpen(Role&, OPENCHECK_TYPE);  // Refuses the action when it isn't.
bool isOpen(int level, int vip, OPENCHECK_TYPE);  // For a Person: his Role needn't be read.
int openPlaces(Role&, OPENCHECK_TYPE);
bool canBeWorn(const OwnOrb&);  // Others only feed.
