// Sells what prestige buys, and the tower's stones and the war's renown: their goods stand in one table.
#include "server/game/Exchange.h"

#include "data/data_shop_jingjichang_shop_jingjichang.h"
#include "network/messages/arena.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

using Goods = data_shop_jingjichang_shop_jingjichang;

// The shop comes from a cast number, so it can be a value that the enum doesn't name; that ends in
// the refusal.
int moneyOf(PrestigeShop shop)
{
    switch (shop) {
    case PrestigeShop::Arena:
        return Money::prestige;
    case PrestigeShop::Tower:
        return Money::spiritStone;
    case PrestigeShop::War:
        return Money::renown;
    }
    refuse(Error::BadMessage);
}

// Every row of the table needs a shop that moneyOf knows, because the list builds all bargains
// before it picks those of one shop.
Bargain bargainOf(const Goods& goods)
{
    return bargainOf(
        goods, "prestige", moneyOf(PrestigeShop(goods.shoptype)), {Per::Ever, Per::Day, Per::Week});
}

exchange::Left stateOf(Role& role, const Bargain& bargain)
{
    return {bargain.id, leftOf(role, bargain), owned(role, bargain.thing)};
}

exchange::List list(Role& role, const exchange::getData& message)
{
    const PrestigeShop shop = message.shop();
    std::vector<Bargain> offered;
    for (const Goods& goods : table<Goods>()) {
        const Bargain bargain = bargainOf(goods);
        // Goods with a limit for good vanish once it is used up. Those limited by day or week stay
        // in the list with 0 left.
        const bool isGone = bargain.per == Per::Ever && leftOf(role, bargain) == 0;
        if (PrestigeShop(goods.shoptype) == shop && !isGone)
            offered.push_back(bargain);
    }
    const int own = role.get<Profile>().level;  // What he may have stands in front.
    // At level 30, goods for levels 10 and 30 both count as 30 and keep the table's order, while
    // those for 40 come behind.
    std::ranges::stable_sort(offered, {}, [own](const Bargain& goods) { return std::max(own, goods.level); });
    exchange::List list{.money = held(role, moneyOf(shop))};
    for (const Bargain& goods : offered)
        list.goods.push_back(stateOf(role, goods));
    return list;
}

exchange::Exchanged sell(Role& role, const exchange::exchange& message)
{
    const Goods* goods = table<Goods>().find(message.id);
    // The id must belong to the shop the message names, whose money the reply shows.
    if (!goods || PrestigeShop(goods->shoptype) != message.shop())
        refuse(Error::BadMessage);
    const Bargain bargain = bargainOf(*goods);
    const auto full = trade(role, bargain, message.num);
    // Read after the trade, so the numbers left, owned and held are the new ones.
    return {stateOf(role, bargain), full, held(role, moneyOf(message.shop()))};
}

const Handler listing(list);
const Handler selling(sell);

}
