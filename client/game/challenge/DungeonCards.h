// Who may fight in a dungeon, as the screen that chooses a team takes them.
#pragma once

#include "game/form/form.h"
#include "network/messages/actbattle.h"

std::vector<TeamChoice::Hero> heroesOf(const ActivityDetailReply&);
std::vector<TeamSlot> teamOf(const ActivityDetailReply&);  // That was saved.
