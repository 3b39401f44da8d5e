/*
 * Decides whether a pet may be used up for another: it must be a different one, of class 0, of a
 * kind with lysis set, and free to leave.
 */
#include "server/game/pet/Food.h"

#include "data/data_pet_pet.h"
#include "server/game/Things.h"

bool isFood(Role& role, ObjectId id, ObjectId eater)
{
    const OwnPet& pet = own<Pets>(role, id);
    return id != eater && pet.cls == 0 && table<data_pet_pet>()[pet.kind].lysis
        && Keeper::of(ITEM_TYPE::chongwu)->leaving.may(role, id);
}
