// The hub's shops and its exchange.
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"
#include "game/popups/RewardItem.h"
#include "utility/Effects.h"
#include "utility/Func.h"

#include "layouts/nbhuodong/duihuan_item_3.h"
#include "layouts/nbhuodong/duihuan_item_4.h"
#include "layouts/nbhuodong/duihuan_item_5.h"
#include "layouts/nbhuodong/duihuan_layer.h"
#include "layouts/nbhuodong/duihuan_preview.h"
#include "layouts/nbhuodong/duihuan_preview_item.h"
#include "layouts/nbhuodong/tuangou_item.h"
#include "layouts/nbhuodong/tuangou_layer.h"

namespace {

using common::getLanguageString;

constexpr ITEM_TYPE item = ITEM_TYPE::daoju;
// Fixed texts, so these pages look alike whenever they are opened.
constexpr auto dates = "2026年05月01日至2026年05月07日", left = "25时01分01秒";

struct Good {
    RewardEntry thing;
    std::string_view money, coin;
    int price = 0, left = 0;
};
// The fourth has none left, which shows the remaining text with a zero.
const std::vector<Good> s_goods{
    {{ITEM_TYPE::canhun, 209, 2}, "@Spirit", "icon_hunyu.png", 300, 1},
    {{item, 4088, 5}, "@SilverCoin", "theme/silver.png", 120000, 3},
    {{item, 4205}, "@Goldlabel", "theme/gold.png", 680, 1},
    {{item, 4012, 20}, "@SilverCoin", "theme/silver.png", 60000, 0},
    {{ITEM_TYPE::zhuangbei, 1507}, "@Spirit", "icon_hunyu.png", 1200, 1},
    {{item, 4001}, "@lingyu", "icon_chonghun.png", 45, 2},
};

// --- Exchange ---

struct Recipe {
    // needed and had run in parallel: had[i] is the stock of needed[i], so both must be equally
    // long. done counts the exchanges made out of most, and a gold of 0 means that no paid refresh
    // is offered.
    std::string title;
    std::vector<RewardEntry> needed;
    std::vector<int> had;
    RewardEntry result;
    int done = 0, most = 0, gold = 0;
};
// The order matters twice: the samples choose the top recipe by its index, and the preview takes
// its titles by the same index. They need three, five and four things, and among them are enough,
// too few, and used up.
const std::vector<Recipe> s_recipes{
    {"宗师请帖", {{item, 4012, 40}, {item, 4088, 10}, {item, 1, 500}}, {62, 4, 0}, {item, 4205}, 1, 3, 20},
    {"望海装备箱",
        {{item, 4012, 60}, {item, 4088, 20}, {item, 4016, 5}, {item, 4007, 10}, {ITEM_TYPE::canhun, 209, 10}},
        {62, 35, 8, 12, 4}, {item, 4206}, 0, 1, 50},
    {"金宝箱", {{item, 4001, 2}, {item, 4002, 2}, {item, 4016, 3}, {item, 4088, 5}}, {1, 6, 8, 35},
        {item, 4308}, 2, 2, 0},
};

// The layouts for three, four and five things are separate types with the same member names, hence
// the template. The recipe must have at least as many entries in needed and had as the layout has
// slots.
template <class Shown> void fillRecipe(Node& cell, const Recipe& recipe)
{
    // The same two colours as in the Slot of Recipes.cpp.
    const Color enough{201, 255, 176}, tooFew{255, 150, 130};
    // The layout object lives only for this call; the nodes it puts into the cell are what stays.
    Shown layout(cell);
    layout.titleLabel.setText(recipe.title);
    layout.limitLabel.setText(getLanguageString("@ExchangnableTodayTime"));
    layout.countLabel.setText("(" + std::to_string(recipe.done) + "/" + std::to_string(recipe.most) + ")");
    for (size_t i = 0; i < layout.slot.size(); i++) {
        const RewardEntry& thing = recipe.needed[i];
        // The icon gets no amount, since the need label carries it.
        layout.slot[i]->refresh(RewardEntry{thing.type, thing.id});
        // For ids up to 8 only the needed amount is written: 500 of id 1 reads "500", while 40 of
        // id 4012 with 62 held reads "62/40".
        const bool counted = thing.id > 8;
        layout.had[i]->setText(counted ? std::to_string(recipe.had[i]) : "");
        layout.had[i]->setColor(recipe.had[i] >= thing.num ? enough : tooFew);
        layout.need[i]->setText((counted ? "/" : "") + std::to_string(thing.num));
    }
    layout.result.refresh(recipe.result);
    // With 2 of 2 done the exchange button is disabled and the free button appears. The paid one
    // depends on gold alone.
    const bool over = recipe.done == recipe.most;
    layout.refreshBtn.setVisible(recipe.gold > 0);
    layout.priceNode.setVisible(recipe.gold > 0);
    layout.priceLabel.setText(std::to_string(recipe.gold));
    layout.freeBtn.setVisible(over);
    layout.exchangeBtn.setEnabled(!over);
}

// Puts a whole exchange page on the stage, with the recipe of index first on top and the other two
// following in a circle.
void showExchange(int first)
{
    auto scene = std::make_unique<HubPage<NbhuodongDuihuanLayerLayout>>(13);
    scene->layout.timeLabel.setText(dates);
    scene->layout.leftLabel.setText(left);
    // For first = 2 the rows show the recipes 2, 0 and 1. The 3 is the size of s_recipes and must
    // change with it, as must cellNum. The return type is written out so that no recipe is copied,
    // and first is captured by value because the list calls this after showExchange has returned.
    const auto recipe = [first](int i) -> const Recipe& { return s_recipes[size_t(i + first) % 3]; };
    const auto fill = [=](Node& cell, int i) {
        // A cell can be filled again, so what it held must go before another layout is added.
        cell.removeChildren();
        switch (recipe(i).needed.size()) {
        case 3:
            return fillRecipe<NbhuodongDuihuanItem3Layout>(cell, recipe(i));
        case 4:
            return fillRecipe<NbhuodongDuihuanItem4Layout>(cell, recipe(i));
        // Takes five, and any other number too; a recipe with fewer than five things would be read
        // past its end here.
        default:
            return fillRecipe<NbhuodongDuihuanItem5Layout>(cell, recipe(i));
        }
    };
    scene->layout.listView.add<TableViewExt>(TableViewExt::Params{.size = scene->layout.listView.size(),
        .direction = Scroll::Way::Down,
        .createFunc =
            [=](int i) {
                auto cell = std::make_unique<Node>();
                fill(*cell, i);
                return cell;
            },
        .refreshFunc = fill,
        .cellNum = 3,
        .cellSizeFunc =
            [=](int i) {
                // Has to make the same distinction as fill, which uses the lower layout for three
                // things only.
                return Size{640, recipe(i).needed.size() == 3 ? 343.2f : 473.2f};
            }});
    Stage::get().replace(std::move(scene));
}

// The number says which recipe is on top, so that each length can be looked at without scrolling.
const Sample exchange("look: hub, exchange", [](Scene&) { showExchange(0); });
const Sample exchangeFive("look: hub, exchange of five", [](Scene&) { showExchange(1); });
const Sample exchangeFour("look: hub, exchange of four", [](Scene&) { showExchange(2); });

const Sample preview("look: hub, exchange preview", [](Scene&) {
    // The page goes on the stage first, because the popup is opened over it.
    showExchange(0);
    auto shown = std::make_unique<PopupLook<NbhuodongDuihuanPreviewLayout>>(Stage::get().size());
    shown->layout.aboutLabel.setText("下面的东西都可能换到。刷新之后，所需之物也会跟着变。");
    const Size place = shown->layout.listView.size();
    // One list for each recipe, in the order of s_recipes.
    const std::vector<std::vector<RewardEntry>> all{
        {{item, 4205}, {item, 4304}, {item, 4305}, {item, 4206}, {item, 4308}},
        {{item, 4001}, {item, 4002}, {item, 4016}},
        {{item, 4088}, {item, 4012}, {item, 4007}, {item, 4008}, {item, 4003}, {item, 4015}},
    };
    // Adding 3 before the whole-number division rounds up to full rows of four: 5 things take 2
    // rows and 356 in height, 3 things take 1 row and 206. The cast comes after the division, or
    // the rows would become fractions. The lambda keeps its own copy of the lists, as the table
    // outlives this function.
    const auto height = [all](int i) { return 56 + 150 * float((all[size_t(i)].size() + 3) / 4); };
    const auto fill = [=](Node& cell, int i) {
        cell.removeChildren();
        // The cell has its size before the layout goes in, and the same height function answers
        // cellSizeFunc, so cell and contents agree.
        cell.setSize(place.width, height(i));
        NbhuodongDuihuanPreviewItemLayout layout(cell);
        layout.titleLabel.setText(s_recipes[size_t(i)].title);
        const Size room = layout.thingsNode.size();
        for (size_t k = 0; k < all[size_t(i)].size(); k++) {
            auto& thing = layout.thingsNode.add<RewardItem>(*HubLook::shown, all[size_t(i)][k]);
            thing.setSize(104, 146);
            // Each thing is centred in a quarter of the width, 52 being half of its own 104. The
            // sixth, k = 5, stands in the second column of the second row, its y at the room's
            // height less 296.
            thing.setPosition(
                room.width / 4 * (float(k % 4) + 0.5f) - 52, room.height - 150 * float(k / 4 + 1) + 4);
        }
    };
    shown->layout.listView.add<TableViewExt>(TableViewExt::Params{.size = place,
        .direction = Scroll::Way::Down,
        .createFunc =
            [=](int i) {
                auto cell = std::make_unique<Node>();
                fill(*cell, i);
                return cell;
            },
        .refreshFunc = fill,
        .cellNum = int(all.size()),
        .gap = 4,
        .cellSizeFunc =
            [=](int i) {
                return Size{place.width, height(i)};
            }});
    openPopup(std::move(shown));
});

// --- Buying together ---

struct GroupCell final : Node {
    // Old and new price are made up from the row: i = 2 shows 1200 and 540. Only the thing and the
    // number left come from the good.
    void refresh(const Good& good, int i)
    {
        m_layout.vip_level_lbl.setText(std::to_string(i));
        m_layout.reward_icon.refresh(good.thing);
        // Without this, a cell used again would keep the effect of row 1 or gather several of
        // them.
        m_layout.reward_icon_effect.removeChildren();
        if (i == 1)
            m_layout.reward_icon_effect.add(
                ResMgr::createArma({.armaName = "yueqiandaobiankuang", .isRetain = true}));
        m_layout.price_old.setText(std::to_string(400 * (i + 1)));
        // The text must be set before this, because the line that strikes it out is measured from
        // it, 4 wider than the number.
        m_layout.priceLine.setSize(m_layout.price_old.size().width + 4, 2);
        m_layout.price_now.setText(std::to_string(180 * (i + 1)));
        m_layout.remain_lbl.setText(getLanguageString("@tgtimeremain", good.left));
    }
    NbhuodongTuangouItemLayout m_layout{*this};
};

const Sample together("look: hub, group buying", [](Scene&) {
    auto scene = std::make_unique<HubPage<NbhuodongTuangouLayerLayout>>(18);
    auto& layout = scene->layout;
    layout.timeLabel.setText(dates);
    layout.conditionLabel.setText(getLanguageString("@VIPdjdd"));
    CtrlBtnGroupAsMenu({&layout.btn_common, &layout.btn_supper, &layout.btn_vip});
    // The cast relies on createFunc making only GroupCell. The index must lie within s_goods,
    // which cellNum ensures.
    const auto show = [](Node& cell, int i) { static_cast<GroupCell&>(cell).refresh(s_goods[size_t(i)], i); };
    layout.goodsPanel.add<TableViewExt>(TableViewExt::Params{.size = layout.goodsPanel.size(),
        .createFunc =
            [show](int i) {
                auto cell = std::make_unique<GroupCell>();
                show(*cell, i);
                return cell;
            },
        .refreshFunc = show,
        .cellNum = int(s_goods.size()),
        .cellSize = {130, 310}});
    Stage::get().replace(std::move(scene));
});

}
