/*
 * Keeps the goods of a shop page, lets the player choose a number and books the purchase.
 * showGoods() joins the reply with the table; a tapped row leads through choose() and CountBox to
 * the derived page's buy(), and bought() takes in the answer. addGoods() must have run before
 * showGoods(), as it makes the list.
 */
#include "game/nbactivity/GoodsPage.h"

#include "data/Texts.h"
#include "data/data_error_error.h"
#include "game/owned/Things.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardInfoMsgBox.h"
#include "utility/CountBox.h"
#include "utility/MsgBox.h"
#include "utility/TipLabel.h"

using common::getLanguageString;

LimitedGood::LimitedGood(const LimitGoodsEntry& entry, const Row& shown, int vip)
    : LimitGoodsEntry(entry)
    , row(&shown)
    , thing{.type = ITEM_TYPE(shown.type), .id = shown.itemid, .num = shown.num}
    , limit(LimitedRules::mostFor(vip, shown))
{
}

void GoodsPage::showGoods(const LimitedGoods& reply)
{
    m_goods.clear();
    // An entry whose id the table doesn't know is left out, so the list is sized by m_goods and
    // not by the reply.
    for (const LimitGoodsEntry& entry : reply.toolsList)
        if (const auto* row = table<LimitedGood::Row>().find(entry.id))
            m_goods.emplace_back(entry, *row, m_game.player.m_vip);
    m_list->resetListByNumChange(int(m_goods.size()));
    m_list->reloadData();
}

LimitedGood* GoodsPage::find(int id)
{
    const auto good = std::ranges::find(m_goods, id, &LimitedGood::id);
    // Points into m_goods, so the next showGoods() makes it invalid. That is why the id is kept
    // and looked up again.
    return good == m_goods.end() ? nullptr : &*good;
}

void GoodsPage::choose(int id)
{
    const LimitedGood* good = find(id);
    if (!good || !good->isLeft() || good->num1 == 0)
        return show_tip_label("@goumaics");
    const auto offer = [this, id, chosen = *good] {
        // Looked up at each call of offer. If the good has gone, name and price come from the copy
        // and the most is 0; else the smaller count rules: 5 allowed and 3 left give 3.
        const LimitedGood* now = find(id);
        const LimitedGood& good = now ? *now : chosen;
        const Money money = this->money();
        return CountBox::Params{.name = getLanguageString("@SelectBuyNumber", good.thing.shownName()),
            .have = getLanguageString("@HaveTxt", good.hasNum),
            .most = now ? std::min(good.canBuyNum, good.leftNum) : 0,
            .beyond = "@MaxExchange",
            .cost = [price = price(good)](int count) { return int64_t(price) * count; },
            .coin = money.coin,
            .money = money.held,
            .tooDear = table<data_error_error>()[money.lacking].prompt};
    };
    CountBox::open(offer, *this, [this, id](int count) { buy(id, count); });
}

bool GoodsPage::bought(int id, int count, const LimitedPurchase& purchase)
{
    // Zero, not one, means that nothing was bought and that the goods must be asked for anew.
    if (purchase.isOtherDay == 0) {
        askAnew();
        openPopup(std::make_unique<MsgBox>(
            MsgBox::Params{.content = getLanguageString("@ShopRestocked"), .midBtnName = "@IKnow"}));
        return false;
    }
    // Comes before the counts are changed, since a full bag means that nothing was bought.
    if (!purchase.checkBagList.empty()) {
        LackBagSpaceLayer::open(m_game, purchase.checkBagList);
        return false;
    }
    outdateThings(m_game);
    if (!purchase.gold)
        askNumbers();
    if (LimitedGood* good = find(id)) {
        good->canBuyNum -= count;
        good->leftNum -= count;
        // One thing may be offered under several ids, and all of them show how many are held: 3
        // purchases of 10 pieces add 30 to each.
        for (LimitedGood& other : m_goods)
            if (other.thing.type == good->thing.type && other.thing.id == good->thing.id)
                other.hasNum += int64_t(count) * good->thing.num;
        m_list->reloadData();
        RewardInfoMsgBox::open(m_game, {.cellDatas = {good->thing}, .num = count});
    }
    return true;
}
