/*
 * Offers two ways to drink, where index 0 stands for one cup and index 1 for ten. The index picks
 * the widgets, the price from FinalsRules and the request to the server. A successful reply goes
 * to take(), which books the rewards, tells the caller what was spent and replaces this box with
 * the list of rewards.
 */
#include "game/kuafu/Toast.h"

#include "game/Game.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/RewardMsgBox.h"
#include "network/messages/finals.h"
#include "rules/FinalsRules.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"
#include "utility/TouchListener.h"

#include "layouts/kuafu/toast_msgBox.h"

namespace {

class ToastBox final : public ShadeLayer {
public:
    using Drunk = std::function<void(int spent)>;
    ToastBox(Game& game, int cups, Drunk drunk)
        : m_game(game)
        , m_cups(cups)
        , m_drunk(std::move(drunk))
    {
        for (size_t i = 0; i < 2; i++) {
            const RewardTriple offer = offered(i);
            const RewardEntry wine{.type = offer.type, .id = offer.id};
            m_layout.icon[i]->refresh(wine);
            addPressListener(*m_layout.icon[i], [this, wine] { ItemInformation::open(m_game, wine); });
            m_layout.have[i]->setText(std::to_string(m_cups));
            // Uses the same comparison as drink(). With 7 cups and a price of 10 the label reads 7
            // in red, followed by "/10".
            m_layout.have[i]->setColor(Color::hex(m_cups >= offer.num ? 0x3ad149 : 0xff0000));
            m_layout.need[i]->setText("/" + std::to_string(offer.num));
            m_layout.toast_btn[i]->onTap([this, i] { drink(i); });
        }
        m_layout.backBtn.onTap([this] { close(); });
        popUp(m_window);
    }

private:
    static RewardTriple offered(size_t offer)
    {
        return FinalsRules::amount(offer == 0 ? FinalsRules::OneCup : FinalsRules::TenCups);
    }

    void drink(size_t offer)
    {
        constexpr int s_noWine = 300001;
        const int needed = offered(offer).num;
        // Too few cups end here with an error, without a request. Otherwise `needed` travels on to
        // take(), so that the caller hears the very price that was checked.
        if (m_cups < needed)
            return ResMgr::showErr(s_noWine);
        m_game.server.send(
            cross::crossToast{offer == 0 ? cross::crossToast::One : cross::crossToast::Ten}, *this,
            [this, needed](const cross::crossToast::Reply& reply) { take(reply.rewards, needed); },
            [this](const Failure& failure) {
                failure.tip();
                if (failure.why == Failure::Lost)
                    close();  // The page knows by now whether it was drunk.
            });
    }
    void take(const std::vector<RewardTriple>& rewards, int spent)
    {
        constexpr int s_gold = 1, s_silver = 2;
        // Just these two ids change the player's own counters here; rewards with other ids leave
        // them as they are.
        for (const RewardTriple& reward : rewards) {
            if (reward.id == s_gold)
                m_game.player.m_gold += reward.num;
            if (reward.id == s_silver)
                m_game.player.m_silver += reward.num;
        }
        outdateThings(m_game);
        // After close() no member may be relied on, so the game is kept in a local reference and
        // m_drunk is called beforehand.
        Game& game = m_game;
        m_drunk(spent);
        close();
        if (!rewards.empty())
            RewardMsgBox::open(game, rewards);
    }

    Game& m_game;
    const int m_cups;
    const Drunk m_drunk;
    Node& m_window{addFrame({580, 388})};
    KuafuToastMsgBoxLayout m_layout{m_window};
};

}

void openToast(Game& game, int cups, std::function<void(int spent)> drunk)
{
    openPopup(std::make_unique<ToastBox>(game, cups, std::move(drunk)));
}
