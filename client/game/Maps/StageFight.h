// Fights on a stage, over the screen that is open, and shows what came of it. The server decides; a request
// that fails leads back with the reason.
#pragma once

#include "game/Battle/Battle.h"

void fightStage(Game&, int stage, int grade, std::function<void()> leave = leaveBattle);
