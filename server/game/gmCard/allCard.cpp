/*
 * Gives the asking developer one of each card that is marked as a hero, except the leads, whether
 * or not he has it already.
 */
#include "data/data_card_card.h"
#include "network/messages/handbook.h"
#include "rules/HeroRules.h"
#include "server/Handler.h"
#include "server/game/Things.h"

static gmAddAllCard::Reply addAll(Role& role, const gmAddAllCard&)
{
    for (const data_card_card& card : table<data_card_card>())
        if (card.hero && !HeroRules::isLead(card.id))
            give(role, {ITEM_TYPE::xiake, card.id});
    return {};
}

static const Handler handler(addAll, Handler::For::Developers);
