// Who may fight in a dungeon, as the screen that chooses a team takes them.
#pragma once

#include "game/form/form.h"
#include "network/messages/actbattle.h"

// The player's own hero first, then by aptitude, class and level; who is alike stands together.
std::vector<TeamChoice::Hero> heroesOf(const ActivityDetailReply&);
std::vector<TeamSlot> teamOf(const ActivityDetailReply&);  // That was saved.
