// The black market, where the points of the treasure hunt are spent.
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"
#include "utility/CountBox.h"

#include "layouts/nbhuodong/heishi_duihuan_item.h"
#include "layouts/nbhuodong/heishi_layer.h"

namespace {

using common::getLanguageString;

// Two pairs of counters limit a sale: left out of limit, and bought out of most. The first entry
// below reads as five pieces of item 4093 for 200 points, 86 of 100 left, 1 of 5 bought.
struct Goods {
    int item, num, price, left, limit, bought, most;
};
// With the 2680 points used below, three rows are refused for different reasons: 6409 costs 3800,
// 4012 stands at 5 of 5, and 4001 has none left. The rows of 4093 and 53 can be tapped.
const std::vector<Goods> goods{{4093, 5, 200, 86, 100, 1, 5}, {6409, 1, 3800, 2, 10, 0, 1},
    {4012, 20, 120, 342, 1000, 5, 5}, {4001, 1, 300, 0, 50, 0, 2}, {53, 10, 100, 118, 500, 2, 10}};

struct GoodsRow final : Node {
    void refresh(const Goods& sold, int points)
    {
        const RewardEntry thing{
            .type = ITEM_TYPE(table<data_item_item>()[sold.item].type), .id = sold.item, .num = sold.num};
        layout.itemIcon.refreshIcon(thing);
        showName(layout.name_lbl, thing);
        layout.cost_name.setText(getLanguageString("@tbexchangerequest", sold.price));
        layout.exchange_num.setText(getLanguageString("@blackmarketall") + std::to_string(sold.left) + "/"
            + std::to_string(sold.limit));
        layout.exchange_num_sing.setText(getLanguageString("@blackmarketone") + std::to_string(sold.bought)
            + "/" + std::to_string(sold.most));
        // One failing condition is enough to disable the button. A price equal to the points still
        // passes.
        layout.exchangeBtn.setEnabled(sold.left && sold.bought < sold.most && points >= sold.price);
    }
    NbhuodongHeishiDuihuanItemLayout layout{*this};
};

void market()
{
    auto scene = std::make_unique<HubPage<NbhuodongHeishiLayerLayout>>(14);
    auto& layout = scene->layout;
    layout.jifen_num.setText(getLanguageString("@tbjf", 2680));
    // These points must match the label above, or the buttons would disagree with the balance
    // shown.
    addRows<GoodsRow>(layout.listView_node, int(goods.size()),
        [](GoodsRow& row, int index) { row.refresh(goods[size_t(index)], 2680); });
    Stage::get().replace(std::move(scene));
}

const Sample open("look: game, black market", [](Scene&) { market(); });

// The market goes on the stage first, so that the count box opens over it. Each piece costs 100,
// so the most that can be chosen, 8, comes to 800.
const Sample count("look: game, black market, count", [](Scene&) {
    market();
    openPopup(std::make_unique<CountBox>(
        CountBox::Params{.name = getLanguageString("@ExchangeNumber", table<data_item_item>()[53].name),
            .have = getLanguageString("@ArenaExchange", 8),
            .most = 8,
            .beyond = "@MaxExchange",
            .cost = [](int count) { return count * 100; },
            .coin = "jifen.png"},
        [](int) {}));
});

}
