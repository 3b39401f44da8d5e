// An activity dungeon with several difficulties: its own team, what it may drop, and the ways into the fight.
#pragma once

#include "network/messages/actbattle.h"

class Game;

void openDungeon(Game&, int activity, const ActivityDetailReply&);
void openDrops(Game&, int activity);
