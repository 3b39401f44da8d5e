/*
 * Sells the heroes that a message names and answers with the silver earned and the purse's silver
 * afterwards.
 */
#include "network/messages/card.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/owned/Sale.h"

namespace {

Sold sellHeroes(Role& role, const sendSellCardRes& message)
{
    const int64_t earned = sellThings(role, ITEM_TYPE::xiake, message.ids);
    return {earned, role.get<Purse>().silver};
}

const Handler handler(sellHeroes);

}
