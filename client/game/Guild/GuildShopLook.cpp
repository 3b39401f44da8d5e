// The guild's shop: treasures that change, and goods that open with its level.
#include "game/Guild/GuildLook.h"
#include "utility/Icon.h"
#include "utility/Things.h"

#include "layouts/guild/guild_shop_item.h"
#include "layouts/guild/guild_shop_layer.h"
#include "layouts/guild/guild_shop_up_tab.h"

namespace {

// The lists below fill these fields by position, so their order must stay: {daoju, 4016, 300, 8,
// 0, true} costs 300, has 8 left, needs level 0 and is bought.
struct Goods {
    ITEM_TYPE type = ITEM_TYPE::daoju;
    int id = 0, cost = 0, left = 0, level = 0;
    bool bought = false, daily = true;
};
// Covers the states of a treasure: 4016 is bought and shows the tag in place of the button, 4088
// has none left and a disabled button. All need level 0 and so are open.
const std::vector<Goods> treasures{{ITEM_TYPE::canhun, 103, 1200, 5}, {ITEM_TYPE::daoju, 4001, 600, 12},
    {ITEM_TYPE::daoju, 4016, 300, 8, 0, true}, {ITEM_TYPE::daoju, 4088, 150, 0},
    {ITEM_TYPE::lipin, 4904, 80, 20}, {ITEM_TYPE::canhun, 112, 1200, 5}};
// The levels 1, 2 and 4 are open, 6 and 8 locked. 4029 is open but sold out, and 4020 is the one
// with a limit in total instead of by day.
const std::vector<Goods> props{{ITEM_TYPE::daoju, 4007, 60, 8, 1}, {ITEM_TYPE::daoju, 4016, 300, 3, 2},
    {ITEM_TYPE::daoju, 4029, 400, 0, 4}, {ITEM_TYPE::daoju, 4020, 500, 5, 6, false, false},
    {ITEM_TYPE::daoju, 4001, 600, 5, 8}};

struct GoodsRow final : Node {
    void refresh(const Goods& goods, bool treasure)
    {
        m_layout.tag_icon.refreshIcon({.type = goods.type, .id = goods.id, .hideCorner = true});
        m_layout.name_lbl.setText(ResMgr::getItemNameByType(goods.type, goods.id));
        m_layout.name_lbl.setColor(ResMgr::getItemNameColorByType(goods.type, goods.id));
        m_layout.cost_lbl.setText(std::to_string(goods.cost));
        const auto words = [](std::initializer_list<const char*> keys) {
            std::string all;
            for (const char* key : keys)
                all += getLanguageString(key);
            return all;
        };
        // A treasure's stock is counted for the guild and the day, that of other goods for each
        // member, by day or in total.
        m_layout.stock_lbl.setText(
            (treasure ? words({"@GuildName", "@JinDay", "@GuildShopItemLeft"})
                      : words({"@GuildShopMember", goods.daily ? "@JinDay" : "@Total", "@GuildShopExchange"}))
            + std::to_string(goods.left));
        // 4 is the shop's level that ShopScreen writes into its label, so the two must be changed
        // together.
        const bool open = goods.level <= 4;
        m_layout.buy_btn.setEnabled(open && goods.left);
        m_layout.buy_btn.setVisible(!goods.bought);
        m_layout.has_buy_tag.setVisible(goods.bought);
        m_layout.lock_node.setVisible(!open);
        m_layout.lock_lbl.setText(
            getLanguageString("@Shop") + std::to_string(goods.level) + getLanguageString("@GuildShopUnlock"));
    }
    GuildGuildShopItemLayout m_layout{*this};
};

struct ShopScreen final : GuildLook {
    explicit ShopScreen(int tab)
    {
        // The tab is 0 for treasures and 1 for props. No callback is given, so the rows stay as
        // they are when a tab is tapped; each tab has its own sample.
        CtrlBtnGroupAsMenu(tabs.tab, {}, tab);
        layout.level_lbl.setText("LV.4");
        layout.gold_lbl.setText("86200");
        layout.cost_lbl.setText("24000");
        layout.contribute_lbl.setText("1260");
        layout.time_lbl.setText("02:13:45");
        layout.time_node.setVisible(!tab);
        // Both lists live as long as the program, so the row callback may keep a reference to the
        // chosen one.
        const auto& goods = tab ? props : treasures;
        addRows<GoodsRow>(layout.list_node, int(goods.size()),
            [&goods, tab](GoodsRow& row, int index) { row.refresh(goods[size_t(index)], !tab); });
    }
    GuildGuildShopUpTabLayout tabs{subTop};
    GuildGuildShopLayerLayout layout{content()};
};

const Sample treasure(
    "look: guild shop", [](Scene&) { Stage::get().replace(std::make_unique<ShopScreen>(0)); });
const Sample prop(
    "look: guild shop, props", [](Scene&) { Stage::get().replace(std::make_unique<ShopScreen>(1)); });

}
