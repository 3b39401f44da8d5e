/*
 * Lists the shop's goods with what a role may still buy today, offers one more of an item at its
 * present price, and sells. All three handlers go through stateOf, which joins the day's purchases
 * with the limit for the role's vip level; the sale alone raises the day's count. The client sends
 * the sum it expects, and a purchase goes through when this matches the server's own.
 */
#include "data/data_item_item.h"
#include "data/data_shop_shop.h"
#include "network/messages/shop.h"
#include "rules/RisingPrice.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Daily.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

constexpr int s_otherPrice = 400007, s_soldOut = 400008;

struct Purchases {
    static constexpr auto part = "purchases";
    Daily<std::map<int, int>> today;  // By the good's row.
    void fields(auto& field) { field("today", today); }
};

GoodsState stateOf(Role& role, const data_shop_shop& goods)
{
    GoodsState state{.hadBuy = (*role.get<Purchases>().today)[goods.id], .hadCnt = held(role, goods.itemid)};
    // Goods without limits leave max at its default, and the callers take a negative max for
    // unlimited.
    if (goods.arr_number) {
        const auto& limits = *goods.arr_number;
        // A vip level beyond the list takes its last entry: with six limits, level 9 reads index
        // 5.
        state.max = limits[std::min(size_t(role.get<Profile>().vip), limits.size() - 1)];
        state.cnt = std::max(0, state.max - state.hadBuy);
    }
    return state;
}

ShopList goods(Role& role, const getShopList&)
{
    ShopList list;
    for (const auto& row : table<data_shop_shop>()) {
        list.goods.push_back({row.id, row.itemid, row.price, row.addprice, row.maxN, row.coin});
        list.states[row.id] = stateOf(role, row);
    }
    return list;
}

SaleOffer offer(Role& role, const getItemSaleData& message)
{
    const auto& all = table<data_shop_shop>();
    const auto goods = std::ranges::find(all, message.id, &data_shop_shop::itemid);
    if (goods == all.end())
        refuse(Error::BadMessage);
    const GoodsState state = stateOf(role, *goods);
    const RisingPrice price{goods->price, goods->addprice, goods->maxN};
    return {{goods->id, price.after(state.hadBuy), goods->coin, role.get<Purse>().gold,
                state.max < 0 ? -1 : state.cnt},
        int(state.hadCnt)};
}

// Whatever else he wants to use at once lies in the bag.
RewardTriple bought(const data_item_item& item, int count, bool atOnce)
{
    constexpr int stamina = 1, endurance = 2;  // What the item restores.
    // Three items with 20 in para2 become 60 of the money itself, and no item is given.
    if (atOnce && (item.effecttype == stamina || item.effecttype == endurance))
        return {.id = item.effecttype == stamina ? Money::stamina : Money::endurance,
            .num = (*item.para2)[0] * count};
    return {ITEM_TYPE(item.type), item.id, count};
}

GoodsBought purchase(Role& role, const buy& message)
{
    const auto* goods = table<data_shop_shop>().find(message.id.integer());
    const int64_t wanted = message.n.integer();
    constexpr int most = 1'000'000;  // Where there is no limit; more than that can't be counted.
    // Checked in 64 bits before the narrowing to int, so a huge count can't wrap round into a
    // valid one.
    if (!goods || wanted < 1 || wanted > most || message.coinType.integer() != goods->coin)
        refuse(Error::BadMessage);
    const int count = int(wanted);
    const GoodsState before = stateOf(role, *goods);
    if (before.max >= 0 && count > before.cnt)
        refuse(s_soldOut);
    const RisingPrice price{goods->price, goods->addprice, goods->maxN};
    // At 20 and 10 more each time, three after two bought cost 40, 50 and 60: 150.
    const int64_t sum = price.ofNext(count, before.hadBuy);
    if (message.coin.integer() != sum)  // Another day has begun, or he bought with another device.
        refuse(s_otherPrice);

    const RewardTriple thing = bought(table<data_item_item>()[goods->itemid], count, message.auto_ == 1);
    // Full bags are no refusal: nothing is paid, given or counted, and the reply names them beside
    // the unchanged state.
    const auto full = fullBags(role, {thing});
    if (full.empty()) {
        pay(role, {.id = goods->coin, .num = int(sum)});
        give(role, thing);
        (*role.get<Purchases>().today)[goods->id] += count;
    }
    const MoneyLeft money = moneyLeft(role);
    return {stateOf(role, *goods), money.gold, money.silver, full};
}

const Handler listing(goods);
const Handler offering(offer);
const Handler selling(purchase);

}
