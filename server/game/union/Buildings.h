// What members do for their guild, the player and the others alike.
#pragma once

#include "network/messages/union/buildings.h"
#include "server/game/union/Guild.h"

void checkGuild(Role&, int guild);  // Refuses when a message names another than his own.

void donate(Role&, int gift);  // A row of data_union_juanxian_union_juanxian, once a day.
void raise(Role& officer, GUILD_BUILD_TYPE);  // For the guild's funds.

std::vector<WorkshopLine> workshopLines(Role&);  // With what a run gives him.
