// Puts on whatever is best of what nobody wears. What is as good stays.
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "rules/PetRules.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"

#include <set>

namespace {

void putOnItems(Role& role, int pos)
{
    constexpr int s_levelForBooks = 10;
    const int end = role.get<Profile>().level < s_levelForBooks ? int(Team::FirstBook) : int(Team::FirstOrb);
    for (int subpos = Team::FirstEquipment; subpos < end; subpos++)
        if (const ObjectId better = betterFor(role, pos, subpos))
            role.get<Team>().at(pos).worn[subpos] = better;
}

// One of each kind, the best first, in as many places as are open. Those that stay keep their place.
void putOnOrbs(Role& role, int pos, int places)
{
    struct Candidate {
        std::tuple<int, int, bool, ObjectId> worth;  // By quality and level; then what he wears already.
        int kind;
    };
    const Wearers wearers(role);
    std::vector<Candidate> candidates;
    for (const auto& [id, orb] : role.get<Orbs>().all) {
        const data_item_item& item = table<data_item_item>()[orb.item];
        const int wearer = wearers.of(id).pos;
        if (canBeWorn(orb) && (wearer == 0 || wearer == pos))
            candidates.push_back({{item.quality, orb.level, wearer == pos, id}, item.pos.value_or(0)});
    }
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

// One whom his fate names comes before all others.
void putOnPet(Role& role, int pos, int card)
{
    const Wearers wearers(role);
    std::tuple<bool, int, int, int, bool> most;
    ObjectId best = 0;
    for (const auto& [id, pet] : role.get<Pets>().all) {
        const data_pet_pet& kind = table<data_pet_pet>()[pet.kind];
        const int wearer = wearers.of(id).pos;
        if (kind.isItem || (wearer && wearer != pos))
            continue;
        const std::tuple worth{
            PetRules::isFate(pet.kind, card), kind.arr_zizhi, pet.cls, pet.level, wearer == pos};
        if (!best || worth > most) {
            best = id;
            most = worth;
        }
    }
    if (best)
        role.get<Team>().at(pos).worn[Team::Pet] = best;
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
