/*
 * Shows the lineup of the player acc2 names, or one's own without it.
 */
#include "server/Handler.h"
#include "server/game/People.h"
#include "server/game/owned/Team.h"

namespace {

OthersFormation list(Role& role, const formation::listOf& message)
{
    return lineUpOf(message.acc2 ? otherOf(role, *message.acc2) : role);
}

const Handler handler(list);

}
