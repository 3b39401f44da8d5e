/*
 * Lists what one way of paying has on sale, together with the player's level, card and gold.
 * Crediting has to come first, since it can change the level, the counts of purchases and the
 * purse that are read after it. The month card is left out of the list and sent in its own field.
 */
#include "constant/Things.h"
#include "network/messages/iap.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/iap/Recharge.h"

namespace {

RechargeList list(Role& role, const GameIap::main& message)
{
    Recharge::credit(role);
    RechargeList reply{.vipData = Recharge::vipOf(role), .extend = role.world.settings.open};
    auto& bought = role.get<Recharges>().bought;
    for (const auto& tier : table<Recharge::Tier>()) {
        if (tier.payway == message.payway && tier.open == 1 && tier.index != MonthCardTYPE)
            reply.list.push_back({.index = tier.index,
                .type = Recharge::Gold,
                .cnt = bought.contains(tier.id) ? bought[tier.id] : 0,
                .coinnum = tier.coinnum});
    }
    reply.yueData = Recharge::cardOnSale(role, message.payway).value_or(RechargeList::MonthCard());
    reply.curGold = role.get<Purse>().gold;
    return reply;
}

const Handler handler(list);

}
