/*
 * Holds what feeding and advancing a hero share: his star, his strength as he is or would be,
 * whether he may be given away, and the talents his class opens.
 */
#include "server/game/card/Training.h"

#include "data/data_card_card.h"
#include "rules/Strength.h"
#include "rules/TalentRules.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace Training {

int starOf(const OwnHero& hero)
{
    return table<data_card_card>()[hero.card].star[hero.cls];
}

Base baseOf(Role& role, ObjectId id, const OwnHero& hero)
{
    // Place 0 means that he doesn't stand in the line-up and is measured alone. Otherwise the
    // given hero takes his place in a copy of it, so that a change can be measured before it is
    // made.
    const int pos = Wearers(role).of(id).pos;
    if (!pos)
        return ::baseOf(fighter(grown(role, hero)));
    LineUp lineUp = ::lineUp(role);
    LineUp::Place& place = lineUp.places[size_t(pos) - 1];
    place.hero = grown(role, hero);
    return ::baseOf(fighter(lineUp, place));
}

Base gain(const Base& before, const Base& after)
{
    Base gain{};
    for (size_t i = 0; i < gain.size(); i++)
        gain[i] = after[i] - before[i];
    return gain;
}

bool isFree(Role& role, ObjectId id)
{
    return own<Heroes>(role, id).cls == 0 && Keeper::of(ITEM_TYPE::xiake)->leaving.may(role, id);
}

void learnOpened(OwnHero& hero)
{
    const auto& talents = table<data_card_card>()[hero.card].talent;
    // New places are 0, which means not learnt. Steps already learnt are left as they are.
    hero.talents.resize(talents.size());
    for (size_t i = 0; i < talents.size(); i++)
        if (hero.talents[i] == 0 && TalentRules::isOpen(talents[i], 1, hero.cls))
            hero.talents[i] = 1;
}

}
