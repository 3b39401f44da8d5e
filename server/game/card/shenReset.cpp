/*
 * Resets a hero's talents for gold to what learnOpened gives, then answers with the new levels,
 * the points that are left and the row of each talent.
 */
#include "data/data_card_card.h"
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "rules/TalentRules.h"
#include "server/game/Things.h"
#include "server/game/card/Training.h"

namespace {

hero::TalentsReset shenReset(Role& role, const hero::shentongReset& message)
{
    OwnHero& owned = own<Heroes>(role, message.cid);
    // An empty list passes as all zero, too (0 == 0), so nothing is charged where there is nothing
    // to reset.
    if (std::ranges::count(owned.talents, 0) == std::ssize(owned.talents))
        refuse(Error::BadMessage);
    pay(role, {.id = Money::gold, .num = HeroRules::talentResetGold});
    owned.talents.clear();
    // The loop below reads a level for each talent from the list that was just cleared.
    Training::learnOpened(owned);
    hero::TalentsReset reply{.levels = owned.talents, .points = TalentRules::pointsLeft(grown(role, owned))};
    const auto& talents = table<data_card_card>()[owned.card].talent;
    for (size_t i = 0; i < talents.size(); i++)
        reply.talents.push_back(TalentRules::row(talents[i], owned.talents[i]));
    return reply;
}

const Handler handler(shenReset);

}
