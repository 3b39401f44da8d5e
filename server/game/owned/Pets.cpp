/*
 * Lets shared code handle pets without knowing them: the Keeper at the end registers how they are
 * added, listed, checked, priced and removed, and sellThings works through it. Records for
 * messages combine the owned pet, its table row and the place of its wearer.
 */
#include "data/data_pet_pet.h"
#include "network/messages/Records.h"
#include "rules/FurnaceRules.h"
#include "rules/PetRules.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

void take(Role& role, const RewardTriple& thing)
{
    const auto* kind = table<data_pet_pet>().find(thing.id);
    if (!kind)
        refuse(Error::BadMessage);
    // Each copy becomes a pet of its own with every skill at level 1; a num of 0 or less adds
    // none.
    for (int i = 0; i < thing.num; i++)
        add<Pets>(role, {.kind = thing.id, .skills = std::vector<int>(kind->skills.size(), 1)});
}

PetRecord record(const Wearers& wearers, ObjectId id, const OwnPet& pet)
{
    const auto& kind = table<data_pet_pet>()[pet.kind];
    // For a pet nobody wears this is all zeros, so pos and cid are 0 and fateState is false.
    const Wearer wearer = wearers.of(id);
    PetRecord record{.id = id,
        .resId = pet.kind,
        .level = pet.level,
        .curExp = pet.exp,
        .cls = pet.cls,
        .star = kind.star,
        .pos = wearer.pos,
        .cid = wearer.card,
        .lock = pet.locked,
        .baseRate = PetRules::baseRate(pet.kind, pet.level),
        .addBaseRate = PetRules::addBaseRate(pet.kind, pet.level, pet.cls),
        .fateState = wearer.card && PetRules::isFate(pet.kind, wearer.card)};
    const std::vector<int> levels = grown(pet).skills;
    for (size_t i = 0; i < levels.size(); i++)
        if (levels[i] > 0) {
            record.skills.push_back(kind.skills[i]);
            record.skillLevels.push_back(levels[i]);
        }
    return record;
}

std::vector<PetRecord> list(Role& role)
{
    // Built once for the whole list, since it walks the entire line-up.
    const Wearers wearers(role);
    std::vector<PetRecord> records;
    for (const auto& [id, pet] : role.get<Pets>().all)
        records.push_back(record(wearers, id, pet));
    return records;
}

bool may(Role& role, ObjectId id)
{
    return !own<Pets>(role, id).locked && !isWorn(role, id);
}

Keeper::Worth worth(Role& role, ObjectId id)
{
    const OwnPet& pet = own<Pets>(role, id);
    return {table<data_pet_pet>()[pet.kind].price, PetRules::foodExp(pet.kind, {pet.level, pet.exp}),
        FurnaceRules::ofPet(grown(pet), pet.exp)};
}

void remove(Role& role, ObjectId id)
{
    // Doesn't look whether the pet is worn: ask may first, as sellThings does.
    role.get<Pets>().all.erase(id);
}

const Keeper keeper(ITEM_TYPE::chongwu, take, list, {may, worth, remove});

}

PetRecord petRecord(Role& role, ObjectId id)
{
    return record(Wearers(role), id, own<Pets>(role, id));
}
