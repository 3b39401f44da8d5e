/*
 * Raises one talent of a hero by a level. No points are deducted anywhere: what is left is worked
 * out anew from the grown hero, before the step and after it.
 */
#include "data/data_card_card.h"
#include "network/messages/card.h"
#include "rules/TalentRules.h"
#include "server/game/card/Training.h"

namespace {

hero::TalentRaised shenUp(Role& role, const hero::shentongUpgrade& message)
{
    OwnHero& hero = own<Heroes>(role, message.cid);
    const auto& talents = table<data_card_card>()[hero.card].talent;
    Training::learnOpened(hero);
    if (message.ind < 0 || size_t(message.ind) >= talents.size())
        refuse(Error::BadMessage);
    const int talent = talents[size_t(message.ind)];
    int& level = hero.talents[size_t(message.ind)];
    // Whether it is open is asked for the level to be reached, the cost for the step from the
    // present one.
    if (!TalentRules::isOpen(talent, level + 1, hero.cls)
        || TalentRules::pointsLeft(grown(role, hero)) < TalentRules::stepCost(talent, level))
        refuse(Error::BadMessage);
    level++;
    return {TalentRules::row(talent, level), level, TalentRules::pointsLeft(grown(role, hero))};
}

const Handler handler(shenUp);

}
