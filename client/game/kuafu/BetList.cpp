// The player's bets of this season, and what they have brought.
#include "data/Texts.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/kuafu/BoutPlayers.h"
#include "utility/ClaimButton.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/kuafu/my_detain_item.h"
#include "layouts/kuafu/mydetain_Msgbox.h"

using cross::Bout;

namespace {

// One bet with its players, stake and winnings. The row can be refreshed with another bet at any
// time, so it keeps the id of the one it shows.
class BetRow final : public Node {
public:
    explicit BetRow(std::function<void(int64_t)> claim)
    {
        // Reads m_bet at the tap, not when the row is made, and so claims the bet that stands in
        // the row now.
        m_layout.reward_btn.onTap([this, claim] { claim(m_bet); });
    }
    void refresh(const BoutShown& bet)
    {
        m_bet = bet.id;
        const bool isOver = bet.state != Bout::Open;
        // An open bet passes 0, for no result yet. Once it is over, a winner other than First is
        // taken as Second.
        showPlayers(m_layout, bet, !isOver ? 0 : bet.winner == Bout::First ? Bout::First : Bout::Second);
        // A bet on the second player gives side 1: bet[1] is shown and bet[0] is hidden.
        const size_t side = bet.betOn == Bout::First ? 0 : 1;
        m_layout.bet[side]->show();
        m_layout.bet[1 - side]->hide();
        m_layout.round_label.setText(bet.place());
        m_layout.state.setPicture(
            isOver ? "ui/ui_CommonResouces/ui_complete.png" : "ui/ui_CommonResouces/ui_not_start.png");
        const std::string silver = common::getLanguageString("@SilverLabel");
        m_layout.set_label.setText(std::to_string(bet.staked) + silver);
        m_layout.get_label.setText(std::to_string(bet.won) + silver);
        // The button is there for a win, claimed or not; a bet in another state shows none.
        m_layout.reward_btn.setVisible(bet.state == Bout::Claimable || bet.state == Bout::Claimed);
        m_layout.reward_btn.show(bet.state == Bout::Claimable ? Claim::Ready : Claim::Taken);
    }

private:
    int64_t m_bet = 0;
    KuafuMyDetainItemLayout m_layout{*this};
};

// Keeps the bets in m_bets, from which the rows are filled by index. A fresh reply replaces them
// all, while a claim changes the state of one; both then reload the list.
class BetList final : public ShadeLayer {
public:
    BetList(Game& game, const cross::crossStakeHistory::Reply& first, const FinalsTrees& trees)
        : m_game(game)
        , m_trees(trees)
        , m_bets(shownBouts(first.all, trees))
        , m_list(addRows<BetRow>(
              m_layout.listView, int(m_bets.size()),
              [this](BetRow& row, int i) { row.refresh(m_bets[size_t(i)]); },
              [this] { return std::make_unique<BetRow>([this](int64_t bet) { claim(bet); }); }))
    {
        m_layout.title_label.setText(common::getLanguageString("@MyBet"));
        m_layout.closeBtn.onTap([this] { close(); });
        add<Refresher>(game).keep(
            cross::crossStakeHistory(), [this](const cross::crossStakeHistory::Reply& reply) {
                m_bets = shownBouts(reply.all, m_trees);
                // The row count must follow m_bets before the reload, or rows would be asked for
                // by indexes the vector no longer has.
                m_list.resetListByNumChange(int(m_bets.size()));
                m_list.reloadData();
            });
        popUp(m_window);
    }

private:
    void claim(int64_t bet)
    {
        m_game.server.send(
            cross::crossStakeHistoryBonus{bet}, *this,
            [this, bet](const cross::crossStakeHistoryBonus::Reply& reply) {
                // The silver is added and the row marked when the server has agreed; after a
                // failure both stay as they were.
                m_game.player.m_silver += reply.silver;
                for (BoutShown& row : m_bets)
                    if (row.id == bet)
                        row.state = Bout::Claimed;
                m_list.reloadData();
                show_tip_label(
                    common::getLanguageString("@lingjiang") + common::getLanguageString("@SuccessLabel"));
            },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    // A copy, since later replies are matched against the trees long after the constructor's
    // argument may be gone.
    const FinalsTrees m_trees;
    std::vector<BoutShown> m_bets;
    // The height comes from the number of bets and from a throwaway row made to be measured. So
    // m_bets must be declared above this, and m_layout and m_list below it.
    Node& m_window{addFrame(frameOfRows(size(), 198, m_bets.size(), BetRow([](int64_t) {}).size().height))};
    KuafuMydetainMsgboxLayout m_layout{m_window};
    TableViewExt& m_list;
};

}

void openBets(Game& game, const cross::crossStakeHistory::Reply& first, const FinalsTrees& trees)
{
    openPopup(std::make_unique<BetList>(game, first, trees));
}
