// Sells what the tournament's honour buys.
#include "data/data_biwu_shop_biwu_shop.h"
#include "network/messages/tournament.h"
#include "server/Handler.h"
#include "server/game/Exchange.h"
#include "server/game/Things.h"
#include "server/game/fmt/Places.h"

using namespace biwuSystem;

namespace {

// Stands before the list and the sale alike, so a role for whom the tournament isn't open gets
// neither.
void mayVisit(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::BiWu);
}

Bargain bargainOf(const data_biwu_shop_biwu_shop& goods)
{
    return bargainOf(goods, "tournament", Money::honour, {Per::Ever, Per::Week, Per::Day});
}

HonourGoods list(Role& role, const getExchangeList&)
{
    mayVisit(role);
    HonourGoods list{.honour = held(role, Money::honour)};
    for (const auto& goods : table<data_biwu_shop_biwu_shop>()) {
        const Bargain bargain = bargainOf(goods);
        const int left = leftOf(role, bargain);
        // What is sold only once disappears when none is left. Goods by the week or day stay in
        // the list with 0 left, as they come back.
        if (left != 0 || bargain.per != Per::Ever)
            list.goods.push_back({goods.id, left, owned(role, bargain.thing)});
    }
    return list;
}

// An unknown id is refused before any trade. The honour in the reply is read after the trade, so
// it is what remains.
HonourSpent sell(Role& role, const exChangeItem& message)
{
    mayVisit(role);
    const auto* goods = table<data_biwu_shop_biwu_shop>().find(message.id);
    if (!goods)
        refuse(Error::BadMessage);
    const auto full = trade(role, bargainOf(*goods), message.num);
    return {full, held(role, Money::honour)};
}

const Handler listing(list);
const Handler selling(sell);

}
