/*
 * Buys more room for one of the role's bags, then looks at that bag afresh so the reply shows it
 * as the purchase left it.
 */
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"

namespace {

BagExtended buy(Role& role, const extendBag& message)
{
    const auto type = BAG_TYPE(message.type.integer());
    const int paid = extend(role, type);
    const auto bag = look(role, type);
    return {bag.room, paid, role.get<Purse>().gold, bag.cost, bag.size};
}

const Handler handler(buy);

}
