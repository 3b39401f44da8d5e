// The war's selection: whom to challenge, who leads, and who has come by.
#include "engine/Sample.h"
#include "game/kuafu/WarLook.h"
#include "utility/Motion.h"
#include "utility/TableViewExt.h"

#include "layouts/kuafu/xuanba_defend_info.h"
#include "layouts/kuafu/xuanba_item_cell.h"
#include "layouts/kuafu/xuanba_ranklist_bg.h"
#include "layouts/kuafu/xuanba_xuanba_bg.h"

namespace {

using common::getLanguageString;

// Decides which button a row has, and whether ranks get their own ground and mark.
enum class Mode { Challenge, Ranking, Revenge };

// Narrows a text to the room it has and keeps its height; one that fits is left alone.
void fit(Label& text, float room)  // Names may have twelve letters.
{
    if (text.size().width > room)
        text.setSize(room, text.size().height);
}

struct PlayerRow final : Node {
    // Fills the row from sample data. done is 0 while the player can still be fought, 1 for a
    // fight won and 2 for one lost.
    void refresh(const WarPlayer& player, Mode mode, int done = 0)
    {
        // No role is logged in here, so a fixed name among the samples stands for the player
        // himself.
        const bool own = player.name == "燕归来";
        m_layout.level.setText("LV." + std::to_string(player.level));
        m_layout.role_name.setText(player.name);
        m_layout.gang_name.setText(
            player.guild.empty() ? "" : getLanguageString("@kfs_mingzifuhao", player.guild));
        fit(m_layout.role_name, 200);
        fit(m_layout.gang_name, 120);
        m_layout.jifen_num.setText(std::to_string(player.points));
        m_layout.server_name.setText(getLanguageString("@kfs_fuwuqi") + player.server);
        m_layout.rank.setText(getLanguageString("@Ranking", player.rank));
        m_layout.battle_value.setText(std::to_string(player.power));
        // Goes through the places and not the team, so that those beyond a short team are hidden.
        for (size_t i = 0; i < m_layout.icon.size(); i++) {
            m_layout.icon[i]->setVisible(i < player.team.size());
            if (i < player.team.size())
                m_layout.icon[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = player.team[i], .cls = 2});
        }
        // Only the first three of the ranking lead; the same ranks in another list look plain.
        const bool leads = mode == Mode::Ranking && player.rank < 4;
        // Leading comes before being one's own: rank 2 gives ground 2, the player at rank 9 gives
        // 5, and anyone else gives 4.
        m_layout.itemBg.setPicture("arena_itemBg_"
            + std::to_string(leads                 ? player.rank
                    : own && mode == Mode::Ranking ? 5
                                                   : 4)
            + ".png");
        m_layout.mark.setVisible(leads);
        // Ranks 1 to 3 give marks 2 to 4. The remainder keeps the number between 1 and 4 for
        // higher ranks too, whose mark is hidden anyway: rank 5 gives 2.
        m_layout.rank_mark.setPicture("wj_extra_mark_" + std::to_string(player.rank % 4 + 1) + ".png");
        m_layout.challenge_btn.setVisible(mode == Mode::Challenge && !done);
        m_layout.form_btn.setVisible(mode == Mode::Ranking && !own);
        m_layout.revenge_btn.setVisible(mode == Mode::Revenge && !done);
        m_layout.has_challenge_label.setVisible(done);
        // Set even while the label is hidden; only done == 1 reads as a success, so the 0 of an
        // open row does no harm.
        m_layout.has_challenge_label.setText(getLanguageString("@kuafuChallengeLabel")
            + getLanguageString(done == 1 ? "@SuccessLabel" : "@FailedLabel"));
    }

private:
    KuafuXuanbaItemCellLayout m_layout{*this};
};

