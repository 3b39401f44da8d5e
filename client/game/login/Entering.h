// What the game server is asked with the account that has logged in.
#pragma once

#include "game/Player.h"
#include "network/RequestHelper.h"
#include "network/messages/usr.h"

::game::loginGame enterGameAs(const Player&);
::game::register_ makeRoleAs(const Player&, std::string name, int sex);

void tellWhy(const Failure&);
