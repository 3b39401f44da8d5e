// What the tower's spirit stones buy.
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/popups/ExchangePage.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"

#include "layouts/huashan/hs_exchange_up_tab.h"

namespace {

class TowerShop final : public BaseScene {
public:
    TowerShop(Game& game, const exchange::List& first)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .isOther = true})
        , m_goods(
              content().add<ExchangePage>(game, Size{616, content().size().height - 10}, PrestigeShop::Tower,
                  [this](int64_t stones) { m_tabs.lingshiLabel.setText(std::to_string(stones)); }))
    {
        m_goods.setPosition(12, 0);
        m_tabs.shopTab.setSelected(true);
        m_tabs.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_HUASHAN); });
        m_goods.show(first);
    }

private:
    void onEnter() override
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        screenReady();
    }

    // Stands above m_goods because members are built in the order of declaration: the callback
    // given to the page writes to a label of these tabs, which must exist by the time it runs.
    HuashanHsExchangeUpTabLayout m_tabs{subTop()};
    ExchangePage& m_goods;
};

// The goods are asked for first and the scene is made only in the handler of the answer, so its
// constructor has a list to show. The handler holds change by reference, which must live until
// then.
const StateScreen shop(GAME_STATE::STATE_HUASHAN_SHOP, [](StateChange& change) {
    change.ask(exchange::getData{PrestigeShop::Tower}, [&change](const exchange::List& first) {
        change.show(std::make_unique<TowerShop>(change.game, first));
    });
});

}
