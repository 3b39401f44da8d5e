/*
 * Asks the server who has attacked the player and lists the attacks in a popup, with the numbers
 * of those held and lost. The window is made only when the first answer has come, because that
 * answer decides its size. Later answers go through show(), which replaces the attacks, fits the
 * window again and reloads the rows. A tap on a row leads through revenge() to a fight, and
 * askAfterFight() then asks for the new state.
 */
#include "game/kuafu/DefenceLog.h"

#include "data/Texts.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/kuafu/PlayerRow.h"
#include "game/kuafu/WarModel.h"
#include "game/kuafu/WarTeams.h"
#include "utility/FitToRows.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/kuafu/xuanba_defend_info.h"

namespace {

// Remembers the attack it shows, because the inner row hands back only a player, while revenge
// also needs the attack's id.
class AttackRow final : public Node {  // At nine tenths.
public:
    explicit AttackRow(const std::function<void(const cross::Attack&)>& revenge)
        : m_row(add<WarPlayerRow>(
            WarPlayerRow::For::Revenge, [this, revenge](const cross::Player&) { revenge(m_attack); }))
    {
        constexpr float s_scale = 0.9f;
        m_row.setScale(s_scale);
        // The list measures this node and not the scaled child, so the size is scaled by hand: an
        // inner row 120 high makes this one 108.
        setSize(m_row.size().width * s_scale, m_row.size().height * s_scale);
    }
    void refresh(const cross::Attack& attack)
    {
        m_attack = attack;
        m_row.refresh(attack.attacker);
        // Told on each refresh, also when there is no outcome yet, or a reused row would keep the
        // outcome of another attack.
        m_row.tellOutcome(attack.revenge == cross::Attack::Won ? "@SuccessLabel"
                : attack.revenge == cross::Attack::Lost        ? "@FailedLabel"
                                                               : "");
    }

private:
    cross::Attack m_attack;
    WarPlayerRow& m_row;
};

class DefenceLog final : public ShadeLayer {
public:
    DefenceLog(Game& game, std::function<bool()> mayFight, const cross::battleResult::Reply& first)
        : m_game(game)
        , m_mayFight(std::move(mayFight))
        , m_attacks(first.attacks())
    {
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.form_btn.onTap([this] { arrangeDefence(m_game, *this); });
        add<Refresher>(game).keep(  // Others attack him.
            cross::battleResult(), [this](const cross::battleResult::Reply& reply) { show(reply); });
        show(first);
        popUp(m_window);
    }

private:
    // Both success handlers are empty: the answers are meant for those who listen for them, here
    // show() by way of the refresher.
    void askAfterFight()
    {
        m_game.server.send(
            cross::battleResult(), *this, [](const cross::battleResult::Reply&) {},
            [](const Failure& failure) { failure.tip(); });
        m_game.server.send(  // The page below tells points and challenges left.
            cross::crossRankList(), *this, [](const cross::Players&) {},
            [](const Failure& failure) { failure.tip(); });
    }
    void show(const cross::battleResult::Reply& reply)
    {
        const auto tell = [](std::string_view what, int times) {
            return common::getLanguageString(what) + ":" + std::to_string(times)
                + common::getLanguageString("@chang");
        };
        // Replaced first, because sizeNow() and the number of cells below are both taken from it.
        m_attacks = reply.attacks();
        m_layout.successLabel.setText(tell("@defendSuccess", reply.held));
        m_layout.failedLabel.setText(tell("@defendFailed", reply.lost));
        m_layout.emptyLabel.setVisible(m_attacks.empty());
        fitToRows(m_window, sizeNow(), m_list);
        m_list.resetCellNum(int(m_attacks.size()));
        m_list.reloadData();
    }
    Size sizeNow() const { return frameOfRows(size(), 320, m_attacks.size(), m_row); }
    void revenge(const cross::Attack& attack)
    {
        // The stage is checked first, so m_mayFight(), which may tell the player something, isn't
        // called once the selection is past.
        if (m_game.get<WarModel>().isStill(WarStage::Selection) && m_mayFight())
            openWarFoe(m_game, {attack.attacker, cross::crossPvp::Revenge, std::to_string(attack.id)},
                life().bind([this] { askAfterFight(); }));
    }

    Game& m_game;
    const std::function<bool()> m_mayFight;
    std::vector<cross::Attack> m_attacks;
    // A row made only to be measured, with a callback that does nothing. It has to stay above
    // m_window, as does m_attacks, because sizeNow() reads both while the window is being
    // initialized.
    const float m_row = AttackRow([](const cross::Attack&) {}).size().height;
    Node& m_window{addFrame(sizeNow())};
    KuafuXuanbaDefendInfoLayout m_layout{m_window};
    TableViewExt& m_list = addRows<AttackRow>(
        m_layout.defend_listView, 0,
        [this](AttackRow& row, int index) { row.refresh(m_attacks[size_t(index)]); },
        [this] {
            return std::make_unique<AttackRow>([this](const cross::Attack& attack) { revenge(attack); });
        });
};

}

void openDefenceLog(Game& game, std::function<bool()> mayFight)
{
    // Asked in the name of the scene on stage, since the log doesn't exist yet. On failure there
    // is a tip and no window.
    game.server.send(
        cross::battleResult(), *Stage::get().scene(),
        [&game, mayFight = std::move(mayFight)](const cross::battleResult::Reply& first) {
            openPopup(std::make_unique<DefenceLog>(game, mayFight, first));
        },
        [](const Failure& failure) { failure.tip(); });
}
