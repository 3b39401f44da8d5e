// All guilds of the server.
#pragma once

#include "network/messages/union/guild.h"

class Game;
class StateChange;

void showGuilds(StateChange&, const GuildEntered&);  // To somebody who has none yet.
void openGuildRanking(Game&);
void openFounding(Game&);
