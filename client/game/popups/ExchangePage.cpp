/*
 * Sells the goods of one prestige shop. The page asks the server for the goods, joins each one in
 * the reply with its row in the local shop table and hands the result to an ExchangeList. A
 * purchase goes from the list's callback to the server, and its reply goes back into the list. The
 * money in a reply is also passed to the owner through m_moneyChanged.
 */
#include "game/popups/ExchangePage.h"

#include "data/data_error_error.h"
#include "data/data_shop_jingjichang_shop_jingjichang.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/owned/Things.h"
#include "game/popups/LackBagSpaceLayer.h"

namespace {

ExchangeList::Shop shopOf(PrestigeShop shop)
{
    constexpr int s_lacking = 100015;
    switch (shop) {
    case PrestigeShop::Arena:
        return {.coin = "icon_shengwang.png", .tooDear = "@PrestigeNotEnough"};
    case PrestigeShop::Tower:
        return {.coin = ResMgr::getMoneyImage(11),
            .tooDear = table<data_error_error>()[s_lacking].prompt,
            .tooLow = "@ExchangeLevel"};
    case PrestigeShop::War:
        return {.coin = "icon_weigwang.png", .tooDear = "@NotEnoughWeiwang"};
    }
    return {};
}

}

// The comma expression gives the page its size before the list is added as its child.
ExchangePage::ExchangePage(
    Game& game, Size size, PrestigeShop shop, std::function<void(int64_t money)> moneyChanged)
    : m_game(game)
    , m_shop(shop)
    , m_moneyChanged(std::move(moneyChanged))
    , m_list((setSize(size),
          add<ExchangeList>(game, size, shopOf(shop),
              [this](const ExchangeGoods& goods, int count) { exchange(goods, count); })))
    , m_refresher(add<Refresher>(game, exchange::getData{shop}))
{
    // The handler is bound to the kind of message, so the shop named in the question decides
    // whether a reply is for this page.
    game.server.onReply<exchange::getData>(
        *this, [this](const exchange::List& list, const exchange::getData& asked) {
            if (asked.shop() == m_shop)
                show(list);
        });
}

void ExchangePage::ask()
{
    m_refresher.askSeen([](const Failure& failure) { failure.alert(); });
}

void ExchangePage::show(const exchange::List& reply)
{
    // Indexed by the row's type1 less one: 2 gives "@ToDay", and anything outside 1 to 3 makes
    // at() throw. The views point at literals, so the goods may outlive this array.
    constexpr std::array<std::string_view, 3> s_periods{"@Total", "@ToDay", "@Week"};
    std::vector<ExchangeGoods> goods;
    // Keeps the server's order and leaves out goods whose id the local table doesn't have.
    for (const exchange::Left& state : reply.goods)
        if (const auto* row = table<data_shop_jingjichang_shop_jingjichang>().find(state.id))
            goods.push_back(goodsOf(*row, state, s_periods));
    m_list.show(std::move(goods), reply.money);
    m_moneyChanged(reply.money);
}

void ExchangePage::exchange(const ExchangeGoods& goods, int count)
{
    m_game.server.send(
        exchange::exchange{goods.id, m_shop, count}, *this,
        [this, goods, count](const exchange::Exchanged& reply) {
            // Full bags come as an ordinary reply, not as a Failure; the list and the money then
            // stay as they are.
            if (!reply.fullBags.empty())
                return LackBagSpaceLayer::open(m_game, reply.fullBags);
            outdateThings(m_game);
            m_list.exchanged(goods, count, reply.goods.left, reply.goods.had, reply.money);
            m_moneyChanged(reply.money);
        },
        [this](const Failure& failure) {
            outdateThings(m_game);
            failure.tip();
        });
}
