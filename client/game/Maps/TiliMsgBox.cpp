// Stamina is short: the player eats a bun that he has, or buys one that is eaten at once.
#include "data/data_item_item.h"
#include "game/Bag/Bag.h"
#include "game/Game.h"
#include "game/Maps/Maps.h"
#include "game/owned/ItemModel.h"
#include "network/messages/shop.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TipLabel.h"

#include "layouts/fuben/tili_msgBox.h"

namespace {

constexpr int s_bun = 4007;

// onEnter() asks for the sale, show() fills the window with the answer, and then eat() or buy()
// acts on it. Both ways end in close(), but along different paths: eating through the useItem
// handler, buying through its own reply.
class TiliMsgBox final : public ShadeLayer {
public:
    explicit TiliMsgBox(Game& game)
        : m_game(game)
        , m_window(addFrame({}))
        , m_layout(m_window)
    {
        const RewardEntry bun{.id = s_bun};
        m_layout.itemIcon.refreshIcon(bun);
        showName(m_layout.nameLabel, bun);
        // The row of the bun must have a para2 with at least one entry, as neither is checked
        // here.
        m_layout.tiliNum.setText(std::to_string((*table<data_item_item>()[s_bun].para2)[0]));
        // Both stay off until show() has the offer, because buy() reads m_sale, which is filled
        // there.
        m_layout.useBtn.disable();
        m_layout.buyBtn.disable();
        m_layout.useBtn.onTap([this] { eat(); });
        m_layout.buyBtn.onTap([this] { buy(); });
        m_layout.backBtn.onTap([this] { close(); });
        popUp(m_window);
        // eat() doesn't close the window itself. This does, 50 ms after a reply without full bags;
        // with full bags the window stays open.
        m_game.server.onReply<useItem>(*this, [this](const ItemUsed& used, const useItem&) {
            if (used.fullBags.empty())  // Whoever asked still has to tell what it brought.
                run(delay(50ms).then(call([this] { close(); })));
        });
    }

private:
    void onEnter() override
    {
        ShadeLayer::onEnter();
        m_game.server.send(
            getItemSaleData{s_bun}, *this, [this](const SaleOffer& offer) { show(offer); },
            [](const Failure& failure) { failure.alert(); });
    }
    void show(const SaleOffer& offer)
    {
        m_sale = offer.sale;
        m_layout.haveNum.setText(std::to_string(offer.held));
        m_layout.priceNum.setText(std::to_string(offer.sale.coin));
        // Eating needs a bun in hand. Buying is offered with none too, and buy() compares the
        // gold.
        m_layout.useBtn.setEnabled(offer.held > 0);
        m_layout.buyBtn.enable();
    }
    void eat()
    {
        loadAnew<ItemModel>(m_game, *this, [this] { useThing(m_game, s_bun, *this); });
    }
    void buy()
    {
        // Gold equal to the price is enough: at a price of 50, 50 passes and 49 gets the tip.
        if (m_game.player.m_gold < m_sale.coin)
            return show_tip_label("@PriceEnough");
        m_game.server.send(
            ::buy{.id = m_sale.id, .n = 1, .coinType = m_sale.coinType, .coin = m_sale.coin, .auto_ = 1},
            *this, [this](const GoodsBought&) { m_game.updateBaseData(*this, [this] { close(); }); },
            [](const Failure& failure) { failure.alert(); });
    }

    Game& m_game;
    SaleOffer::Sale m_sale;
    // Declared before m_layout, which is built from it: members are initialised in this order.
    Node& m_window;
    FubenTiliMsgBoxLayout m_layout;
};

}

void openStamina(Game& game)
{
    openPopup(std::make_unique<TiliMsgBox>(game));
}
