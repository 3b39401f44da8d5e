// A player who has a guild, for samples and tests of its screens.
#pragma once

#include "constant/Guild.h"

#include <functional>

class Game;
class Role;

// Puts him into the largest guild of the others. When he shall lead it, its leader becomes his vice leader.
void putIntoGuild(Role&, GUILD_JOB_TYPE = GUILD_JOB_TYPE::normal);

Game& guildSample(GUILD_JOB_TYPE = GUILD_JOB_TYPE::leader);

// For popups that read the guild's record: they open once it is there.
void withGuild(GUILD_JOB_TYPE, std::function<void(Game&)> show);
