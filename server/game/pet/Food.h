// Pets that go for another: fed to it, or needed for its advance.
#pragma once

#include "server/game/owned/Owned.h"

bool isFood(Role&, ObjectId, ObjectId eater);  // Nobody else does. Refuses what the role hasn't got.
