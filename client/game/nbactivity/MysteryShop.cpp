// The mystery shop: its goods change for nothing now and then, for a token, or for gold.
#include "data/Texts.h"
#include "engine/RichText.h"
#include "game/GameStateManager.h"
#include "game/nbactivity/Hall.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardInfoMsgBox.h"
#include "network/messages/shenmi.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"
#include "utility/richtext/richText.h"

#include "layouts/nbhuodong/shenmi_duihuan_item.h"
#include "layouts/nbhuodong/shenmi_gold_msgBox.h"
#include "layouts/nbhuodong/shenmi_layer.h"

namespace {

using common::getLanguageString;
using shenmi::Good;
using shenmi::RefreshType;

constexpr int s_noneFree = 2400010, s_noneForGold = 2400005;  // Of the error table.

// One currency that goods can cost: its id as Good::money gives it, the text key and picture for a
// row, and the error shown when the player has too little.
struct Coin {
    int id;
    std::string_view name, picture;
    int lacking;  // Of the error table.
};
// Gold must stay first: coinOf() falls back to this entry, and the gold checks take their error
// from s_coins[0].
constexpr Coin s_coins[]{{1, "@Goldlabel", "theme/gold.png", 100004},
    {2, "@SilverCoin", "theme/silver.png", 1407}, {10, "@Spirit", "icon_hunyu.png", 1500},
    {16, "@lingyu", "icon_chonghun.png", 1501}};

// Money with an id outside the table is treated as gold, so the caller gets a valid reference in
// every case. The result points into the static table and does not expire.
const Coin& coinOf(const Good& good)
{
    const auto coin = std::ranges::find(s_coins, good.money, &Coin::id);
    return coin == std::end(s_coins) ? s_coins[0] : *coin;
}

RewardEntry thingOf(const Good& good)
{
    return {.type = good.type, .id = good.itemId, .num = good.num};
}

// A reusable row of the list. It keeps a copy of the good it shows, and its handlers read that
// copy when touched, so after refresh() they act on the new good and not on the one the row was
// first filled with.
class GoodRow final : public Node {
public:
    GoodRow(Game& game, std::function<void(int id)> buy)
    {
        m_layout.exchangeBtn.onTap([this, buy] { buy(m_good.id); });
        addPressListener(m_layout.itemIcon, [this, &game] { ItemInformation::open(game, thingOf(m_good)); });
    }
    void refresh(const Good& good)
    {
        m_good = good;
        const Coin& coin = coinOf(good);
        m_layout.itemIcon.refreshIcon({.type = good.type, .id = good.itemId, .iconNum = good.num});
        showName(m_layout.name_lbl, thingOf(good));
        m_layout.cost_name.setText(getLanguageString(coin.name));
        m_layout.cost_icon.setPicture(coin.picture);
        m_layout.cost_num.setText(std::to_string(good.price));
        m_layout.exchange_num.setText(getLanguageString("@ExchangeTime") + std::to_string(good.upLimit));
        // upLimit is the number of exchanges left, which buy() in the page lowers from the reply;
        // at 0 the button is disabled.
        m_layout.exchangeBtn.setEnabled(good.upLimit > 0);
    }

private:
    Good m_good;
    NbhuodongShenmiDuihuanItemLayout m_layout{*this};
};

// Asks before gold is spent.
class GoldBox final : public ShadeLayer {
public:
    // The good is read during construction. The confirm handler keeps its own copy of the price,
    // so the caller's good may change or go while the box is open.
    GoldBox(Game& game, const Good& good, std::function<void()> confirmed)
    {
        Node& text = m_layout.tip_base_node.add(getRichText(
            readMarkup(getLanguageString("@BuyItemCostTips", good.price, thingOf(good).shownName())), 420));
        text.setAnchor(0.5f, 0.5f);
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.cancelBtn.onTap([this] { close(); });
        m_layout.confirmBtn.onTap([this, &game, price = good.price, confirmed] {
            // Gold is compared on confirmation, not on opening, since the balance can change in
            // between. With too little gold the error appears and the box stays open.
            if (game.player.m_gold < price)
                return ResMgr::showErr(s_coins[0].lacking);
            close();
            confirmed();
        });
        popUp(m_window);
    }

private:
    // Declared before m_layout, which is built inside this frame; members are initialised in the
    // order of declaration.
    Node& m_window{addFrame({500, 300})};
    NbhuodongShenmiGoldMsgBoxLayout m_layout{m_window};
};

// Everything shown comes from m_shop. A full reply replaces it through show(), while the
// free-refresh poll and a purchase patch single fields and redraw just the parts concerned. A tap
// on a row goes through choose(), which checks the cost, and then buy().
class MysteryShopPage final : public HallPage {
public:
    static auto asks() { return std::tuple(shenmi::getData()); }

