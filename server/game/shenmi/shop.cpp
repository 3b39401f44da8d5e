// The mystery shop. Its goods change when the player says so: for nothing now and then, for a token, or for
// gold a few times a day.
#include "network/messages/shenmi.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Daily.h"
#include "server/game/Deeds.h"
#include "server/game/Growing.h"
#include "server/game/Things.h"
#include "server/game/Tries.h"
#include "server/game/activity/Hall.h"
#include "server/game/fmt/Places.h"

#include <algorithm>

namespace {

using namespace shenmi;

constexpr int s_token = 54;  // Of data_item_item.
constexpr int s_soldOut = 2400003, s_noRefresh = 2400005;  // Of the error table.

struct OnSale {
    int id = 0;
    ITEM_TYPE type = {};
    // The item and num are what one purchase gives, money is the id of what it is paid with, and
    // limit is how many purchases one filling of the shelf allows.
    int item = 0, num = 1, money = 1, price = 0, limit = 1;
    double weight = 1;
    void fields(auto& field)
    {
        field("id", id);
        field("type", type);
        field("item", item);
        field("num", num);
        field("money", money);
        field("price", price);
        field("limit", limit);
        field("weight", weight);
    }
};
struct Assortment {
    static constexpr auto section = "mystery_shop";
    // How many goods are on the shelf at once, and what a paid refresh costs.
    int shown = 1, gold = 0;
    std::vector<OnSale> goods;
    void fields(auto& field)
    {
        field("shown", shown);
        field("gold", gold);
        field("goods", goods);
    }
};
struct VipRefreshes {
    static constexpr auto section = "vip";
    // By VIP level: paid refreshes for a day, and how many free ones can gather.
    std::vector<int> paid, free;
    void fields(auto& field)
    {
        field("mystery_shop_refreshes", paid);
        field("mystery_shop_free", free);
    }
};

struct Shelf {
    static constexpr auto part = "mysteryShop";
    std::vector<int> goods;
    std::map<int, int> bought;  // Since they were put there.
    // Up to two gather, one every 7200 seconds; shelfOf raises the limit for VIPs.
    Growing<2, 7200> free;
    Daily<int> paid;
    void fields(auto& field)
    {
        field("goods", goods);
        field("bought", bought);
        field("free", free);
        field("paid", paid);
    }
};

const EventPage page(nbActivityShowType::ShenMi, "mysteryShop", Owes::Nothing);

void fill(Role& role, Shelf& shelf)
{
    const auto& all = rules<Assortment>().goods;
    std::vector<double> weights;
    for (const OnSale& good : all)
        weights.push_back(good.weight);
    // Goods and purchases are cleared together, so a good that comes up again can be bought up to
    // its full limit.
    shelf.goods.clear();
    shelf.bought.clear();
    // The smaller number ends the loop when the rules have fewer goods than places: 8 places and 5
    // goods make a shelf of 5.
    while (int(shelf.goods.size()) < std::min(rules<Assortment>().shown, int(all.size()))) {
        const size_t place = role.world.dice.oneOf(weights);
        // Drawn by weight. A drawn good's weight becomes 0, so it can't come up twice on one
        // shelf.
        weights[place] = 0;
        shelf.goods.push_back(all[place].id);
    }
}

// Every request starts here, so the checks that the shop is open for the player come before his
// shelf is touched.
Shelf& shelfOf(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::ShenMi_Shop);
    page.run(role);
    auto& shelf = role.get<Shelf>();
    // raise takes what goes beyond the basic limit: a VIP level with 3 free refreshes against the
    // basic 2 gives 1. It is worked out on each visit, so a new VIP level counts from the next
    // request.
    shelf.free.raise(byVip(role, rules<VipRefreshes>().free) - shelf.free.most);
    // The first filling costs nothing and isn't counted as a refresh.
    if (shelf.goods.empty())
        fill(role, shelf);
    return shelf;
}

int paidLeft(Role& role, Shelf& shelf)
{
    // Doesn't go below 0, even if the rules come to allow fewer than were already used today.
    return std::max(0, byVip(role, rules<VipRefreshes>().paid) - *shelf.paid);
}

