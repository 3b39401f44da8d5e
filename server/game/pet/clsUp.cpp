/*
 * Advances a pet to its next class, or previews what that takes. Both paths get the needs from
 * PetRules and choose the pets to be used up with twins, so the preview names those that a step
 * would take from the same state. The client may send that list back with the step, which is
 * refused if the choice has changed since. The step then pays, removes the chosen pets and raises
 * the class.
 */
#include "network/messages/pet.h"
#include "rules/PetRules.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"
#include "server/game/pet/Food.h"

namespace {

constexpr int s_highestClass = 3385001, s_tooLittleMaterial = 200018, s_tooLittleSilver = 100005;

// Those of its kind that can go, the least trained first.
std::vector<ObjectId> twins(Role& role, int kind, ObjectId of)
{
    // Tuples compare from left to right: level first, then experience, then id. Level 2 with 50
    // experience goes before level 9 with none, and the id settles ties, so that preview and step
    // agree.
    std::vector<std::tuple<int, int64_t, ObjectId>> found;
    for (const auto& [id, pet] : role.get<Pets>().all)
        if (pet.kind == kind && isFood(role, id, of))
            found.emplace_back(pet.level, pet.exp, id);
    std::ranges::sort(found);
    std::vector<ObjectId> ids;
    for (const auto& [level, exp, id] : found)
        ids.push_back(id);
    return ids;
}

PetAdvance preview(Role& role, ObjectId id)
{
    const OwnPet& pet = own<Pets>(role, id);
    const auto needs = PetRules::nextClass(pet.kind, pet.cls);
    if (!needs)
        return {.showType = PetAdvance::Highest};
    PetAdvance reply{.silver = needs->silver};
    for (const RewardTriple& thing : needs->things) {
        const bool isPet = thing.type == ITEM_TYPE::chongwu;
        // Stays empty for materials, so the resizing and inserting below add nothing for them.
        std::vector<ObjectId> free = isPet ? twins(role, thing.id, id) : std::vector<ObjectId>();
        // The keys run from 1 in the order of the needs.
        reply.costs[int(reply.costs.size()) + 1]
            = {thing.id, thing.type, thing.num, isPet ? int64_t(free.size()) : held(role, thing.id)};
        // Of 5 that can go where 2 are needed, the first 2 are shown; if there are too few, all of
        // them are.
        free.resize(std::min(free.size(), size_t(thing.num)));
        reply.consumed.insert(reply.consumed.end(), free.begin(), free.end());
    }
    const auto now = PetRules::addBaseRate(pet.kind, pet.level, pet.cls),
               next = PetRules::addBaseRate(pet.kind, pet.level, pet.cls + 1);
    // Takes the present values from the next ones at the same level: 150 after 120 shows as 30.
    std::ranges::transform(next, now, reply.add.begin(), std::minus());
    return reply;
}

PetAdvance step(Role& role, ObjectId id, const std::vector<ObjectId>& shown)
{
    OwnPet& pet = own<Pets>(role, id);
    const auto needs = PetRules::nextClass(pet.kind, pet.cls);
    if (!needs)
        refuse(s_highestClass);
    if (pet.level < needs->level)
        refuse(Error::BadMessage);  // Its owner's client has told him.
    PetAdvance reply{.silver = needs->silver};
    for (const RewardTriple& thing : needs->things) {
        // Materials are paid at once, but pets are only gathered here, so that the whole choice
        // can be compared with what was shown before one of them is removed.
        if (thing.type != ITEM_TYPE::chongwu) {
            pay(role, thing, s_tooLittleMaterial);
            continue;
        }
        const std::vector<ObjectId> free = twins(role, thing.id, id);
        if (int(free.size()) < thing.num)
            refuse(s_tooLittleMaterial);
        reply.consumed.insert(reply.consumed.end(), free.begin(), free.begin() + thing.num);
    }
    // No list means nothing to compare. Otherwise the order counts as well, since vectors are
    // compared element by element.
    if (!shown.empty() && shown != reply.consumed)
        refuse(Error::Outdated);
    pay(role, {.id = Money::silver, .num = int(needs->silver)}, s_tooLittleSilver);
    // twins leaves out the pet that advances, so the reference to it isn't to one of those removed
    // here.
    for (const ObjectId twin : reply.consumed)
        Keeper::of(ITEM_TYPE::chongwu)->leaving.remove(role, twin);
    pet.cls++;
    reply.curPet = petRecord(role, id);
    return reply;
}

PetAdvance clsUp(Role& role, const getPetJinJieRes& message)
{
    return message.op == getPetJinJieRes::Step ? step(role, message.id, message.consumed)
                                               : preview(role, message.id);
}

const Handler handler(clsUp);

}
