/*
 * Tells how many skill books the role holds, with the id of the book beside the number.
 */
#include "network/messages/pet.h"
#include "rules/PetRules.h"
#include "server/Handler.h"
#include "server/game/Things.h"

namespace {

PetSkillBooks books(Role& role, const getPetUsingItem&)
{
    return {int(held(role, PetRules::skillBook)), PetRules::skillBook};
}

const Handler handler(books);

}
