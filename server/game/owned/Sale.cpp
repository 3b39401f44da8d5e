/*
 * Sells the listed things one by one through the Keeper of their type and pays once at the end.
 */
#include "server/game/owned/Sale.h"

#include "network/messages/Ids.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

int64_t sellThings(Role& role, ITEM_TYPE type, std::string_view ids)
{
    const Keeper::Leaving& thing = Keeper::of(type)->leaving;
    int64_t earned = 0;
    for (const ObjectId id : parted(ids)) {
        // Asked before remove, since it looks the thing up.
        const int64_t price = thing.worth(role, id).silver;
        if (price <= 0 || !thing.may(role, id))
            refuse(Error::BadMessage);
        thing.remove(role, id);
        earned += price;
    }
    role.get<Purse>().silver += earned;
    return earned;
}