    // The row callbacks look up m_shop.goods by index at the time of the call, so they follow
    // whatever list is current. m_list needs m_layout.listView_node and is therefore declared
    // after m_layout.
    explicit MysteryShopPage(const HallPlace& place)
        : HallPage(place)
        , m_list(addRows<GoodRow>(
              m_layout.listView_node, 0,
              [this](GoodRow& row, int i) { row.refresh(m_shop.goods[size_t(i)]); },
              [this] { return std::make_unique<GoodRow>(m_game, [this](int id) { choose(id); }); }))
    {
        m_layout.refreshBtn.onTap([this] { refresh(); });
        m_layout.lianhuaBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_LIANHUALU); });
    }
    void show(const shenmi::Goods& shop)
    {
        // A reply may come without paidLeft. The last known number is then carried over, because
        // assigning the whole shop would wipe it. A present 0 counts as a value and replaces the
        // old one.
        const auto paidLeft = shop.paidLeft ? shop.paidLeft : m_shop.paidLeft;
        m_shop = shop;
        m_shop.paidLeft = paidLeft;
        showJades();
        showRefresh();
        // The row count must be set to the new list before the reload, since the rows index
        // straight into goods.
        m_list.resetListByNumChange(int(m_shop.goods.size()));
        m_list.reloadData();
    }

