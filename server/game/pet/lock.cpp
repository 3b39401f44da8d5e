/*
 * Locks or unlocks the listed pets of the role, with 1 or 0 for the whole list.
 */
#include "network/messages/pet.h"
#include "server/game/owned/Owned.h"

namespace {

lockPet::Reply lock(Role& role, const lockPet& message)
{
    if (message.lock < 0 || message.lock > 1)
        refuse(Error::BadMessage);
    for (const ObjectId id : parted(message.cids))
        own<Pets>(role, id).locked = message.lock;
    return {};
}

const Handler handler(lock);

}
