// Fights in the challenge dungeons, over the screen that is open. One whose next wave can't be had leads back
// there.
#pragma once

#include "network/messages/actbattle.h"

class Game;

void climbElite(Game&, int step);

struct ActivityFight {
    int activity = 0;
    int difficulty = 1;
    std::string team;
};
void fightActivity(Game&, const ActivityFight&);

void robTheRich(Game&);  // By the line-up, for silver.

// The first wave has been fought.
void meetTrueBody(Game&, const challengeFuben::rbPveBattle& asked, const DungeonFought& first);