// Builds the selection with fixed numbers. When it is over, no tries are left, the refresh button
// shows a countdown and can't be pressed, and each row counts as fought.
std::unique_ptr<WarLook> selection(bool over = false)
{
    auto scene = std::make_unique<WarLook>(1);
    const KuafuXuanbaXuanbaBgLayout layout(scene->content());
    layout.jifen_num.setText("1280");
    layout.rank_num.setText("36");
    layout.time_num.setText(over ? "0" : "12");
    if (over) {
        layout.refresh_countdown.setTitle("00:00:08");
        layout.refresh_countdown.setEnabled(false);
    }
    addRows<PlayerRow>(layout.xuanba_listView, 7, [over](PlayerRow& row, int index) {
        // Mixes the samples: rows 0 to 2 take entries 7, 6 and 5, rows 3 and 4 take 4 and 5, rows
        // 5 and 6 take 0 and 1. The last argument is a bool that becomes done, so row 1 shows a
        // success even while the selection goes on.
        row.refresh(warPlayers[size_t(index < 3 ? 7 - index
                            : index < 5         ? index + 1
                                                : index - 5)],
            Mode::Challenge, over || index == 1);
    });
    return scene;
}

const Sample challenge("look: war, selection", [](Scene&) { Stage::get().replace(selection()); });

const Sample done("look: war, selection over", [](Scene&) { Stage::get().replace(selection(true)); });

// Shows all samples in their own order, which lets the leading rows, the player's own and the
// plain ones be compared.
const Sample ranking("look: war, ranking", [](Scene&) {
    auto scene = std::make_unique<WarLook>(1, 1);
    const KuafuXuanbaRanklistBgLayout layout(scene->content());
    layout.jifen_num.setText("1280");
    layout.rank_num.setText("36");
    addRows<PlayerRow>(layout.rank_listView, int(warPlayers.size()),
        [](PlayerRow& row, int index) { row.refresh(warPlayers[size_t(index)], Mode::Ranking); });
    Stage::get().replace(std::move(scene));
});

// The popup of past attacks, in two shapes: with no attackers only the empty label and zero
// counts, otherwise a list of rows for revenge.
struct DefenceLog final : ShadeLayer {
    explicit DefenceLog(int attackers)
    {
        Node& window = addFrame(size());
        const KuafuXuanbaDefendInfoLayout layout(window);
        layout.successLabel.setText(getLanguageString("@defendSuccess") + ":"
            + std::to_string(attackers ? 3 : 0) + getLanguageString("@chang"));
        layout.failedLabel.setText(getLanguageString("@defendFailed") + ":"
            + std::to_string(attackers ? 2 : 0) + getLanguageString("@chang"));
        // The label and the list exclude each other, as the list is only built when there are
        // attackers.
        layout.emptyLabel.setVisible(!attackers);
        if (attackers) {
            layout.defend_listView.add<TableViewExt>(
                TableViewExt::Params{.size = layout.defend_listView.size(),
                    .direction = Scroll::Way::Down,
                    .createFunc =
                        [](int index) {
                            // The row sits in a node of the full cell size, so that it can be
                            // scaled and shifted without changing the list's spacing.
                            auto place = std::make_unique<Node>();
                            place->setSize(556, 148);
                            auto& row = place->add<PlayerRow>();
                            // Takes the samples from entry 7 downwards, so there may be at most
                            // eight attackers. Row 1 becomes a lost fight, row 2 a won one, and
                            // the others keep their button.
                            row.refresh(
                                warPlayers[size_t(7 - index)], Mode::Revenge, index == 1 ? 2 : index == 2);
                            row.setScale(0.9f);
                            row.setPosition(1, 0);
                            return place;
                        },
                    .refreshFunc = [](Node&, int) {},
                    .cellNum = attackers,
                    .cellSize = {556, 148},
                    .gap = 4});
        }
        popUp(window);
    }
};

const Sample log("look: war, defence log", [](Scene&) {
    // The selection has to be in place first, as the popup opens on top of it.
    Stage::get().replace(selection());
    openPopup(std::make_unique<DefenceLog>(4));
});

}
