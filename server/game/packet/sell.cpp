/*
 * Sells whole stacks from the bag for silver: each listed id gives up its full count at the
 * table's price.
 */
#include "data/data_item_item.h"
#include "network/messages/packet.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

Sold sellAll(Role& role, const sell& message)
{
    auto& bag = role.get<Bag>();
    int64_t earned = 0;
    for (const ObjectId id : parted(message.ids)) {
        const auto* item = table<data_item_item>().find(id);
        if (!item || !item->sale || !bag.counts.contains(item->id))
            refuse(Error::BadMessage);
        const int count = bag.counts.at(item->id);
        bag.take(item->id, count);
        // Widened before multiplying, so that a large stack at a high price can't overflow an int.
        earned += int64_t(item->price) * count;
    }
    role.get<Purse>().silver += earned;
    return {earned, role.get<Purse>().silver};
}

const Handler handler(sellAll);

}
