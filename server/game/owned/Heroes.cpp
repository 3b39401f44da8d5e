/*
 * Looks after the heroes a role owns and describes them in messages. Like the other kinds it
 * registers with a Keeper, here for xiake, with heroRecords() as its list. That function stands
 * outside the namespace so that others can call it. A hero's numbers depend on whether he stands
 * in the line-up, and those of the leading hero come from the player's profile.
 */
#include "data/data_card_card.h"
#include "network/messages/Records.h"
#include "rules/Fates.h"
#include "rules/FurnaceRules.h"
#include "rules/HeroRules.h"
#include "rules/Strength.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

void take(Role& role, const RewardTriple& thing)
{
    const auto* card = table<data_card_card>().find(thing.id);
    // The leading hero can't be had as a reward.
    if (!card || HeroRules::isLead(thing.id))
        refuse(Error::BadMessage);
    Album::note(role.get<Album>().heroes, thing.id);
    for (int i = 0; i < thing.num; i++)
        add<Heroes>(role, {.card = thing.id});
}

bool may(Role& role, ObjectId id)
{
    const OwnHero& hero = own<Heroes>(role, id);
    // Three things hold a hero back: his lock, another team that needs him, and a place in the
    // line-up.
    return !hero.locked && hero.battle.empty() && !isWorn(role, id);
}

Keeper::Worth worth(Role& role, ObjectId id)
{
    const OwnHero& hero = own<Heroes>(role, id);
    const auto& card = table<data_card_card>()[hero.card];
    const Experience trained{hero.level, hero.exp};
    // Silver is paid for class 0 alone; a hero of a higher class still has his worth as food and
    // in the furnace.
    return {card.sale && hero.cls == 0 ? card.price : 0,
        HeroRules::foodExp(hero.card, card.star[hero.cls], trained),
        FurnaceRules::ofHero(hero.card, hero.cls, trained)};
}

void remove(Role& role, ObjectId id)
{
    role.get<Heroes>().all.erase(id);
}

const Keeper keeper(ITEM_TYPE::xiake, take, heroRecords, {may, worth, remove});

}

std::vector<HeroRecord> heroRecords(Role& role)
{
    // The colons reach the function, whose name the variable hides from here on.
    const LineUp lineUp = ::lineUp(role);
    const Wearers wearers(role);
    std::vector<HeroRecord> records;
    for (const auto& [id, hero] : role.get<Heroes>().all) {
        const Wearer place = wearers.of(id);
        const LineUp::Place alone{.hero = grown(role, hero)};
        // Places count from 1 and 0 means none: a hero at place 2 is found in places[1]. One who
        // waits in the bag is taken by himself.
        const LineUp::Place& here = place.pos ? lineUp.places[size_t(place.pos) - 1] : alone;
        // Taken from the grown hero and not from the stored one, since the leading hero's card is
        // replaced by the one in the profile.
        const int card = here.hero.card;
        records.push_back({.id = id,
            .resId = card,
            .level = here.hero.level,
            .cls = hero.cls,
            .star = table<data_card_card>()[card].star[hero.cls],
            .pos = place.board,
            .lock = hero.locked,
            .battle = hero.battle,
            .relation = activeFates(lineUp, here),
            .curExp = hero.exp,
            .base = baseOf(place.pos ? fighter(lineUp, here) : fighter(here.hero))});
    }
    return records;
}
