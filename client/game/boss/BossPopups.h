// What opens over the fight against a boss.
#pragma once

#include "game/boss/boss.h"

void showStrike(Game&, const BossStrike&);  // Over the field; its buttons leave that.
