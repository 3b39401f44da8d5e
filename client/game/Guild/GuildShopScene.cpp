// The guild's shop: treasures that change every few hours, and goods that open with its level. Both are paid
// for with what one has done for the guild.
#include "data/Texts.h"
#include "data/data_error_error.h"
#include "game/GameStateManager.h"
#include "game/Guild/Got.h"
#include "game/Guild/Raise.h"
#include "game/Guild/TimeCheck.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardInfoMsgBox.h"
#include "utility/CountBox.h"
#include "utility/Icon.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/guild/guild_shop_item.h"
#include "layouts/guild/guild_shop_layer.h"
#include "layouts/guild/guild_shop_up_tab.h"

namespace {

using common::getLanguageString;

// Used in two ways: shown at once for a treasure, and as the prompt in the count box for goods.
constexpr int s_tooDear = 2900030;

RewardEntry thingOf(const GuildGoods& goods)
{
    return {.type = goods.type, .id = goods.itemId};
}

// Three text keys and the number left make up the line. Treasures are counted for the whole guild,
// goods for each member; there a limit of 1 means by day, any other in total.
std::string stockWords(const GuildGoods& goods, GuildShelf shelf)
{
    enum { ADay = 1 };
    const std::array<std::string_view, 3> words = shelf == GuildShelf::Treasures
        ? std::array<std::string_view, 3>{"@GuildName", "@JinDay", "@GuildShopItemLeft"}
        : std::array<std::string_view, 3>{
            "@GuildShopMember", goods.limit == ADay ? "@JinDay" : "@Total", "@GuildShopExchange"};
    std::string all;
    for (const std::string_view key : words)
        all += getLanguageString(key);
    return all + std::to_string(goods.left);
}

// The handlers are set once, in the constructor, while refresh() may give the row other goods
// later. So they read m_row, m_thing and m_isOpen at the moment of the tap instead of keeping
// values of their own.
class GoodsRow final : public Node {
public:
    GoodsRow(Game& game, std::function<void(int row)> buy)
    {
        m_layout.buy_btn.onTap([this, buy] { buy(m_row); });
        addPressListener(m_layout.tag_icon, [this, &game] {
            if (m_isOpen)
                ItemInformation::open(game, m_thing);
        });
        ResMgr::setNodeEvent({.node = m_layout.lock_node, .touchFunc = [] {
                                  constexpr int s_locked = 2900031;
                                  ResMgr::showErr(s_locked);
                              }});
    }
    void refresh(int row, const GuildGoods& goods, GuildShelf shelf, int level)
    {
        m_row = row;
        m_thing = thingOf(goods);
        // Treasures need no level. Other goods open when the level is reached: with openLevel 6
        // they are locked at 5 and open at 6.
        m_isOpen = shelf == GuildShelf::Treasures || level >= goods.openLevel;
        // mayBuy counts for treasures only. Goods on the other shelf keep their button, which is
        // merely disabled when none are left.
        const bool hasBought = shelf == GuildShelf::Treasures && goods.mayBuy == 0;
        m_layout.tag_icon.refreshIcon(m_thing);
        showName(m_layout.name_lbl, m_thing);
        m_layout.cost_lbl.setText(std::to_string(goods.cost));
        m_layout.stock_lbl.setText(stockWords(goods, shelf));
        m_layout.buy_btn.setEnabled(m_isOpen && goods.left > 0);
        m_layout.buy_btn.setVisible(!hasBought);
        m_layout.has_buy_tag.setVisible(hasBought);
        m_layout.lock_node.setVisible(!m_isOpen);
        m_layout.lock_lbl.setText(getLanguageString("@Shop") + std::to_string(goods.openLevel)
            + getLanguageString("@GuildShopUnlock"));
    }

private:
    int m_row = 0;
    RewardEntry m_thing;
    bool m_isOpen = true;
    GuildGuildShopItemLayout m_layout{*this};
};

// Keeps the two shelves apart and shows one of them. Whatever the server sends about the shop goes
// through take() into m_treasures and m_goods, and show() then fills the rows from the chosen
// shelf. A purchase runs from the row through buy() to bought(), which updates the same lists and
// shows them again.
class GuildShopScene final : public GuildScene {
public:
    GuildShopScene(Game& game, const GuildShop& shop, GuildShelf shown)
        : GuildScene(game)
        , m_guild(game.get<GuildMgr>())
        , m_rows(addRows<GoodsRow>(
              m_layout.list_node, 0,
              [this](GoodsRow& row, int i) {
                  row.refresh(i, goods()[size_t(i)], m_shown, m_guild.guild().shop);
              },
              [this] { return std::make_unique<GoodsRow>(m_game, [this](int row) { buy(row); }); }))
    {
        m_tabs.back_btn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_GUILD); });
        // The last argument is the tab chosen at first: false gives 0, the treasures, and true
        // gives 1, the goods.
        CtrlBtnGroupAsMenu(
            m_tabs.tab,
            [this](int tab) {
                show(tab == 0 ? GuildShelf::Treasures : GuildShelf::Goods);
                m_rows.toTop();
            },
            shown == GuildShelf::Goods);
        m_layout.levelup_btn.onTap([this] {
            raiseBuilding<Guild::unionShopList>(
                m_game, GUILD_BUILD_TYPE::shop, *this, [](const BuildingRaised&) {});
        });
        m_guild.changed.connect(*this, [this] { showGuild(); });
        // Hears every GuildShop reply, whether the refresher or show() asked for it. That is why
        // the request in show() has an empty handler for success.
        m_game.server.onReply<GuildShop>(*this, [this](const GuildShop& reply) { take(reply); });
        // Shrinks the picture to the room below the time, but never enlarges it: with 300 of room
        // and a height of 400 the scale is 0.75, with 500 of room it is 1.
        const float room = m_layout.time_node.position().y - m_layout.time_node.size().height;
        m_layout.girl.setScale(std::min(1.f, room / m_layout.girl.size().height));
        // Both isn't a shelf that can be shown, so it becomes Treasures. This must be set before
        // take(), which ends by showing m_shown.
        m_shown = shown == GuildShelf::Goods ? GuildShelf::Goods : GuildShelf::Treasures;
        take(shop);
        showGuild();
    }

