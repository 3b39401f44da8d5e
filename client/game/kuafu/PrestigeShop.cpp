// What the war's prestige buys.
#include "game/kuafu/WarPage.h"
#include "game/popups/ExchangePage.h"

#include "layouts/kuafu/kuafu_exchange_bg.h"

namespace {

// A frame around ExchangePage, which holds the goods and reports the prestige through the callback
// for the label.
class PrestigeShopPage final : public WarPage {
public:
    explicit PrestigeShopPage(const Place& place)
        : WarPage(place)
        , m_goods(m_layout.exchange_listView.add<ExchangePage>(m_game, m_layout.exchange_listView.size(),
              PrestigeShop::War,
              [this](int64_t prestige) { m_layout.weiwang_num.setText(std::to_string(prestige)); }))
    {
    }
    void ask() override { m_goods.ask(); }

private:
    // Must stay above m_goods: members are built in order of declaration, and m_goods is added to
    // this layout's list.
    KuafuKuafuExchangeBgLayout m_layout{*this};
    ExchangePage& m_goods;
};

}

std::unique_ptr<WarPage> makePrestigeShop(const WarPage::Place& place)
{
    return std::make_unique<PrestigeShopPage>(place);
}
