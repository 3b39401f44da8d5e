// Quenching a place of the line-up, for those whose four pieces of equipment are worn.
#pragma once

#include "network/messages/quench.h"
#include "server/game/owned/Team.h"

// Refuses a place where a piece is missing.
std::array<zhuangbeiculian::QuenchRecord, 4> quenchable(Role&, int place);
