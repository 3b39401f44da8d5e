/*
 * Raises one skill of a pet by a level for books and silver. The place of a skill in the table of
 * its kind is also its index among the pet's stored levels.
 */
#include "data/data_pet_pet.h"
#include "network/messages/pet.h"
#include "rules/PetRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_tooFewBooks = 210033, s_tooLittleSilver = 2300006;

PetTaught teach(Role& role, const getPetSkillLvUpRes& message)
{
    OwnPet& pet = own<Pets>(role, message.id);
    const auto& skills = table<data_pet_pet>()[pet.kind].skills;
    // A skill that isn't found gives the place behind the last one, which must be refused before
    // it serves as an index.
    const auto place = size_t(std::ranges::find(skills, message.sklId) - skills.begin());
    if (!PetRules::hasSkill(pet.kind, place, pet.cls))
        refuse(Error::BadMessage);
    // Skills without a stored level start at 1; those already stored keep theirs.
    pet.skills.resize(skills.size(), 1);
    const auto needs = PetRules::nextSkillLevel(message.sklId, pet.skills[place]);
    if (!needs || pet.level < needs->level)
        refuse(Error::BadMessage);
    pay(role, needs->things, s_tooFewBooks);
    pay(role, {.id = Money::silver, .num = int(needs->silver)}, s_tooLittleSilver);
    pet.skills[place]++;
    return {petRecord(role, message.id), role.get<Purse>().silver};
}

const Handler handler(teach);

}
