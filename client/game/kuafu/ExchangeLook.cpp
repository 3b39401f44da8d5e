// What the war's prestige buys.
#include "data/data_shop_jingjichang_shop_jingjichang.h"
#include "engine/Sample.h"
#include "game/SampleExchange.h"
#include "game/kuafu/WarLook.h"
#include "utility/TableViewExt.h"

#include "layouts/kuafu/kuafu_exchange_bg.h"

// Shows the exchange page with fixed figures and no question to a server. Eight rows take the
// goods 1001 to 1008 from the shop table; the sixth, 1006, gets 0 in place of its num1 to show
// that case too.
static const Sample shop("look: war, exchange", [](Scene&) {
    auto scene = std::make_unique<WarLook>(6, 1);
    const KuafuKuafuExchangeBgLayout layout(scene->content());
    layout.weiwang_num.setText("12860");
    addRows<ExchangeRowLook>(layout.exchange_listView, 8, [](ExchangeRowLook& row, int index) {
        const auto& good = table<data_shop_jingjichang_shop_jingjichang>()[1001 + index];
        row.refresh(good, index == 5 ? 0 : good.num1, {.coin = "icon_weigwang.png"});
    });
    Stage::get().replace(std::move(scene));
});
