// The numbers on the main menu's icons. Each feature fills its own from what the player has:
//
//     const RedDot dot([](Role& role, RedDots& dots) { dots.starBoxes = unopened(role); });
#pragma once

#include "network/messages/RedDots.h"
#include "server/game/Adds.h"

using RedDot = Adds<RedDots>;
