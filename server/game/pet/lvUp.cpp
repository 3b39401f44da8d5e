/*
 * Feeds pets to another one for experience, or previews it. Both paths share the checks of eater
 * and food and the sums, and part at the op. The preview returns before anything is paid or
 * removed; feeding goes on to refuse an empty meal or a pet at its limit, then takes silver and
 * food and stores the new level and experience.
 */
#include "data/data_pet_pet.h"
#include "network/messages/pet.h"
#include "rules/PetRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Meal.h"
#include "server/game/owned/Team.h"
#include "server/game/pet/Food.h"

namespace {

constexpr int s_nobodyChosen = 200021, s_levelIsPlayers = 200020, s_tooLittleSilver = 2300006;

// Takes the level apart from the pet, so that the values after a meal can be worked out while the
// pet is still unchanged.
std::array<int64_t, 4> valuesOf(const OwnPet& pet, int level)
{
    return PetRules::values(
        PetRules::baseRate(pet.kind, level), PetRules::addBaseRate(pet.kind, level, pet.cls));
}

PetFed lvUp(Role& role, const getPetQianghuaRes& message)
{
    const Meal meal(message.cids);
    const Keeper::Leaving& food = Keeper::of(ITEM_TYPE::chongwu)->leaving;
    OwnPet& pet = own<Pets>(role, meal.eater);
    const data_pet_pet& kind = table<data_pet_pet>()[pet.kind];
    if (kind.isItem)
        refuse(Error::BadMessage);  // Toys don't eat.
    int64_t exp = 0;
    for (const ObjectId id : meal.food) {
        if (!isFood(role, id, meal.eater))
            refuse(Error::BadMessage);
        exp += food.worth(role, id).food;
    }
    const int level = role.get<Profile>().level;
    const Experience now{pet.level, pet.exp}, then = PetRules::fed(pet.kind, now, exp, level);
    // The price follows the experience of all the food, not the levels gained by it.
    const int64_t cost = PetRules::silverFor(exp);
    const auto base = valuesOf(pet, now.level), next = valuesOf(pet, then.level);

    if (message.op != getPetQianghuaRes::Feed) {
        PetFed promised{.base = base,
            .cost = cost,
            .curLv = now.level,
            .lv = then.level,
            .curExp = now.exp,
            .exp = exp,
            .star = kind.star};
        std::ranges::transform(next, base, promised.add.begin(), std::minus());
        return promised;
    }
    // Checked for the real feeding alone; a preview without food still gets its answer.
    if (meal.food.empty())
        refuse(s_nobodyChosen);
    if (now.level >= PetRules::levelLimit(pet.kind, level))
        refuse(s_levelIsPlayers);
    pay(role, {.id = Money::silver, .num = int(cost)}, s_tooLittleSilver);
    for (const ObjectId id : meal.food)
        food.remove(role, id);
    pet.level = then.level;
    pet.exp = then.exp;
    // Here exp is the experience the pet has now, whereas in the preview it is what the food would
    // bring. Both levels are the new one.
    return {.base = next,
        .cost = cost,
        .curLv = then.level,
        .lv = then.level,
        .curExp = then.exp,
        .exp = then.exp,
        .star = kind.star,
        .curPet = petRecord(role, meal.eater)};
}

const Handler handler(lvUp);

}
