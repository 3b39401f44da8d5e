// The shop's lists, and what they ask before something is bought.
#include "game/shop/ShopLook.h"

#include "data/data_item_item.h"
#include "data/data_viplevel_viplevel.h"
#include "engine/Sample.h"
#include "game/popups/ItemList.h"
#include "game/popups/RewardInfoCell.h"
#include "utility/CountBox.h"
#include "utility/TableViewExt.h"

#include "layouts/shop/shop_item.h"
#include "layouts/shop/shop_vipLibao_buy_msgBox.h"
#include "layouts/shop/shop_vipLibao_item.h"
#include "layouts/shop/shop_vipLibao_reward_layer.h"

namespace {

using common::getLanguageString;

// --- Items ---

struct Goods {
    int item = 0, price = 0, left = 0;  // -1: as many as one wants.
};
// The list holds each case a row can show: 4088 with -1 has no count, 4008 with 0 can't be bought,
// the others have a count and a working button.
const std::vector<Goods> s_goods{{4007, 20, 8}, {4016, 45, 35}, {4001, 60, 35}, {4008, 10, 0}, {4015, 5, 40},
    {4029, 50, 8}, {4088, 5, -1}, {4003, 40, 35}, {4904, 20, 20}};

// refresh writes every part again, also the visible and enabled states, so one row can take on
// another good without traces of the last.
struct ItemRow final : Node {
    void refresh(const Goods& goods)
    {
        const data_item_item& item = table<data_item_item>()[goods.item];
        m_layout.tag_icon.refreshIcon({.id = goods.item});
        showName(m_layout.itemNameLabel, {.id = goods.item});
        m_layout.descLabel.setText(item.describe);
        m_layout.costLabel.setText(std::to_string(goods.price));
        // Only -1 hides the count; a good with 0 left still says so.
        m_layout.remainNumLabel.setVisible(goods.left >= 0);
        m_layout.remainNumLabel.setText(getLanguageString("@TodayLeftTime", goods.left));
        m_layout.buyBtn.setEnabled(goods.left != 0);
    }
    ShopShopItemLayout m_layout{*this};
};

void showItems()
{
    auto scene = std::make_unique<ShopLook>(1);
    // The rows are filled by index from s_goods, which is static and so outlives the scene.
    addRows<ItemRow>(scene->layout.itemsBg, int(s_goods.size()),
        [](ItemRow& row, int index) { row.refresh(s_goods[size_t(index)]); });
    Stage::get().replace(std::move(scene));
}

const Sample items("look: shop items", [](Scene&) { showItems(); });

const Sample count("look: shop count", [](Scene&) {
    // Must come first: the box below opens on the scene that the stage holds at that moment.
    showItems();
    // Each further piece costs 5 more than the one before. Three cost 3 * 20 + 3 * 2 / 2 * 5 = 75,
    // which is 20 + 25 + 30; the most, eight, cost 160 + 140 = 300.
    CountBox::open(
        {.name = getLanguageString("@xuanzegm", "热包子"),
            .have = getLanguageString("@gongyongyou", 12) + "，" + getLanguageString("@PriceRises", 5),
            .most = 8,
            .cost = [](int count) { return int64_t(count) * 20 + count * (count - 1) / 2 * 5; }},
        *Stage::get().scene(), [](int) {});
});

// --- Gift packs ---

RewardEntry packPicture(const data_viplevel_viplevel& pack)
{
    // Levels below 4 share the first picture, 4 to 7 the second, and from 8 on the third is used.
    return {.id = pack.vip < 4 ? 4013 : pack.vip < 8 ? 4307 : 4308};
}

std::vector<RewardEntry> contents(const data_viplevel_viplevel& pack)
{
    std::vector<RewardEntry> entries;
    // The three lists of a pack run side by side: entry i of each describes the same thing. The
    // loop counts by arr_item1, so the other two must be at least as long.
    for (size_t i = 0; i < pack.arr_item1.size(); i++)
        entries.push_back(
            {.type = ITEM_TYPE(pack.arr_type1[i]), .id = pack.arr_item1[i], .num = pack.arr_num1[i]});
    return entries;
}

struct PackRow final : Node {
    void refresh(const data_viplevel_viplevel& pack)
    {
        m_layout.itemIcon.refreshIcon(packPicture(pack));
        m_layout.vip_level_lbl.setText(std::to_string(pack.vip));
        m_layout.title_lbl.setText(pack.type);
        m_layout.itemDesLbl.setText(pack.describe);
        const auto things = contents(pack);
        // The places for icons are fixed in number. Those beyond the contents are hidden, and
        // things beyond the places aren't shown.
        for (size_t i = 0; i < m_layout.item.size(); i++) {
            m_layout.item[i]->setVisible(i < things.size());
            if (i < things.size())
                m_layout.item[i]->refreshIcon({.type = things[i].type, .id = things[i].id});
        }
        m_layout.oldPrice_lbl.setText(std::to_string(pack.old_price));
        m_layout.newPrice_lbl.setText(std::to_string(pack.new_price));
        // Packs up to level 1 are drawn as already bought and the rest as for sale, so the look
        // shows both states in one list.
        m_layout.buyBtn.setVisible(pack.vip > 1);
        m_layout.has_buy_tag.setVisible(pack.vip <= 1);
    }
    ShopShopVipLibaoItemLayout m_layout{*this};
};

// The popup comes ready filled from the caller and is opened only after the scene has been
// replaced, so that it lies over the new list.
void showPacks(std::unique_ptr<ShadeLayer> popup = {})
{
    auto scene = std::make_unique<ShopLook>(2);
    // Rows count from 0 and the packs here from 1, so the ten rows show the packs 1 to 10.
    addRows<PackRow>(scene->layout.itemsBg, 10,
        [](PackRow& row, int index) { row.refresh(table<data_viplevel_viplevel>()[index + 1]); });
    Stage::get().replace(std::move(scene));
    if (popup)
        openPopup(std::move(popup));
}

const Sample packs("look: shop packs", [](Scene&) { showPacks(); });

const Sample buy("look: shop pack buy", [](Scene&) {
    const auto& pack = table<data_viplevel_viplevel>()[4];
    auto shown = std::make_unique<ShopPopupLook<ShopShopVipLibaoBuyMsgBoxLayout>>(Size{600, 476});
    auto& layout = shown->layout;
    layout.vip_lbl_top.setText(std::to_string(pack.vip));
    layout.top_title_lbl.setText(pack.type);
    layout.itemDesLbl.setText(pack.describe);
    layout.price_lbl.setText(std::to_string(pack.new_price));
    layout.ownedLabel.setText("12860");
    // The list of contents takes its width from the node it is put into.
    layout.vipInfoNode.add<ItemList>(SampleGame::get(), layout.vipInfoNode.size().width, contents(pack));
    showPacks(std::move(shown));
});

// The rows get their own copy of the contents, because the callback can outlast this function. A
// second callback makes each cell, as a RewardInfoCell needs the game to be built.
const Sample inside("look: shop pack contents", [](Scene&) {
    const auto& pack = table<data_viplevel_viplevel>()[4];
    auto shown = std::make_unique<ShopPopupLook<ShopShopVipLibaoRewardLayerLayout>>(Size{560, 640});
    auto& layout = shown->layout;
    layout.vip_level_lbl.setText(std::to_string(pack.vip));
    layout.title_lbl.setText(pack.type);
    addRows<RewardInfoCell>(
        layout.listView, int(pack.arr_item1.size()),
        [all = contents(pack)](RewardInfoCell& row, int index) { row.refresh(all[size_t(index)]); },
        [] { return std::make_unique<RewardInfoCell>(SampleGame::get()); });
    showPacks(std::move(shown));
});

}
