/*
 * Lists the goods of the day and sells them in the number the player picks. Lists from the server,
 * whether first, refreshed or asked for, replace m_list through show, and the rows are drawn from
 * it by position. A tap passes on only the id, through choose and the box for the count to order,
 * because the list may be replaced in between. The reply to a purchase then renews the state of
 * that one item.
 */
#include "game/shop/ItemPage.h"

#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "rules/RisingPrice.h"
#include "utility/CountBox.h"
#include "utility/RewardEntry.h"
#include "utility/TipLabel.h"

#include "layouts/shop/shop_item.h"

namespace {

using common::getLanguageString;

RisingPrice priceOf(const ShopList::Goods& goods)
{
    return {goods.price, goods.addPrice, goods.maxN};
}

class ItemRow final : public Node {
public:
    explicit ItemRow(std::function<void(int goods)> buy)
    {
        // m_goods is read at the tap, since a row is filled with other goods as the list changes.
        m_layout.buyBtn.onTap([this, buy] { buy(m_goods); });
    }
    void refresh(const ShopList::Goods& goods, const GoodsState& state)
    {
        m_goods = goods.id;
        const auto& item = table<data_item_item>().get(goods.itemId);
        const bool isOrb = ITEM_TYPE(item.type) == ITEM_TYPE::zhenqi;
        // The row has a place for either kind of picture, and just one of them is shown.
        m_layout.tag_icon.setVisible(!isOrb);
        m_layout.tag_orb.setVisible(isOrb);
        if (isOrb)
            m_layout.tag_orb.refresh({.resId = goods.itemId});
        else
            m_layout.tag_icon.refreshIcon({.type = ITEM_TYPE(item.type), .id = goods.itemId});
        showName(m_layout.itemNameLabel, {.type = ITEM_TYPE(item.type), .id = goods.itemId});
        m_layout.descLabel.setText(item.describe);
        m_layout.coin.setPicture(ResMgr::getMoneyImage(goods.coinType));
        // The price of the next one, after those already bought.
        m_layout.costLabel.setText(std::to_string(priceOf(goods).after(state.hadBuy)));
        // A negative max means there is no limit, so there is nothing left to count.
        m_layout.remainNumLabel.setVisible(state.max >= 0);
        m_layout.remainNumLabel.setText(getLanguageString("@TodayLeftTime", state.cnt));
    }

private:
    int m_goods = 0;
    ShopShopItemLayout m_layout{*this};
};

// Money and the like are used up at once: nobody has any.
bool isKept(const data_item_item& item)
{
    return !(ITEM_TYPE(item.type) == ITEM_TYPE::daoju && item.effecttype == 0 && item.auto_);
}

std::string aboutBuying(const ShopList::Goods& goods, const GoodsState& state)
{
    std::string about;
    if (isKept(table<data_item_item>().get(goods.itemId)))
        about = getLanguageString("@gongyongyou", state.hadCnt);
    // Once hadBuy has reached maxN the notice goes: with maxN 10 it is shown after 9 purchases but
    // not after 10.
    if (goods.addPrice > 0 && state.hadBuy < goods.maxN)
        about += (about.empty() ? "" : "，") + getLanguageString("@PriceRises", goods.addPrice);
    return about;
}

}

ItemPage::ItemPage(Game& game, Size size, const ShopList& first)
    : m_game(game)
    , m_rows(addRows<ItemRow>((setSize(size), *this), 0,
          [this](ItemRow& row, int i) {
              const auto& goods = m_list.goods[size_t(i)];
              row.refresh(goods, m_list.states[goods.id]);
          },
          [this] { return std::make_unique<ItemRow>([this](int goods) { choose(goods); }); }))
{
    game.server.onReply<ShopList>(*this, [this](const ShopList& list) { show(list); });
    add<Refresher>(game, getShopList());
    show(first);
}

void ItemPage::show(const ShopList& list)
{
    // Stored first, because reloading reads the goods and states from m_list. References that find
    // gave out before end here.
    m_list = list;
    m_rows.resetListByNumChange(int(list.goods.size()));
    m_rows.reloadData();
}

const ShopList::Goods& ItemPage::find(int id) const
{
    static const ShopList::Goods s_none;  // By now it may be sold no more.
    const auto goods = std::ranges::find(m_list.goods, id, &ShopList::Goods::id);
    return goods == m_list.goods.end() ? s_none : *goods;
}

void ItemPage::choose(int id)
{
    if (!isSoldOut(id))
        return askHowMany(id);
    // The limit may have been renewed, so a fresh list decides. This counts on the listener from
    // the constructor having stored it before the function runs; then choose finds the item
    // available and goes on to the count.
    askAnew([this, id] {  // Perhaps another day has begun.
        if (isSoldOut(id))
            show_tip_label("@goumaidsx");
        else
            choose(id);
    });
}

bool ItemPage::isSoldOut(int id)
{
    // The index adds an empty state for an unknown id, which is why this method can't be const.
    const GoodsState& state = m_list.states[id];
    return state.max >= 0 && state.cnt <= 0;
}

void ItemPage::askAnew(std::function<void()> then)
{
    m_game.server.send(
        getShopList(), *this, [then](const ShopList&) { then(); },
        [](const Failure& failure) { failure.tip(); });
}

void ItemPage::askHowMany(int id)
{
    // Handed over as a function: each call reads m_list anew, so it follows a list that has
    // changed under the open box.
    const auto offer = [this, id] {
        const ShopList::Goods& goods = find(id);
        const GoodsState& state = m_list.states[id];
        return CountBox::Params{
            .name = getLanguageString("@xuanzegm", ResMgr::getItemNameByType(ITEM_TYPE::daoju, goods.itemId)),
            .have = aboutBuying(goods, state),
            .most = state.max < 0 ? -1 : state.cnt,
            .beyond = "@MaxBuyNumber",
            .cost = [price = priceOf(goods), bought = state.hadBuy](
                        int count) { return price.ofNext(count, bought); },
            .coin = ResMgr::getMoneyImage(goods.coinType)};
    };
    CountBox::open(offer, *this, [this, id](int count) { order(id, count); });
}

void ItemPage::order(int id, int count)
{
    const auto text = [](int64_t number) { return Json(std::to_string(number)); };
    const ShopList::Goods& goods = find(id);
    // Worked out with the same rule and the same hadBuy as the cost in the box, and sent along
    // with the count. All numbers but the item go out as text.
    const int64_t price = priceOf(goods).ofNext(count, m_list.states[id].hadBuy);
    m_game.server.send(
        buy{.id = text(id),
            .n = text(count),
            .coinType = text(goods.coinType),
            .coin = text(price),
            .item = goods.itemId},
        *this,
        [this, id](const GoodsBought& reply) {
            // Full bags end it before the state is replaced, so the row keeps its price and its
            // remaining number.
            if (!reply.fullBags.empty())
                return LackBagSpaceLayer::open(m_game, reply.fullBags);
            // With the new hadBuy in place, the reload shows the next price at once.
            m_list.states[id] = reply.state;
            m_rows.reloadData();
            show_tip_label("@BuyDone");
        },
        [](const Failure& failure) { failure.tip(); });
}
