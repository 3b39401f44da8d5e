/*
 * Sells the books a message lists; the purse is read afterwards, so the reply shows what the sale
 * left.
 */
#include "network/messages/gong.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/owned/Sale.h"

namespace {

Sold sellBooks(Role& role, const skill::sell& message)
{
    const int64_t earned = sellThings(role, ITEM_TYPE::wuxue, message.ids);
    return {earned, role.get<Purse>().silver};
}

const Handler handler(sellBooks);

}
