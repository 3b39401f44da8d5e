// How long a player has been in the game, all visits together.
#pragma once

#include "server/World.h"

int64_t secondsOnline(Role&);
void comeOnline(Role&);  // The time since the last visit doesn't count.
void countDay(Role&);  // Once a day.
void stayOnline(Role&);  // With each message: some are there as a day begins, others for two minutes.
