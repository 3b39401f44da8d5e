/*
 * Gives ids to owned things, keeps the album in order and turns stored things into what the
 * calculation of strength takes. The grown() functions return values of their own, so the stored
 * things stay as they are.
 */
#include "server/game/owned/Owned.h"

#include "rules/HeroRules.h"
#include "rules/PetRules.h"
#include "server/game/Player.h"

namespace {

// Kept with the world and not with a role, so no two roles get the same id. The number is raised
// before use, which makes the first id 1001.
struct LastId {
    static constexpr auto part = "lastId";
    ObjectId id = 1000;
    void fields(auto& field) { field("id", id); }
};

}

ObjectId newId(Role& role)
{
    return ++role.world.get<LastId>().id;
}

void Album::note(std::vector<int>& seen, int id)
{
    // The search needs ascending order and the insertion keeps it: 600 goes between 501 and 801,
    // and a second 501 is dropped.
    const auto place = std::ranges::lower_bound(seen, id);
    if (place == seen.end() || *place != id)
        seen.insert(place, id);
}

std::vector<Property> properties(const Attributes& attributes)
{
    std::vector<Property> properties;
    for (const auto& [attribute, amount] : attributes)
        properties.push_back({attribute, int(amount)});
    return properties;
}

LineUp::Hero grown(Role& role, const OwnHero& hero)
{
    const auto& profile = role.get<Profile>();
    // The leading hero takes card and level from the profile, but class and talents from his own
    // record.
    const bool leads = HeroRules::isLead(hero.card);
    return {leads ? profile.resId : hero.card, leads ? profile.level : hero.level, hero.cls, hero.talents};
}

LineUp::Equipment grown(const OwnEquipment& piece)
{
    return {piece.item, piece.level, piece.baptized};
}

LineUp::Book grown(const OwnBook& book)
{
    return {book.item, book.level, book.refined};
}

LineUp::Orb grown(const OwnOrb& orb)
{
    return {orb.item, orb.level};
}

LineUp::Pet grown(const OwnPet& pet)
{
    std::vector<int> skills = pet.skills;
    for (size_t i = 0; i < skills.size(); i++)
        if (!PetRules::hasSkill(pet.kind, i, pet.cls))
            skills[i] = 0;
    return {pet.kind, pet.level, pet.cls, skills};
}
