// Guilds as players are told of them.
#pragma once

#include "network/messages/union/guild.h"
#include "server/World.h"

std::vector<ListedGuild> ranking(Role&);  // All, the strongest first.
OwnGuild ownGuild(Role&);  // Refuses who has none.
std::optional<LeaderWanted> leaderWanted(Role&);  // Nothing while his leader is there.
