/*
 * Sells goods for points inside an activity page. The market is fetched first, and the layer is
 * added only when it has come; from then on MarketLayer holds the one copy that rows, limits and
 * prices are read from. Each reply to blackShopEnter replaces that copy, while a purchase changes
 * only the points and the good it concerns. Whenever the goods are shown again, the page is told
 * the points.
 */
#include "game/nbactivity/BlackMarket.h"

#include "data/Texts.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/RewardMsgBox.h"
#include "network/messages/activity/treasureHunt.h"
#include "utility/CountBox.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/heishi_duihuan_item.h"
#include "layouts/nbhuodong/heishi_layer.h"

namespace {

using common::getLanguageString;

constexpr int s_soldOut = 2400003, s_tooDear = 1500710;  // Of the error table.
constexpr int s_points = 15;  // Of the item table: what a hunt brings.

RewardEntry thingOf(const BlackMarket::Good& good, int times = 1)
{
    return RewardEntry{.type = good.type, .id = good.item, .num = good.num}.times(times);
}

class GoodRow final : public Node {
public:
    // The taps read m_good when they happen, so a row that is refreshed with another good buys and
    // describes that one.
    GoodRow(Game& game, std::function<void(int id)> buy)
    {
        m_layout.exchangeBtn.onTap([this, buy] { buy(m_good.id); });
        addPressListener(m_layout.itemIcon, [this, &game] { ItemInformation::open(game, thingOf(m_good)); });
    }
    void refresh(const BlackMarket::Good& good)
    {
        const auto counts = [](std::string_view key, int now, int all) {
            return getLanguageString(key) + std::to_string(now) + "/" + std::to_string(all);
        };
        m_good = good;
        m_layout.itemIcon.refreshIcon(thingOf(good));
        showName(m_layout.name_lbl, thingOf(good));
        m_layout.cost_name.setText(getLanguageString("@tbexchangerequest", good.price));
        m_layout.exchange_num.setText(counts("@blackmarketall", good.left, good.stock));
        m_layout.exchange_num_sing.setText(counts("@blackmarketone", good.bought, good.most));
    }

private:
    BlackMarket::Good m_good;
    NbhuodongHeishiDuihuanItemLayout m_layout{*this};
};

class MarketLayer final : public ShadeLayer {
public:
    // The size is set within the initializer of m_layout, so that the layout is built on a node
    // that already has it. The list comes last, as its functions use the market and the layout.
    MarketLayer(Game& game, Size place, const BlackMarket& market, std::function<void(int64_t)> changed)
        : ShadeLayer({0, 0, 0, 0})
        , m_game(game)
        , m_changed(std::move(changed))
        , m_layout((setSize(place), *this))
        , m_list(addRows<GoodRow>(
              m_layout.listView_node, 0,
              [this](GoodRow& row, int i) { row.refresh(m_market.goods[size_t(i)]); },
              [this] { return std::make_unique<GoodRow>(m_game, [this](int id) { choose(id); }); }))
    {
        m_layout.refreshBtn.onTap([this] { close(); });
        // Also catches the replies that the Refresher asks for, so the goods on the screen follow
        // the server without further code.
        game.server.onReply<blackShopEnter>(
            *this, [this](const BlackMarket& reply, const blackShopEnter&) { show(reply); });
        show(market);
        fadeUp(*this);
    }

private:
    void show(const BlackMarket& market)
    {
        m_market = market;
        m_list.resetListByNumChange(int(market.goods.size()));
        showGoods();
    }
    void showGoods()
    {
        m_list.reloadData();
        m_layout.jifen_num.setText(getLanguageString("@tbjf", m_market.points));
        m_changed(m_market.points);
    }
    BlackMarket::Good* find(int id)
    {
        // The pointer leads into m_market.goods and holds only until the next show() replaces
        // them, so it is not to be kept across a request.
        const auto good = std::ranges::find(m_market.goods, id, &BlackMarket::Good::id);
        return good == m_market.goods.end() ? nullptr : &*good;
    }

    // The smaller of what the player may still buy and what the stock still has: with most 5,
    // bought 3 and left 1 it is 1. A good that has gone from the market counts as 0, which choose
    // treats as sold out.
    int left(int id)
    {
        const BlackMarket::Good* good = find(id);
        return good ? std::min(good->most - good->bought, good->left) : 0;
    }

    void choose(int id)
    {
        if (left(id) <= 0)
            return ResMgr::showErr(s_soldOut);
        // find can't fail here, since left was above 0. The good is copied because the market may
        // be replaced while the count box is open.
        const BlackMarket::Good good = *find(id);
        if (m_market.points < good.price)
            return ResMgr::showErr(s_tooDear);
        // A function and not a fixed value, so each call reckons with the present stock and
        // points. With 100 points, a price of 30 and 5 left, at most 3 can be bought. The price is
        // taken as at least 1 so that a free good doesn't divide by zero.
        const auto offer = [this, good] {
            const int most = int(std::min<int64_t>(left(good.id), m_market.points / std::max(1, good.price)));
            return CountBox::Params{.name = getLanguageString("@ExchangeNumber", thingOf(good).shownName()),
                .have = getLanguageString("@ArenaExchange", most),
                .most = most,
                .beyond = "@MaxExchange",
                .cost = [price = good.price](int count) { return int64_t(price) * count; },
                .coin = ResMgr::getMoneyImage(s_points)};
        };
        CountBox::open(offer, *this, [this, id](int count) { buy(id, count); });
    }
    void buy(int id, int count)
    {
        m_game.server.send(
            buyBlackShopGoods{id, count}, *this,
            [this, id, count](const BlackMarketPurchase& purchase) {
                // The reply carries the new totals, not differences, so they are set and not
                // added. The good may have vanished from the market meanwhile; then only the
                // points change and no reward is shown.
                outdateThings(m_game);
                m_market.points = purchase.points;
                if (BlackMarket::Good* good = find(id)) {
                    good->left = purchase.left;
                    good->bought = purchase.bought;
                    RewardMsgBox::open(m_game, {.cellDatas = {thingOf(*good, count)}});
                }
                showGoods();
            },
            [this](const Failure& failure) {
                // After a failure it is unknown whether the purchase took place, as the answer
                // alone may be lost. So the owned things count as outdated and the market is asked
                // for again.
                failure.tip();
                outdateThings(m_game);
                m_refresher.ask();
            });
    }

    Game& m_game;
    const std::function<void(int64_t)> m_changed;
    BlackMarket m_market;
    Refresher& m_refresher{add<Refresher>(m_game, blackShopEnter())};
    NbhuodongHeishiLayerLayout m_layout;
    TableViewExt& m_list;
};

}

void openBlackMarket(Game& game, Node& page, std::function<void(int64_t points)> changed)
{
    game.server.send(
        blackShopEnter(), page,
        [&game, &page, changed](const BlackMarket& market) {
            // The page owns both the request and the layer, and the layer takes the page's size as
            // it is when the answer comes.
            page.add(std::make_unique<MarketLayer>(game, page.size(), market, changed), 1);
        },
        [](const Failure& failure) { failure.tip(); });
}
