// Guilds as players are told of them.
#pragma once

#include "network/messages/union/members.h"
#include "server/game/People.h"

std::vector<ListedGuild> ranking(Role&);  // All, the strongest first.
GuildPerson shownAs(Role& viewer, const Person&, const std::vector<Person>& among);  // Which he stands in.
OwnGuild ownGuild(Role&);  // Refuses who has none.
std::optional<LeaderWanted> leaderWanted(Role&);  // Nothing while his leader is there.