private:
    // The chosen shelf must have been received, as the optional is dereferenced unchecked. Rows
    // may rely on it because show() sets their number to 0 for an unknown shelf.
    std::vector<GuildGoods>& goods() { return m_shown == GuildShelf::Treasures ? *m_treasures : *m_goods; }

    void take(const GuildShop& shop)
    {
        m_refresher.askIn(OTHERS_ACT);  // The guild has so many for all.
        // A reply may bring one shelf only; the other then keeps what it had.
        if (shop.treasures)
            m_treasures = shop.treasures;
        if (shop.goods)
            m_goods = shop.goods;
        // When the time check brings new treasures, they replace the old ones even if the player
        // is looking at the goods; the shelf he sees stays the same.
        checkTime(m_game, m_layout.time_lbl, shop.seconds, Guild::checkUnionShopTime(),
            [this](const GuildTreasures& reply) -> std::optional<int64_t> {
                m_treasures = reply.treasures;
                show(m_shown);
                return reply.seconds;
            });
        show(m_shown);
    }
    void show(GuildShelf shelf)
    {
        m_shown = shelf;
        m_layout.time_node.setVisible(shelf == GuildShelf::Treasures);
        // A shelf that hasn't come yet shows no rows and is asked for. Its reply reaches take(),
        // which calls show() again, now with the rows.
        const bool isKnown = shelf == GuildShelf::Treasures ? m_treasures.has_value() : m_goods.has_value();
        m_rows.resetListByNumChange(isKnown ? int(goods().size()) : 0);
        m_rows.reloadData();
        if (!isKnown)
            m_game.server.send(
                Guild::unionShopList{shelf, m_guild.guild().id}, *this, [](const GuildShop&) {},
                [this](const Failure& failure) {
                    failure.tip();
                    if (!failure.isNews())
                        m_refresher.askLater();
                });
    }
    void showGuild()
    {
        showBuilding(m_layout, m_guild, GUILD_BUILD_TYPE::shop);
        m_layout.contribute_lbl.setText(std::to_string(m_guild.guild().contribution));
        m_rows.reloadData();  // Goods open with the level.
    }

    void buy(int row)
    {
        // A copy, because replies may replace the list while the count box is open or the purchase
        // is under way.
        const GuildGoods chosen = goods().at(size_t(row));
        // Treasures are bought one at a time, without a count box. A contribution equal to the
        // cost is enough: at a cost of 1200, 1199 is refused and 1200 is sent.
        if (m_shown == GuildShelf::Treasures)
            return m_guild.guild().contribution < chosen.cost ? ResMgr::showErr(s_tooDear) : buy(chosen, 1);
        // A function rather than a finished value: each call takes the number left and the
        // contribution as they are then. Name, price and number held come from the copy.
        const auto offer = [this, chosen] {
            // Searched by id, since a new list may have another order. Goods that are no longer in
            // it give a most of 0.
            const auto now = std::ranges::find(*m_goods, chosen.id, &GuildGoods::id);
            return CountBox::Params{.name = getLanguageString("@ExchangeNumber", thingOf(chosen).shownName()),
                .have = getLanguageString("@HaveTxt", chosen.held),
                .most = now == m_goods->end() ? 0 : now->left,
                .beyond = "@MaxExchange",
                .cost = [price = chosen.cost](int count) { return int64_t(price) * count; },
                .coin = "icon_banggong.png",
                .money = m_guild.guild().contribution,
                .tooDear = table<data_error_error>()[s_tooDear].prompt};
        };
        CountBox::open(offer, *this, [this, chosen](int count) { buy(chosen, count); });
    }
    // Sends the id and the shelf, not the row, so the request doesn't depend on the order of the
    // list.
    void buy(const GuildGoods& chosen, int count)
    {
        m_game.server.send(
            Guild::exchangeGoods{chosen.id, count, m_shown}, *this,
            [this, chosen, count](const GuildPurchase& reply) { bought(chosen, count, reply); },
            [](const Failure& failure) { failure.tip(); });
    }
    void bought(const GuildGoods& chosen, int count, const GuildPurchase& reply)
    {
        // With full bags nothing else of the reply is used: the lists stay and no reward is shown.
        if (!reply.fullBags.empty())
            return LackBagSpaceLayer::open(m_game, reply.fullBags);
        // New lists are taken in before note() runs, so that its numbers are written into the
        // current goods and not into ones about to be replaced.
        if (reply.treasures)
            m_treasures = reply.treasures;
        if (reply.goods)
            m_goods = reply.goods;
        // Only 0 leads to the reward. Otherwise the player just sees the shelf again, with
        // whatever lists the reply brought.
        if (reply.hasChanged == 0) {
            if (m_shown == GuildShelf::Goods)
                note(chosen, reply);
            takeIn(m_game);
            RewardInfoMsgBox::open(m_game, {.cellDatas = {thingOf(chosen)}, .num = count});
        }
        show(m_shown);
    }
    // The number left belongs to one offer, the number held to the item. If two offers sell the
    // same item, buying from the first lowers its own stock only, but both get the new number
    // held.
    void note(const GuildGoods& chosen, const GuildPurchase& reply)
    {
        for (GuildGoods& other : *m_goods) {
            if (other.id == chosen.id)
                other.left = reply.left;
            if (other.itemId == chosen.itemId && other.type == chosen.type)
                other.held = reply.held;
        }
    }

    GuildMgr& m_guild;
    // Asks for both shelves, whichever is shown, so the hidden one is kept fresh too. m_guild must
    // be declared before it, as the guild's id is read here.
    Refresher& m_refresher{
        add<Refresher>(m_game, Guild::unionShopList{GuildShelf::Both, m_guild.guild().id})};
    GuildShelf m_shown = GuildShelf::Treasures;
    // No value means that the shelf was never received, and makes show() ask for it. An empty list
    // is a known shelf without goods and isn't asked for.
    std::optional<std::vector<GuildGoods>> m_treasures, m_goods;
    GuildGuildShopUpTabLayout m_tabs{subTop()};
    GuildGuildShopLayerLayout m_layout{content()};
    // Declared after m_layout, because the rows are put into its list_node. They start at 0, so no
    // row reads a shelf before the constructor has taken in the first reply.
    TableViewExt& m_rows;
};

const StateScreen shop(GAME_STATE::STATE_GUILD_SHOP, [](StateChange& change) {
    const auto told = change.message<GuildShelf>();
    // A change of state that names no shelf asks for both; the scene then opens on the treasures.
    const GuildShelf shelf = told == GuildShelf() ? GuildShelf::Both : told;
    // The request needs the guild's id, so it waits until the guild's record is there. The scene
    // is made only with the reply in hand and thus has something to show from the start.
    enterGuild(change, [&change, shelf] {
        change.ask(Guild::unionShopList{shelf, change.game.get<GuildMgr>().guild().id},
            [&change, shelf](const GuildShop& reply) {
                change.show(std::make_unique<GuildShopScene>(change.game, reply, shelf));
            });
    });
});

}
