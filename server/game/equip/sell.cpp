/*
 * Sells the pieces of equipment named in the message and answers with the proceeds and the silver
 * he has then.
 */
#include "network/messages/equip.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/owned/Sale.h"

namespace {

Sold sellEquipment(Role& role, const sendSellEquipRes& message)
{
    const int64_t earned = sellThings(role, ITEM_TYPE::zhuangbei, message.ids);
    return {earned, role.get<Purse>().silver};
}

const Handler handler(sellEquipment);

}
