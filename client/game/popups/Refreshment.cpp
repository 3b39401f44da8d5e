/*
 * Offers an item that restores stamina or endurance: the player uses one he holds or buys one for
 * gold. The box learns the price and the number held from an offer the Refresher brings, and keeps
 * the number in step with the bag after that. Until the offer has come, both buttons only ask for
 * it again. Success ends the box in two ways: using closes it through a listener for the reply,
 * buying through the callback of its own request.
 */
#include "game/popups/Refreshment.h"

#include "data/data_item_item.h"
#include "game/Bag/Bag.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/owned/ItemModel.h"
#include "network/messages/shop.h"
#include "rules/EnduranceRules.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TipLabel.h"

#include "layouts/public/refreshment.h"

namespace {

// What sets the two boxes apart: the item, and the keys of their texts.
struct Kind {
    int item;
    std::string_view title, each;
};
constexpr Kind s_stamina{4007, "@StaminaShort", "@StaminaEach"},
    s_endurance{4008, "@ArenaEnduranceShort", "@ArenaEnduranceEach"};

class RefreshmentBox final : public ShadeLayer {
public:
    RefreshmentBox(Game& game, const Kind& kind, Refreshing refreshing)
        : m_game(game)
        , m_item(kind.item)
        , m_refreshing(refreshing)
        , m_window(addFrame({}))
        , m_layout(m_window)
    {
        const RewardEntry thing{.id = m_item};
        m_layout.titleLabel.setText(common::wordsOf(kind.title));
        m_layout.eachLabel.setText(common::wordsOf(kind.each));
        m_layout.itemIcon.refreshIcon(thing);
        showName(m_layout.nameLabel, thing);
        // The first number in para2 is shown as what one item gives.
        m_layout.eachNum.setText(std::to_string((*table<data_item_item>()[m_item].para2)[0]));
        m_layout.useBtn.onTap([this] { use(); });
        m_layout.buyBtn.onTap([this] { buy(); });
        m_layout.backBtn.onTap([this] { close(); });
        m_refresher.keep(getItemSaleData{m_item}, [this](const SaleOffer& offer) { show(offer); });
        auto& bag = game.get<ItemModel>();
        // Follows the bag, so the number is right after a use or a purchase without another offer.
        bag.changed.connect(*this, [this, &bag] { showHeld(bag.count(m_item)); });
        popUp(m_window);
    }

private:
    void onEnter() override
    {
        // Hears replies to useItem whoever sent it, this box or the one that useThing opens. If
        // bags were full, the box stays open.
        m_game.server.onReply<useItem>(*this, [this](const ItemUsed& used, const useItem&) {
            if (used.fullBags.empty())  // Whoever asked still has to tell what it brought.
                run(delay(50ms).then(call([this] { close(); })));
        });
        ask();
    }
    void ask()
    {
        m_refresher.askSeen([](const Failure& failure) { failure.alert(); });
    }
    void show(const SaleOffer& offer)
    {
        m_sale = offer.sale;
        m_layout.priceNum.setText(std::to_string(offer.sale.coin));
        showHeld(offer.held);
    }
    // Called from the offer and from the bag, so the button is off whenever the latest count is 0.
    void showHeld(int held)
    {
        m_layout.haveNum.setText(std::to_string(held));
        m_layout.useBtn.setEnabled(held > 0);
    }
    void use()
    {
        if (!m_sale)
            return ask();
        // For several at once the bag is loaded anew first, and useThing takes over from there.
        // Otherwise one item is sent directly.
        if (m_refreshing == Refreshing::Several)
            return loadAnew<ItemModel>(m_game, *this, [this] { useThing(m_game, m_item, *this); });
        // Doesn't close the box itself: the listener from onEnter() does that. Here only the
        // player's base data is brought up to date.
        m_game.server.send(
            useItem{m_item}, *this, [this](const ItemUsed&) { m_game.updateBaseData(*this, [] {}); },
            [](const Failure& failure) { failure.tip(); });
    }
    void buy()
    {
        if (!m_sale)
            return ask();
        // A price of 10 can be paid with 10 gold; with 9 there is only a hint and no request.
        if (m_game.player.m_gold < m_sale->coin)
            return show_tip_label("@PriceEnough");
        m_game.server.send(
            ::buy{.id = m_sale->id,
                .n = 1,
                .coinType = m_sale->coinType,
                .coin = m_sale->coin,
                .auto_ = 1,
                .item = m_item},
            *this, [this](const GoodsBought&) { m_game.updateBaseData(*this, [this] { close(); }); },
            [](const Failure& failure) { failure.alert(); });
    }

    Game& m_game;
    const int m_item;
    const Refreshing m_refreshing;
    Refresher& m_refresher{add<Refresher>(m_game)};
    std::optional<SaleOffer::Sale> m_sale;  // Without it, a press asks for it again.
    // Declared before the layout, which is built into it.
    Node& m_window;
    PublicRefreshmentLayout m_layout;
};

}

void openStamina(Game& game)
{
    openPopup(std::make_unique<RefreshmentBox>(game, s_stamina, Refreshing::Several));
}

void openEndurance(Game& game, Refreshing refreshing)
{
    openPopup(std::make_unique<RefreshmentBox>(game, s_endurance, refreshing));
}

// For use as a guard before a fight: exactly the cost of one is enough. On false the box is
// already open and the caller should stop; the fight isn't started later by itself.
bool canFightPlayers(Game& game, Refreshing refreshing)
{
    if (game.player.m_energy >= rules<EnduranceRules>().aFight)
        return true;
    openEndurance(game, refreshing);
    return false;
}
