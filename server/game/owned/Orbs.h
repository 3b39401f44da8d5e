// Orbs of true qi as messages tell them.
#pragma once

#include "server/game/owned/Owned.h"

std::vector<SpiritRecord> orbRecords(Role&, const std::vector<ObjectId>&);
