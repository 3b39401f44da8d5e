// Puts on whatever is best of what nobody wears. What is as good stays, and nobody is weaker than before.
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "rules/OrbRules.h"
#include "rules/PetRules.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"

#include <set>

namespace {

void putOnItems(Role& role, int pos)
{
    auto& worn = role.get<Team>().at(pos).worn;
    for (int subpos = Team::FirstEquipment; subpos < Team::FirstOrb; subpos++)
        if (const ObjectId better = betterFor(role, pos, subpos)) {
            worn[subpos] = better;
            subpos = Team::FirstEquipment - 1;  // Without a piece of its set, another may have to go as well.
        }
}

// Orbs of different kinds are measured by the weakest of each, untrained.
double strengthOf(const OwnOrb& orb)
{
    const auto sum = [](int item, int level) {
        double sum = 0;
        for (const auto& [attribute, amount] : OrbRules::attributes(item, level))
            sum += double(amount);
        return sum;
    };
    const auto& items = table<data_item_item>();
    const data_item_item& own = items[orb.item];
    const auto weakest = std::ranges::find_if(
        items, [&own](const data_item_item& item) { return item.type == own.type && item.pos == own.pos; });
    return sum(orb.item, orb.level) / sum(int(weakest->id), 0);
}

// One of each kind, the strongest first, in as many places as are open. Those that stay keep their place.
void putOnOrbs(Role& role, int pos, int places, bool keepsKinds)
{
    struct Candidate {
        std::tuple<bool, double, bool, ObjectId>
            worth;  // Before others that are as good: what he wears already.
        int kind;
    };
    const Wearers wearers(role);
    std::set<int> kinds;
    std::vector<Candidate> candidates;
    for (const auto& [id, orb] : role.get<Orbs>().all) {
        const int wearer = wearers.of(id).pos, kind = table<data_item_item>()[orb.item].pos.value_or(0);
        if (wearer == pos && keepsKinds)
            kinds.insert(kind);
        if (canBeWorn(orb) && (wearer == 0 || wearer == pos))
            candidates.push_back({{false, strengthOf(orb), wearer == pos, id}, kind});
    }
    for (Candidate& candidate : candidates)
        std::get<0>(candidate.worth) = kinds.contains(candidate.kind);
    std::ranges::sort(candidates, std::greater(), &Candidate::worth);
    std::map<int, ObjectId> best;  // By kind.
    for (const Candidate& candidate : candidates)
        if (int(best.size()) < places)
            best.emplace(candidate.kind, std::get<ObjectId>(candidate.worth));

    auto& worn = role.get<Team>().at(pos).worn;
    std::set<ObjectId> missing;
    for (const auto& [kind, id] : best)
        missing.insert(id);
    std::erase_if(worn, [&](const auto& place) {
        const bool isOrb = place.first >= Team::FirstOrb && place.first < Team::Pet;
        return isOrb && !missing.erase(place.second);
    });
    for (int subpos = Team::FirstOrb; subpos < Team::Pet && !missing.empty(); subpos++)
        if (!worn.contains(subpos))
            worn[subpos] = missing.extract(missing.begin()).value();
}

void putOnOrbs(Role& role, int pos, int places)
{
    const auto worn = role.get<Team>().at(pos).worn;
    const int64_t power = powerAt(role, pos);
    putOnOrbs(role, pos, places, false);
    if (powerAt(role, pos) >= power)
        return;
    role.get<Team>().at(pos).worn = worn;  // Some kinds help in fights alone.
    putOnOrbs(role, pos, places, true);
}

// With whom the hero is strongest. Of equals, one whom his fate names comes first.
void putOnPet(Role& role, int pos, int card)
{
    const Wearers wearers(role);
    auto& worn = role.get<Team>().at(pos).worn;
    std::tuple<int64_t, bool, int, bool> most;
    ObjectId best = 0;
    for (const auto& [id, pet] : role.get<Pets>().all) {
        const data_pet_pet& kind = table<data_pet_pet>()[pet.kind];
        const int wearer = wearers.of(id).pos;
        if (kind.isItem || (wearer && wearer != pos))
            continue;
        worn[Team::Pet] = id;
        const std::tuple worth{
            powerAt(role, pos), PetRules::isFate(pet.kind, card), kind.arr_zizhi, wearer == pos};
        if (!best || worth > most) {
            best = id;
            most = worth;
        }
    }
    if (best)
        worn[Team::Pet] = best;
}

FormationReply equip(Role& role, const formation::quickEquip& message)
{
    enum { Items, TrueQi, Pet };
    const int card = Wearers(role).of(role.get<Team>().at(message.pos).hero).card;
    if (message.cardId != card)
        refuse(Error::BadMessage);
    if (message.type == Items)
        putOnItems(role, message.pos);
    else if (message.type == TrueQi)
        putOnOrbs(role, message.pos, openPlaces(role, OPENCHECK_TYPE::ZhenQi));
    else if (message.type != Pet)
        refuse(Error::BadMessage);
    else {
        needOpen(role, OPENCHECK_TYPE::ChongWu);
        putOnPet(role, message.pos, card);
    }
    return {formationOf(role)};
}

const Handler handler(equip);

}
