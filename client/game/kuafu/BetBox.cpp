// Silver on one of the two players of a match.
#include "data/Texts.h"
#include "game/Game.h"
#include "game/kuafu/Finals.h"
#include "utility/Motion.h"
#include "utility/MsgBox.h"
#include "utility/ShadeLayer.h"
#include "utility/TipLabel.h"

#include "layouts/kuafu/detain_Msgbox.h"

namespace {

// Shows both players with their power and the fixed stake. A tap on a bet button leads through
// ask(), which checks the silver and has the choice confirmed, to the caller's callback. The box
// itself neither sends the bet nor takes the silver.
class BetBox final : public ShadeLayer {
public:
    using Chosen = std::function<void(const FinalsTree::Player&)>;
    BetBox(Game& game, std::array<FinalsTree::Player, 2> players, Chosen chosen)
        : m_game(game)
        , m_players(std::move(players))
        , m_chosen(std::move(chosen))
    {
        constexpr float s_room = 214;
        for (size_t i = 0; i < 2; i++) {
            const FinalsTree::Player& player = m_players[i];
            m_layout.icon[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = 1, .cls = 5});
            m_layout.name[i]->setText(player.name);
            // A name wider than the room is set to 214 and keeps its height; a shorter one keeps
            // its own size.
            if (m_layout.name[i]->size().width > s_room)
                m_layout.name[i]->setSize(s_room, m_layout.name[i]->size().height);
            m_layout.server[i]->setText(player.serverName);
            m_layout.power[i]->setText(std::to_string(player.power));
            m_layout.bet_btn[i]->onTap([this, i] { ask(m_players[i]); });
        }
        m_layout.stake_label.setText(std::to_string(m_stake));
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_window);
    }

private:
    void ask(const FinalsTree::Player& player)
    {
        // Silver equal to the stake is enough; with less, a tip takes the place of the question.
        if (m_game.player.m_silver < m_stake)
            return show_tip_label("@SilverCoinEnough");
        openPopup(std::make_unique<MsgBox>(MsgBox::Params{.size = {500, 250},
            .content = common::getLanguageString("@BetTip1", player.name),
            .leftBtnName = "@NO",
            .rightBtnName = "@Confirm",
            .rightBtnFunc = life().bind([this, player] {
                // The callback is copied before close(), so that it can still be called if closing
                // ends the box and its members. The player is held by the lambda as a copy for the
                // same reason.
                const Chosen chosen = m_chosen;
                close();
                chosen(player);
            })}));
    }

    Game& m_game;
    const std::array<FinalsTree::Player, 2> m_players;
    const Chosen m_chosen;
    const int m_stake = FinalsRules::amount(FinalsRules::Stake).num;
    // Must stay above m_layout, which is built inside this frame; members are initialised in the
    // order of their declaration.
    Node& m_window{addFrame({580, 520})};
    KuafuDetainMsgboxLayout m_layout{m_window};
};

}

void askForBet(Game& game, const FinalsTree::Player& first, const FinalsTree::Player& second,
    std::function<void(const FinalsTree::Player&)> bet)
{
    openPopup(std::make_unique<BetBox>(game, std::array{first, second}, std::move(bet)));
}
