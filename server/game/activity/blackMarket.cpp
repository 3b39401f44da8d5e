// The market behind the treasure hunt, which takes its points.
#include "network/messages/activity/treasureHunt.h"
#include "server/Handler.h"
#include "server/game/Exchange.h"
#include "server/game/Habits.h"
#include "server/game/Luck.h"
#include "server/game/Schedule.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

namespace {

using namespace std::chrono_literals;

constexpr std::string_view s_event = "treasureHunt";

struct Market {
    static constexpr auto game = "black_market";
    struct Good {
        RewardTriple thing;
        int price = 0, most = 0, stock = 0;
        void fields(auto& field)
        {
            // The thing's own fields stand beside price, most and stock, not under a name of their
            // own.
            thing.fields(field);
            field("price", price);
            field("most", most);
            field("stock", stock);
        }
    };
    std::vector<Good> goods;
    int parts = 1;
    void fields(auto& field)
    {
        field("goods", goods);
        field("parts", parts);
    }
};

// Describes one good for the page, the purchase and the others' habit alike, so that all three
// count against the same stock and limit.
Bargain bargain(const World& world, int id)
{
    const auto run = Schedule::now(world, s_event);
    if (!run)
        refuse(eventIsOver);
    const auto& goods = luckOf<Market>().goods;
    // Ids count from 1, so 1 means goods[0]. The check has to come before the conversion to
    // size_t, which would turn 0 into a huge index.
    if (id < 1 || id > int(goods.size()))
        refuse(Error::BadMessage);
    const Market::Good& good = goods[size_t(id - 1)];
    // The start of the run goes along so that limit and stock belong to this run and the next
    // begins with full ones.
    return {.shop = "blackMarket",
        .id = id,
        .thing = good.thing,
        .price = {.id = Money::treasurePoints, .num = good.price},
        .per = Per::Run,
        .most = good.most,
        .run = run->began,
        .stock = good.stock};
}

Returned<BlackMarket> enter(Role& role, const blackShopEnter&)
{
    BlackMarket market{.points = held(role, Money::treasurePoints)};
    for (const Market::Good& good : luckOf<Market>().goods) {
        // The place that the good is about to take, counted from 1 as bargain expects it.
        const int id = int(market.goods.size()) + 1;
        const Bargain offer = bargain(role.world, id);
        // What he has bought is worked out from what he still may: a most of 5 with 3 left gives
        // 2.
        market.goods.push_back({.id = id,
            .item = good.thing.id,
            .type = good.thing.type,
            .num = good.thing.num,
            .price = good.price,
            .left = stockOf(role.world, offer),
            .stock = good.stock,
            .bought = good.most - leftOf(role, offer),
            .most = good.most});
    }
    return {market};
}

Returned<BlackMarketPurchase> sell(Role& role, const buyBlackShopGoods& message)
{
    const Bargain offer = bargain(role.world, message.id);
    // The trade comes first because points, stock and limit are read anew for the reply and must
    // show the state after it.
    refuseFull(trade(role, offer, message.num));
    return {{.points = held(role, Money::treasurePoints),
        .place = message.id,
        .left = stockOf(role.world, offer),
        .bought = offer.most - leftOf(role, offer)}};
}

// Bound to the event, since bargain refuses without a run. The dice count from 0 and ids from 1:
// of 10 goods, 0 becomes id 1 and 9 becomes id 10.
const Habit shopping("blackMarket", {.every = 12h, .during = s_event}, [](Role& other) {
    const auto& market = luckOf<Market>();
    const int chosen = 1 + other.world.dice.below(int(market.goods.size()));
    sellToOthers(other.world, bargain(other.world, chosen), market.parts);
});

const Handler entering(enter);
const Handler selling(sell);

}
