// The limited-time shop sells for gold, the points mall for the points that recharges bring while it's open.
#include "network/messages/activity/limitedShops.h"
#include "rules/LimitedGoods.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Exchange.h"
#include "server/game/Habits.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/fmt/Places.h"

#include <algorithm>

namespace {

using LimitedRules::Goods;

constexpr int s_vipTooLow = 1900003;  // Of the error table.

// Both lists hold ids of the goods table. The parts are for the other players' purchases, one
// number for each shop.
struct Assortment {
    static constexpr auto section = "limited_shops";
    std::vector<int> shop, mall;
    int points = 1, parts = 1, mallParts = 1;
    void fields(auto& field)
    {
        field("shop", shop);
        field("mall", mall);
        field("points", points);
        field("parts", parts);
        field("mall_parts", mallParts);
    }
};

// The days are kept by the shop's name, so looking at one shop doesn't open the other for buying.
struct ShopsSeen {
    static constexpr auto part = "shopsSeen";
    std::map<std::string, CountedDay> days;  // When the player was last told what there is.
    Daily<int64_t> recharged;  // Gold whose points were given.
    void fields(auto& field)
    {
        field("days", days);
        field("recharged", recharged);
    }
};

// One type serves both shops. They differ in their name, page, money and list of goods; what else
// differs follows from isMall().
struct Shop {
    std::string name;
    EventPage page;
    int money;
    // A pointer to the member, not to the goods themselves: the list is looked up in the rules
    // each time it is needed.
    std::vector<int> Assortment::*goods;

    bool isMall() const { return money == Money::points; }
    // Used for showing, selling and the other players alike, so all see the same price and stock.
    // In the mall the table's price is multiplied: with points at 10, goods of 30 cost 300. The
    // shop's factor is 1. Daily goods are limited by day, the rest by run, and the most he may buy
    // depends on his VIP level.
    Bargain bargain(Role& role, const Goods& goods) const
    {
        return {.shop = name,
            .id = goods.id,
            .thing = {ITEM_TYPE(goods.type), goods.itemid, goods.num},
            .price = {.id = money, .num = goods.price * (isMall() ? rules<Assortment>().points : 1)},
            .per = LimitedRules::isDaily(goods) ? Per::Day : Per::Run,
            .most = LimitedRules::mostFor(role.get<Profile>().vip, goods),
            .run = page.run(role).began,
            .stock = goods.sum1};
    }
    LimitedGoods list(Role& role) const
    {
        const auto time = page.time(role);
        // Notes that he has seen today's goods; sell relies on it.
        role.get<ShopsSeen>().days[name].renew();
        LimitedGoods list{.sDate = milliseconds(time.from),
            .eDate = milliseconds(lastSecond(time)),
            .countDown = page.run(role).left * int64_t(1000),
            .point = isMall() ? held(role, money) : 0,
            .vipLevel = role.get<Profile>().vip};
        for (const int id : rules<Assortment>().*goods) {
            const Bargain bargain = this->bargain(role, table<Goods>()[id]);
            // One is what is left for all, the other what he may still buy himself. num1 is set
            // only if neither has run out.
            const int left = stockOf(role.world, bargain), mine = leftOf(role, bargain);
            list.toolsList.push_back({.id = id,
                .leftNum = left,
                .canBuyNum = mine,
                .hasNum = owned(role, bargain.thing),
                .num1 = left > 0 && mine > 0,
                .needPoint = isMall() ? bargain.price.num : 0});
        }
        return list;
    }
    LimitedPurchase sell(Role& role, int id, int count) const
    {
        page.run(role);
        // The id comes from the client. It must be in this very shop's list, so goods of the mall
        // can't be had for gold by sending their id here, and the table is read only after that.
        if (!std::ranges::count(rules<Assortment>().*goods, id))
            refuse(Error::BadMessage);
        // Before he has asked for the list today nothing is sold, so list must come first after
        // each change of day.
        if (!role.get<ShopsSeen>().days[name].isNow())
            return {.isOtherDay = 0};
        const Goods& goods = table<Goods>()[id];
        // The goods' own VIP level is asked for in the shop alone; in the mall VIP counts through
        // the limit in bargain.
        if (!isMall() && role.get<Profile>().vip < goods.vip)
            refuse(s_vipTooLow);
        // What comes back are the bags without room, none if the trade went through. The gold is
        // read after it, so it is what he has left.
        auto full = trade(role, bargain(role, goods), count);
        return {.checkBagList = std::move(full), .gold = held(role, Money::gold)};
    }
    void sellToOther(Role& other) const
    {
        const auto& all = rules<Assortment>().*goods;
        // Every entry of the list has the same chance, and the list must not be empty.
        const int chosen = all[size_t(other.world.dice.below(int(all.size())))];
        const auto& rule = rules<Assortment>();
        sellToOthers(
            other.world, bargain(other, table<Goods>()[chosen]), isMall() ? rule.mallParts : rule.parts);
    }
};
const Shop s_shop{"limitedShop", {nbActivityShowType::xianshiShop, "limitedShop", Owes::Nothing}, Money::gold,
    &Assortment::shop};
const Shop s_mall{"creditShop", {nbActivityShowType::creditShop, "creditShop", Owes::Nothing}, Money::points,
    &Assortment::mall};

const Adds<Deed> points([](Role& role, Deed& deed) {
    if (deed != Deed::Recharge)
        return;
    // The day's total, not the single payment: the next line has to find out how much of it is
    // new.
    const int64_t today = (*role.get<Deeds>().today)[int(deed)];
    // If 100 of today's gold has been counted and the total is now 160, the exchange returns 100,
    // stores 160 and leaves 60. Called again with no new gold, it gives 0.
    const int64_t gold = today - std::exchange(*role.get<ShopsSeen>().recharged, today);
    // Asked only after the total was stored. Gold paid while the mall is closed is thus counted as
    // dealt with, and brings no points when it opens later that day.
    if (s_mall.page.isOpen(role))
        give(role, {.id = Money::points, .num = int(gold)});
});

// The name of the event ties the habit to its shop: the others buy twice a day, and while it's on.
const Habit shopping("limitedShop", {.every = std::chrono::hours(12), .during = "limitedShop"},
    [](Role& other) { s_shop.sellToOther(other); });
const Habit exchanging("creditShop", {.every = std::chrono::hours(12), .during = "creditShop"},
    [](Role& other) { s_mall.sellToOther(other); });

Returned<LimitedGoods> showShop(Role& role, const xianshiShopSystem::getBaseInfo&)
{
    return {s_shop.list(role)};
}
Returned<LimitedGoods> showMall(Role& role, const creditShopSystem::getBaseInfo&)
{
    return {s_mall.list(role)};
}
Returned<LimitedPurchase> buy(Role& role, const xianshiShopSystem::getReword& message)
{
    needOpen(role, OPENCHECK_TYPE::SHOP);
    return {s_shop.sell(role, message.id, message.count)};
}
Returned<LimitedPurchase> exchange(Role& role, const creditShopSystem::getReword& message)
{
    return {s_mall.sell(role, message.id, message.count)};
}

const Handler showingShop(showShop);
const Handler showingMall(showMall);
const Handler selling(buy);
const Handler exchanges(exchange);

}
