#include "server/Handler.h"
#include "server/game/owned/Team.h"

namespace {

OthersFormation list(Role& role, const formation::listOf& message)
{
    Role* owner = message.acc2 ? role.world.findAccount(*message.acc2) : &role;
    if (!owner)
        refuse(Error::BadMessage);
    return {formationOf(*owner)};
}

const Handler handler(list);

}
