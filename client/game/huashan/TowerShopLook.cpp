// What the stones of the mountain buy.
#include "data/data_shop_jingjichang_shop_jingjichang.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleExchange.h"
#include "game/SampleGame.h"
#include "utility/TableViewExt.h"

#include "layouts/huashan/hs_exchange_up_tab.h"

namespace {

using Goods = data_shop_jingjichang_shop_jingjichang;

// Fills its rows straight from the goods table, without asking a server, under a fixed count of
// stones.
struct Shop final : BaseScene {
    explicit Shop(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .isOther = true})
    {
        // Pointers into the table are kept, not copies, so the table must outlive this scene. They
        // are gathered before addRows, which takes its number of rows from them.
        for (const Goods& row : table<Goods>())
            if (row.shoptype == 2)
                m_goods.push_back(&row);
        m_tabs.shopTab.setSelected(true);
        m_tabs.lingshiLabel.setText("12860");
        auto& list = content().add<Node>();
        list.setSize(616, content().size().height - 10);
        list.setPosition(12, 0);
        addRows<ExchangeRowLook>(list, int(m_goods.size()), [this](ExchangeRowLook& row, int index) {
            const Goods& good = *m_goods[size_t(index)];
            row.refresh(good, good.num1, {.coin = ResMgr::getMoneyImage(11)});
        });
    }

private:
    // The row callback reads this by index, so its order is the order of the rows.
    std::vector<const Goods*> m_goods;
    HuashanHsExchangeUpTabLayout m_tabs{subTop()};
};

const Sample shop("look: tower shop", [](Scene&) {
    Game& game = SampleGame::get();
    game.player.m_battlepoint = 186520;
    Stage::get().replace(std::make_unique<Shop>(game));
});

}
