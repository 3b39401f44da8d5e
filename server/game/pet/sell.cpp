/*
 * Sells the listed pets through sellThings, then answers with what they earned and the silver held
 * after that.
 */
#include "network/messages/pet.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/owned/Sale.h"

namespace {

PetsSold sellPets(Role& role, const sendSellPetRes& message)
{
    const int64_t earned = sellThings(role, ITEM_TYPE::chongwu, message.ids);
    return {earned, role.get<Purse>().silver};
}

const Handler handler(sellPets);

}
