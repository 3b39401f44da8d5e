/*
 * Locks one of the player's own heroes with 1 or frees him with 0, and refuses the lead and other
 * values.
 */
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "server/game/owned/Owned.h"

namespace {

lockHero::Reply lock(Role& role, const lockHero& message)
{
    OwnHero& hero = own<Heroes>(role, message.id);
    if (HeroRules::isLead(hero.card) || message.lock < 0 || message.lock > 1)
        refuse(Error::BadMessage);
    hero.locked = message.lock;
    return {};
}

const Handler handler(lock);

}