RefreshType nextRefresh(Role& role, Shelf& shelf)
{
    // Free goes before the token and the token before gold. The reply and the refresh itself both
    // ask here, so what the player is shown is what he will be charged.
    return shelf.free.now() > 0   ? RefreshType::Free
        : held(role, s_token) > 0 ? RefreshType::Token
                                  : RefreshType::Gold;
}

void refresh(Role& role, Shelf& shelf)
{
    switch (nextRefresh(role, shelf)) {
    case RefreshType::Free:
        shelf.free.add(-1);
        break;
    case RefreshType::Token:
        pay(role, {.id = s_token, .num = 1});
        break;
    default:
        // Checked before paying, so a refused refresh takes no gold and leaves the shelf as it is.
        if (paidLeft(role, shelf) < 1)
            refuse(s_noRefresh);
        pay(role, {.id = Money::gold, .num = rules<Assortment>().gold});
        ++*shelf.paid;
    }
    // Only after the payment, because the old goods and what was bought of them are lost here.
    fill(role, shelf);
    count(role, Deed::MysteryShopRefresh);
}

int leftOf(Shelf& shelf, const OnSale& good)
{
    // For a good that wasn't bought yet, [] adds a 0. The answer stays at 0 if the rules lower the
    // limit below what was bought.
    return std::max(0, good.limit - shelf.bought[good.id]);
}

Goods list(Role& role, const getData& message)
{
    Shelf& shelf = shelfOf(role);
    // The refresh comes first, so the reply shows the new goods and what the next refresh will
    // cost.
    if (message.refresh == getData::Refresh)
        refresh(role, shelf);
    Goods list{.next = shelf.free.untilNext(),
        .soulJade = held(role, Money::soulJade),
        .spiritJade = held(role, Money::spiritJade),
        .refresh = nextRefresh(role, shelf),
        .price = rules<Assortment>().gold,
        .mostFree = shelf.free.limit(),
        .paidLeft = paidLeft(role, shelf)};
    // The count is of whatever the next refresh uses up: free ones, tokens or gold.
    list.count = list.refresh == RefreshType::Free ? shelf.free.now()
        : list.refresh == RefreshType::Token       ? held(role, s_token)
                                                   : held(role, Money::gold);
    for (const int id : shelf.goods) {
        // A shelf can still hold an id that the rules no longer have; it is left out of the list.
        const auto good = std::ranges::find(rules<Assortment>().goods, id, &OnSale::id);
        if (good != rules<Assortment>().goods.end())
            list.goods.push_back(
                {id, good->item, good->type, good->num, good->money, good->price, leftOf(shelf, *good)});
    }
    return list;
}

FreeRefreshes verify(Role& role, const checkTime&)
{
    Shelf& shelf = shelfOf(role);
    return {shelf.free.untilNext(), shelf.free.now()};
}

Exchanged sell(Role& role, const exchange& message)
{
    Shelf& shelf = shelfOf(role);
    const auto& all = rules<Assortment>().goods;
    const auto good = std::ranges::find(all, message.id, &OnSale::id);
    // An unknown id is a bad message, while a known good that isn't on the shelf may come from a
    // list shown before a refresh and gets the milder refusal.
    if (good == all.end())
        refuse(Error::BadMessage);
    if (!std::ranges::count(shelf.goods, message.id))
        refuseOld();
    if (leftOf(shelf, *good) < 1)
        refuse(s_soldOut);
    const RewardTriple thing{good->type, good->item, good->num};
    Exchanged sold{.fullBags = fullBags(role, {thing})};
    // With full bags nothing is paid, given or counted, and the reply names the bags.
    if (sold.fullBags.empty()) {
        // Payment goes first, so that a refusal there leaves neither the thing nor a counted
        // purchase.
        pay(role, {.id = good->money, .num = good->price});
        give(role, thing);
        shelf.bought[good->id]++;
        count(role, Deed::MysteryShopBuy);
    }
    // Read after the sale, so the reply has the new amounts; if the bags were full they are
    // unchanged.
    sold.soulJade = held(role, Money::soulJade);
    sold.spiritJade = held(role, Money::spiritJade);
    sold.left = leftOf(shelf, *good);
    return sold;
}

const Handler listing(list);
const Handler verifying(verify);
const Handler selling(sell);

}