private:
    void showJades()
    {
        m_layout.hunyu_num.setText(std::to_string(m_shop.soulJade));
        m_layout.lingyu_num.setText(std::to_string(m_shop.spiritJade));
    }
    // Shows one of three nodes according to the kind of the next refresh: free, by token or for
    // gold. The same count is written to both the free and the token label, as the hidden one does
    // not matter.
    void showRefresh()
    {
        const std::string count = std::to_string(m_shop.count);
        m_layout.free_node.setVisible(m_shop.refresh == RefreshType::Free);
        m_layout.refresh_free_lbl.setText(count);
        // At the limit the countdown gives way to a notice. With mostFree 5, a count of 5 shows
        // the limit and 4 shows the time to the next one. Other kinds of refresh keep the
        // countdown, since a free one can still arrive.
        const bool isFull = m_shop.refresh == RefreshType::Free && m_shop.count >= m_shop.mostFree;
        m_layout.freeLimit.setVisible(isFull);
        m_layout.next_node.setVisible(!isFull);
        m_layout.shuaxinling_node.setVisible(m_shop.refresh == RefreshType::Token);
        m_layout.refresh_shuaxinling_lbl.setText(count);
        m_layout.gold_node.setVisible(m_shop.refresh == RefreshType::Gold);
        m_layout.cost_gold.setText(std::to_string(m_shop.price));
        // An unknown number of paid refreshes is shown as 0, though refresh() does not treat it as
        // used up.
        m_layout.refresh_gold_lbl.setText(std::to_string(m_shop.paidLeft.value_or(0)));
        // When the time runs out, askForFree() fetches the new count and comes back here, which
        // starts the next countdown.
        countDown(m_layout.time_lbl, m_shop.next, [this] { askForFree(); });
    }
    // Updates the free refreshes without replacing the goods on display. A failed poll is repeated
    // after five seconds, for as long as it keeps failing.
    void askForFree()
    {
        m_game.server.poll(
            shenmi::checkTime(), *this,
            [this](const shenmi::FreeRefreshes& free) {
                m_shop.next = free.next;
                // With no free refresh the kind stays as it was, token or gold; a positive count
                // switches the page to free.
                if (free.count > 0) {
                    m_shop.count = free.count;
                    m_shop.refresh = RefreshType::Free;
                }
                showRefresh();
            },
            [this](const Failure&) { after(5s, [this] { askForFree(); }); });
    }
    void refresh()
    {
        if (m_shop.refresh == RefreshType::Gold) {
            // An empty optional does not equal 0, so an unknown number lets the request go out and
            // leaves the decision to the server.
            if (m_shop.paidLeft == 0) {
                askAnew();  // It may be another day by now.
                return ResMgr::showErr(s_noneForGold);
            }
            if (m_game.player.m_gold < m_shop.price)
                return ResMgr::showErr(s_coins[0].lacking);
        }
        // The kind is captured before sending, because show() overwrites m_shop.refresh with the
        // kind of the following refresh.
        send(shenmi::getData{shenmi::getData::Refresh},
            [this, before = m_shop.refresh](const shenmi::Goods& shop) {
                // Tells the player once, on the change to gold, that the free refreshes and tokens
                // are used up. From gold to gold nothing is said.
                if (before != RefreshType::Gold && shop.refresh == RefreshType::Gold)
                    ResMgr::showErr(s_noneFree);
                show(shop);
                m_list.toTop();
            });
    }

    // Gold and silver are kept by the player, the two jades by the shop reply. The last branch
    // takes every id but 1, 2 and 10, which within s_coins leaves 16.
    int64_t held(const Coin& coin) const
    {
        const Player& player = m_game.player;
        return coin.id == 1 ? player.m_gold
            : coin.id == 2  ? player.m_silver
            : coin.id == 10 ? m_shop.soulJade
                            : m_shop.spiritJade;
    }
    // Called with the id from a row. If the good has left the list meanwhile, the tap does
    // nothing.
    void choose(int id)
    {
        const auto good = std::ranges::find(m_shop.goods, id, &Good::id);
        if (good == m_shop.goods.end())
            return;
        const Coin& coin = coinOf(*good);
        // Gold needs a confirmation, and GoldBox checks the balance itself. Other coins are
        // checked below and spent at once.
        if (coin.id == 1)
            return openPopup(std::make_unique<GoldBox>(m_game, *good, life().bind([this, id] { buy(id); })));
        if (held(coin) < good->price)
            return ResMgr::showErr(coin.lacking);
        buy(id);
    }
    void buy(int id)
    {
        send(shenmi::exchange{id}, [this, id](const shenmi::Exchanged& sold) {
            // Full bags mean that nothing was sold: the reply ends here, before the jades and the
            // remaining count are touched.
            if (!sold.fullBags.empty())
                return LackBagSpaceLayer::open(m_game, sold.fullBags);
            outdateThings(m_game);
            askNumbers();
            m_shop.soulJade = sold.soulJade;
            m_shop.spiritJade = sold.spiritJade;
            showJades();
            // The good is looked up again by id, since show() may have replaced the list while the
            // request was under way and an older iterator would be invalid.
            const auto good = std::ranges::find(m_shop.goods, id, &Good::id);
            if (good == m_shop.goods.end())
                return;
            // Written before the reload, so that the row shows the new count and disables its
            // button at 0.
            good->upLimit = sold.left;
            m_list.reloadData();
            RewardInfoMsgBox::open(m_game, {.cellDatas = {thingOf(*good)}});
        });
    }

    shenmi::Goods m_shop;
    NbhuodongShenmiLayerLayout m_layout{*this};
    TableViewExt& m_list;
};

const HallEntry<MysteryShopPage> entry({nbActivityShowType::ShenMi, OPENCHECK_TYPE::ShenMi_Shop});

}
