/*
 * Shows the line-up of the player whom the message names, not the team chosen for his defence.
 */
#include "network/messages/cross.h"

#include "server/Handler.h"
#include "server/game/People.h"
#include "server/game/owned/Team.h"

namespace {

cross::showTeam::Reply show(Role& role, const cross::showTeam& message)
{
    return cross::showTeam::Reply::of(lineUpOf(otherOf(role, message.account, message.server)));
}

const Handler handler(show);

}
