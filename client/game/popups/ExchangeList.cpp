/*
 * Shows goods to be exchanged for a shop's coin and lets the player choose how many. The owner
 * fills the list with show(); a tap leads through choose() to a count box, and the count goes to
 * the owner's m_exchange. The owner then reports the result with exchanged(), which brings goods
 * and money up to date together.
 */
#include "game/popups/ExchangeList.h"

#include "data/Texts.h"
#include "game/Game.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/RewardInfoMsgBox.h"
#include "utility/CountBox.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/arena/exchange_item.h"

using common::getLanguageString;

namespace {

class ExchangeRow final : public Node {
public:
    ExchangeRow(Game& game, const std::string& coin, std::function<void(int row)> choose)
    {
        m_layout.coinIcon.setPicture(coin);
        m_layout.coinIcon.setSize(32, 32);
        // Reads m_row at the tap, because refresh() can move the row to other goods.
        m_layout.exchangeBtn.onTap([this, choose] { choose(m_row); });
        addPressListener(m_layout.itemIcon, [this, &game] { ItemInformation::open(game, m_thing); });
    }
    void refresh(int row, const ExchangeGoods& goods, int level)
    {
        m_row = row;
        m_thing = goods.thing;
        m_layout.itemIcon.refreshIcon(
            {.type = goods.thing.type, .id = goods.thing.id, .iconNum = goods.thing.num});
        showName(m_layout.nameLabel, goods.thing);
        m_layout.descLabel.setText(goods.thing.shownDescribe());
        // A negative left means no limit: the label is hidden and the button works. With 0 the
        // label stays and the button is off.
        m_layout.limitLabel.setVisible(goods.left >= 0);
        m_layout.limitLabel.setText(
            getLanguageString("@CanExchange", getLanguageString(goods.period), goods.left));
        m_layout.limitLabel.setColor(textStyle(goods.left ? "good" : "quiet").color);
        m_layout.priceLabel.setText(std::to_string(goods.price));
        m_layout.exchangeBtn.setEnabled(goods.left != 0);
        // Too low a level shows this label but doesn't turn the button off; choose() answers the
        // tap with a tip.
        m_layout.needLabel.setVisible(level < goods.level);
        m_layout.needLabel.setText(getLanguageString("@Open", goods.level));
    }

private:
    int m_row = 0;
    RewardEntry m_thing;
    ArenaExchangeItemLayout m_layout{*this};
};

}

// The comma sets the size before addRows() gets the list. It starts with 0 rows, as there are no
// goods until show().
ExchangeList::ExchangeList(Game& game, Size size, Shop shop, Exchange exchange)
    : m_game(game)
    , m_shop(std::move(shop))
    , m_exchange(std::move(exchange))
    , m_rows(addRows<ExchangeRow>((setSize(size), *this), 0,
          [this](ExchangeRow& row, int i) { row.refresh(i, m_goods[size_t(i)], m_game.player.m_level); },
          [this] {
              return std::make_unique<ExchangeRow>(m_game, m_shop.coin, [this](int row) { choose(row); });
          }))
{
}

void ExchangeList::show(std::vector<ExchangeGoods> goods, int64_t money)
{
    m_goods = std::move(goods);
    m_money = money;
    m_rows.resetListByNumChange(int(m_goods.size()));
    m_rows.reloadData();
}

// The goods passed must not be an element of m_goods, since show() replaces that list before the
// thing is read for the reward box. choose() hands out a copy.
void ExchangeList::exchanged(const ExchangeGoods& goods, int count, int left, int64_t had, int64_t money)
{
    std::vector<ExchangeGoods> all = m_goods;
    for (ExchangeGoods& other : all) {
        if (other.id == goods.id)
            other.left = left;
        // Several goods can offer the same thing. The number owned changes for all of them, what
        // is left only for the one exchanged.
        if (other.thing.type == goods.thing.type && other.thing.id == goods.thing.id)
            other.had = had;
    }
    // Goods with a limit for good vanish once used up. Those with another period stay, with their
    // button off.
    std::erase_if(all, [](const ExchangeGoods& one) { return one.period == "@Total" && one.left == 0; });
    show(std::move(all), money);
    RewardInfoMsgBox::open(m_game, {.cellDatas = {goods.thing}, .num = count});
}

void ExchangeList::choose(int row)
{
    const ExchangeGoods goods = m_goods.at(size_t(row));
    if (m_game.player.m_level < goods.level)
        return show_tip_label(m_shop.tooLow, goods.level);
    const auto offer = [this, goods] {
        // Looked up by id each time the offer is asked for, because the list may have changed
        // since the tap. Goods that have gone allow 0.
        const auto now = std::ranges::find(m_goods, goods.id, &ExchangeGoods::id);
        return CountBox::Params{.name = getLanguageString("@ExchangeNumber", goods.thing.shownName()),
            .have = getLanguageString("@HaveTxt", goods.had),
            .most = now == m_goods.end() ? 0 : now->left,
            .beyond = "@MaxExchange",
            .cost = [price = goods.price](int count) { return int64_t(price) * count; },
            .coin = m_shop.coin,
            .money = m_money,
            .tooDear = m_shop.tooDear};
    };
    CountBox::open(offer, *this, [this, goods](int count) { m_exchange(goods, count); });
}
