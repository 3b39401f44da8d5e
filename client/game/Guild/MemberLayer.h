// What can be done about a member of the guild: by whom depends on both their offices.
#pragma once

#include "network/messages/union/members.h"

class Game;

void openMember(Game&, const GuildMember&);
