// Where gold is bought, and the boxes around it, for a player of VIP 6.
#include "data/data_chongzhi_chongzhi.h"
#include "data/data_viplevel_viplevel.h"
#include "data/data_viplimit_viplimit.h"
#include "data/data_yueka_yueka.h"
#include "engine/Bar.h"
#include "engine/RichText.h"
#include "engine/Sample.h"
#include "game/popups/ItemList.h"
#include "game/shop/ShopLook.h"
#include "utility/MsgBoxEx.h"
#include "utility/TableViewExt.h"
#include "utility/Words.h"
#include "utility/richtext/richText.h"

#include "layouts/shop/buyMonthCard_msgBox.h"
#include "layouts/shop/shop_chongzhi_buyEndMsgBox.h"
#include "layouts/shop/shop_chongzhi_item.h"
#include "layouts/shop/shop_chongzhi_layer.h"
#include "layouts/shop/shop_chongzhi_tier.h"
#include "layouts/shop/shop_vipDesInfo_item.h"
#include "layouts/shop/shop_vipDesInfo_layer.h"
#include "layouts/shop/shop_vipDesInfo_line.h"

namespace {

using common::getLanguageCoin;
using common::getLanguageString;

// Puts the shop behind a finished popup and takes ownership of it, so a sample has to fill its
// layout before calling this. The scene is replaced first, so that the popup opens over the new
// one.
void over(std::unique_ptr<ShadeLayer> popup)
{
    Stage::get().replace(std::make_unique<ShopLook>(0));
    openPopup(std::move(popup));
}

// Of the pay way that is on sale, in their order; those bought before give less.
std::vector<const data_chongzhi_chongzhi*> tiers()
{
    std::vector<const data_chongzhi_chongzhi*> all;
    // The pay way is fixed here rather than read from CurrentPayWay, so the samples don't depend
    // on a choice made earlier. Rows with an index of 2000 or more are left out.
    for (const auto& tier : table<data_chongzhi_chongzhi>())
        if (tier.payway == "Inland_android" && tier.index < 2000)
            all.push_back(&tier);
    std::ranges::sort(all, {}, &data_chongzhi_chongzhi::order);
    return all;
}

struct TierRow final : Node {
    void refresh(size_t row)
    {
        const auto all = tiers();
        // A row with no tier left is the card's: with 9 tiers, rows 0 to 2 hold three each, and
        // row 3 would start at 9 and shows the card.
        const bool card = row * 3 >= all.size();
        m_layout.tag_4.setVisible(card);
        m_layout.price_lbl_4.setTitle(getLanguageCoin(25));
        m_layout.month_now_lbl.setText(getLanguageString("@MonthNow", 288));
        m_layout.month_daily_lbl.setText(getLanguageString("@MonthDaily", 60));
        m_layout.month_left_lbl.setText(getLanguageString("@DayLeft") + "12");
        for (size_t i = 0; i < 3; i++) {
            // A place past the last tier is hidden and not filled, which keeps the index within
            // the list.
            const bool shown = row * 3 + i < all.size();
            m_layout.tag[i]->setVisible(shown);
            if (shown)
                show(m_tiers[i], *all[row * 3 + i]);
        }
    }

private:
    static void show(ShopShopChongzhiTierLayout& layout, const data_chongzhi_chongzhi& tier)
    {
        // There is no purchase count here, so the price decides: tiers at 50 and 30 look as if
        // bought before, the rest like first purchases with the gift mark.
        const bool first = tier.coinnum != 50 && tier.coinnum != 30;
        layout.icon.setPicture(tier.icon + ".png");
        layout.gold_lbl.setText(std::to_string(tier.basegold));
        layout.price_lbl.setTitle(getLanguageCoin(tier.coinnum));
        layout.gift_icon.setVisible(first);
        // One label gets the text and the other is emptied, so a reused row shows no remains.
        layout.first_lbl.setText(first ? getLanguageString("@FirstGives", tier.firstgold) : "");
        layout.gold_give_lbl.setText(first ? "" : getLanguageString("@GivesMore", tier.chixugold));
    }
    ShopShopChongzhiItemLayout m_layout{*this};
    // Needs the nodes of m_layout, which therefore has to be declared before it.
    ShopShopChongzhiTierLayout m_tiers[3]{ShopShopChongzhiTierLayout(*m_layout.tag[0]),
        ShopShopChongzhiTierLayout(*m_layout.tag[1]), ShopShopChongzhiTierLayout(*m_layout.tag[2])};
};

// The recharge page with given numbers instead of a reply. For 6, 6840 and 10000 the bar stands at
// 0.684, 3160 is still needed, and both labels for the next level say 7. The limit is a divisor,
// so it must not be 0. Gifts and titles are left for the sample to set.
struct Recharge : ShopPopupLook<ShopShopChongzhiLayerLayout> {
    Recharge(int level, int exp, int limit)
        : ShopPopupLook({632, 780})
    {
        layout.cur_vip_level_lbl.setText(std::to_string(level));
        layout.vip_addBar.setPart(float(exp) / float(limit));
        layout.vip_exp_lbl.setText(std::to_string(exp) + "/" + std::to_string(limit));
        layout.tag_needGold_num_lbl.setText(getLanguageString("@zaichongzhi", limit - exp));
        layout.top_next_vip_lbl.setText(std::to_string(level + 1));
        layout.next_vip_level_lbl.setText(std::to_string(level + 1));
        // The number of rows is fixed at 4; TierRow works out from the index alone what each of
        // them shows.
        addRows<TierRow>(
            layout.listView_node, 4, [](TierRow& row, int index) { row.refresh(size_t(index)); });
    }
    // The parameters are generic so that the arrays of either table fit, a level's pack or the
    // first gift. Entry i of all three belongs together; items sets the count, and the others must
    // be no shorter.
    void gifts(const auto& types, const auto& items, const auto& counts)
    {
        std::vector<RewardEntry> things;
        for (size_t i = 0; i < items.size(); i++)
            things.push_back({.type = ITEM_TYPE(types[i]), .id = items[i], .num = counts[i]});
        Node& place = layout.vip_reward_listView;
        place.add<ItemList>(SampleGame::get(), place.size().width, things);
    }
};

const Sample recharge("look: recharge", [](Scene&) {
    auto shown = std::make_unique<Recharge>(6, 6840, 10000);
    // The row is read directly by its number, without the search for the vip value that levelAfter
    // makes.
    const auto& pack = table<data_viplevel_viplevel>()[8];
    shown->gifts(pack.arr_type1, pack.arr_item1, pack.arr_num1);
    over(std::move(shown));
});

const Sample never("look: recharge, first", [](Scene&) {
    // At 0 of 10 the bar is empty and 10 is still needed. The titles are switched by hand, as
    // showGift does for level 0.
    auto shown = std::make_unique<Recharge>(0, 0, 10);
    const auto& gift = table<data_yueka_yueka>()[1];
    shown->layout.vip_title_node.hide();
    shown->layout.first_title_node.show();
    shown->gifts(gift.arr_type, gift.arr_item, gift.arr_num);
    over(std::move(shown));
});

const Sample most("look: recharge, highest", [](Scene&) {
    // Equal numbers give a full bar and 0 still needed. The constructor has already written labels
    // for a level 13, so the parts about a next level are hidden afterwards and the month card
    // takes the place of the reward, as showLevel does at the highest level.
    auto shown = std::make_unique<Recharge>(12, 412600, 412600);
    auto& layout = shown->layout;
    layout.next_vip_need_node.hide();
    layout.tag_full_gold_lbl.show();
    layout.tag_full_gold_lbl.setText(getLanguageString("@yichongzhi", 412600));
    layout.vipReward_node.hide();
    layout.monthCard_node.show();
    layout.month_now_lbl.setText(getLanguageString("@MonthNow", 288));
    layout.month_daily_lbl.setText(getLanguageString("@MonthDaily", 60));
    layout.month_left_lbl.setText(getLanguageString("@DayLeft") + "12");
    layout.month_chongzhiBtn.setTitle(getLanguageCoin(25));
    over(std::move(shown));
});

// --- Before and after a purchase ---

const Sample confirm("look: recharge confirm", [](Scene&) {
    // The rows askAndBuy makes for a first purchase of 5000 gold with 10000 more at a price of
    // 500, without the one that depends on IapMgr. No confirmFunc is given.
    over(std::make_unique<MsgBoxEx>(
        MsgBoxEx::Params{.resTable = rowOf(rowOf(words("@gou"), words("5000", "accent"), words("@yuanbaos"),
                                               words("10000", "accent"), words("@yuanbao1")),
                             rowOf(words("@xiangou"), words("1", "accent"), words("@ci")),
                             rowOf(words("@Cost"), words(getLanguageCoin(500), "accent")))}));
});

const Sample done("look: recharge done", [](Scene&) {
    // A first purchase, so the node for the usual extra is hidden, as the real box does when
    // isFirst is set. The other nodes are left visible or hidden as the layout makes them.
    auto shown = std::make_unique<ShopPopupLook<ShopShopChongzhiBuyEndMsgBoxLayout>>(Size{500, 376});
    auto& layout = shown->layout;
    layout.buyGold_lbl.setText(getLanguageString("@Gold", 5000));
    layout.getGold_lbl_first.setText(getLanguageString("@Gold", 10000));
    layout.normal_node.hide();
    over(std::move(shown));
});

const Sample cardDone("look: month card done", [](Scene&) {
    auto shown = std::make_unique<ShopPopupLook<ShopShopChongzhiBuyEndMsgBoxLayout>>(Size{500, 376});
    auto& layout = shown->layout;
    // The two nodes exclude each other; in the real box isMonthCard decides between them.
    layout.normal_buy_node.hide();
    layout.monthCard_node.show();
    layout.getMonthCard_lbl_normal.setText(getLanguageString("@Gold", 288));
    over(std::move(shown));
});

const Sample card("look: month card", [](Scene&) {
    auto shown = std::make_unique<ShopPopupLook<ShopBuyMonthCardMsgBoxLayout>>(Size{520, 356});
    auto& layout = shown->layout;
    // The same placing as fill in RechargeBoxes.cpp: 0.5 centres the text in its place and 0
    // starts it at the left, in both cases hanging from the upper edge.
    const auto put = [](Node& place, const std::string& markup, float part) {
        Node& text = place.add(getRichText(readMarkup(markup), place.size().width));
        text.setAnchor(part, 1);
        text.setPosition(place.size().width * part, place.size().height);
    };
    put(layout.mTextRangeTitle, getLanguageString("@BuyMonthcardConfirm", getLanguageCoin(25)), 0.5f);
    put(layout.mTextRange, getLanguageString("@BuyVipNotice", 288, 60), 0);
    layout.leftDay_lbl.setText(getLanguageString("@DayLeft") + "12");
    over(std::move(shown));
});

// --- Privileges ---

const Sample privileges("look: vip privileges", [](Scene&) {
    auto shown = std::make_unique<ShopPopupLook<ShopShopVipDesInfoLayerLayout>>(Stage::get().size());
    auto& layout = shown->layout;
    layout.vip_curLevel_lbl.setText("6");
    layout.vip_exp_lbl.setText("6840/10000");
    layout.addBar.setPart(0.684f);
    const Size place = layout.bottom_node.size();
    // Repeats the sum of LevelRow::height, where two privileges give 74 + 58 = 132, and has to
    // change along with it for the sample to stay true to the page.
    const auto height
        = [](int index) { return 74 + 29 * float(table<data_viplimit_viplimit>()[index + 1].limit.size()); };
    // Everything is captured by copy, since the list keeps these functions and calls them after
    // the sample has returned.
    const auto fill = [=](Node& cell, int index) {
        cell.setSize(place.width, height(index));
        ShopShopVipDesInfoItemLayout item(cell);
        item.levelLabel.setText(std::to_string(index));
        item.nowTag.setVisible(index == 6);
        for (const std::string& limit : table<data_viplimit_viplimit>()[index + 1].limit) {
            Node& line = item.limits.add<Node>();
            ShopShopVipDesInfoLineLayout text(line);
            text.limitLabel.setText(limit);
            line.setSize(text.root().size());
        }
    };
    // There is one cell for each row of the privilege table, whereas the page itself counts the
    // levels marked open.
    auto& list = layout.bottom_node.add<TableViewExt>(TableViewExt::Params{.size = place,
        .direction = Scroll::Way::Down,
        .createFunc =
            [=](int index) {
                auto cell = std::make_unique<Node>();
                fill(*cell, index);
                return cell;
            },
        .refreshFunc =
            [=](Node& cell, int index) {
                // fill adds lines without removing any, so those of the former level have to go
                // first.
                cell.removeChildren();
                fill(cell, index);
            },
        .cellNum = int(table<data_viplimit_viplimit>().size()),
        .gap = 4,
        .cellSizeFunc =
            [=](int index) {
                return Size{place.width, height(index)};
            }});
    float above = 0;
    // Sums levels 0 to 5 with the gap of 4 after each, which brings level 6, the one tagged as the
    // player's own, to the upper edge.
    for (int level = 0; level < 6; level++)
        above += height(level) + 4;
    list.setOffset({0, list.leastOffset().y + above});
    over(std::move(shown));
});

}
