// Bouts that were fought, each to be seen again.
#include "data/Texts.h"
#include "game/Battle/Battle.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/kuafu/BoutPlayers.h"
#include "utility/FitToRows.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/kuafu/comp_retro_Msgbox.h"
#include "layouts/kuafu/comp_retro_item.h"

namespace {

// One fought bout with a button to watch it. The row keeps a copy of the bout, so a tap hands over
// whichever one it was last refreshed with.
class BoutRow final : public Node {
public:
    explicit BoutRow(std::function<void(const BoutShown&)> watch)
    {
        m_layout.view_btn.onTap([this, watch] { watch(m_bout); });
    }
    void refresh(const BoutShown& bout)
    {
        m_bout = bout;
        // The bouts here are over, so there is no case for an open one: a winner other than First
        // counts as Second.
        showPlayers(
            m_layout, bout, bout.winner == cross::Bout::First ? cross::Bout::First : cross::Bout::Second);
        m_layout.round_label.setText(
            bout.place() + " " + common::getLanguageString("@TheCTime", bout.number));
    }

private:
    BoutShown m_bout;
    KuafuCompRetroItemLayout m_layout{*this};
};

// Lists fought bouts and replays one on a tap. Replies to the repeated question go through show(),
// as does the first one, while watch() asks the server for the record and play() runs it.
class BoutList final : public ShadeLayer {
public:
    BoutList(Game& game, std::string_view title, const cross::crossBattleInfoHistory& question,
        const cross::Bouts& first, const FinalsTrees& trees)
        : m_game(game)
        , m_trees(trees)
        , m_bouts(shownBouts(first.all, trees))
    {
        m_layout.title_label.setText(common::wordsOf(title));
        m_layout.closeBtn.onTap([this] { close(); });
        add<Refresher>(game).keep(question, [this](const cross::Bouts& reply) { show(reply); });
        show(first);
        popUp(m_window);
    }

private:
    void show(const cross::Bouts& reply)
    {
        // Comes first, because the label, the window's size and the row count below are all taken
        // from m_bouts.
        m_bouts = shownBouts(reply.all, m_trees);
        m_layout.emptyLabel.setVisible(m_bouts.empty());
        fitToRows(m_window, sizeNow(), m_list);
        m_list.resetListByNumChange(int(m_bouts.size()));
        m_list.reloadData();
    }
    Size sizeNow() const { return frameOfRows(size(), 198, m_bouts.size(), m_row); }
    void watch(const BoutShown& bout)
    {
        m_game.server.send(
            cross::crossBattleInfoShow{bout.id}, *this,
            [this, bout](const cross::crossBattleInfoShow::Reply& reply) {
                // Without a record in the reply nothing opens.
                if (const auto record = reply.record())
                    play(*record, bout.who[1].name);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void play(const BattleRecord& record, const std::string& opponent)
    {
        openBattle(m_game,
            {.kind = KUAFU_ZHAN,
                .opponent = opponent,
                .isPassed = true,
                .ask = [record](int, auto play) { play({record}); },
                .ended = [](const BattleWave&) { leaveBattle(); }});
    }

    Game& m_game;
    const FinalsTrees m_trees;
    std::vector<BoutShown> m_bouts;
    // Measured on a throwaway row. It stands before m_window because sizeNow() reads it, along
    // with m_bouts, while the window is being made.
    const float m_row = BoutRow([](const BoutShown&) {}).size().height;
    Node& m_window{addFrame(sizeNow())};
    KuafuCompRetroMsgboxLayout m_layout{m_window};
    // Starts with no rows; show() sets the count once the constructor body runs.
    TableViewExt& m_list = addRows<BoutRow>(
        m_layout.listView, 0, [this](BoutRow& row, int i) { row.refresh(m_bouts[size_t(i)]); },
        [this] { return std::make_unique<BoutRow>([this](const BoutShown& bout) { watch(bout); }); });
};

}

std::string BoutShown::place() const
{
    const std::string name
        = common::getLanguageString(division == cross::Division::Renowned ? "@NameDynamic" : "@MasterHero");
    return name + (left == Knockout ? common::getLanguageString("@KnockoutMatch") : roundName(left));
}

// Turns the server's bouts into rows, keeping their order. Names and heroes come from the bout
// itself at first and are replaced by those in the trees where the fighter is found there. The
// numbers are given afterwards, as they depend on the neighbouring rows.
std::vector<BoutShown> shownBouts(const std::vector<cross::Bout>& bouts, const FinalsTrees& trees)
{
    std::vector<BoutShown> shown;
    for (const cross::Bout& bout : bouts) {
        BoutShown& row = shown.emplace_back(BoutShown{bout});
        for (size_t side = 0; side < 2; side++) {
            const cross::Bout::Fighter& fighter = bout.fighters[side];
            BoutShown::Who& who = row.who[side];
            who = {fighter.name, fighter.serverName, fighter.shown().value_or(ShownHero())};
            // Knockout fighters are not looked up in the trees and keep what the bout says.
            if (bout.left == cross::Bout::Knockout)
                continue;
            // Both divisions are searched by account and server. The tree with the player also
            // tells the row's division; a fighter found in none leaves it as it was.
            for (size_t division = 0; division < trees.size(); division++)
                if (const auto* player = trees[division].find(fighter.account, fighter.server)) {
                    const auto heroes = player->heroes();
                    who = {player->name, player->serverName, heroes.empty() ? ShownHero() : heroes[0]};
                    row.division = cross::Division(division);
                }
        }
    }
    // Runs from the oldest row to the latest and counts up while round and division stay the same.
    // If the oldest of three such rows has number 1, they read 3, 2, 1 from the top. With fewer
    // than two rows nothing is done.
    for (size_t i = shown.size(); i-- > 1;)  // The latest stands first.
        shown[i - 1].number = shown[i - 1].left == shown[i].left && shown[i - 1].division == shown[i].division
            ? shown[i].number + 1
            : 1;
    return shown;
}

void openBouts(Game& game, std::string_view title, const cross::crossBattleInfoHistory& question,
    const cross::Bouts& first, const FinalsTrees& trees)
{
    openPopup(std::make_unique<BoutList>(game, title, question, first, trees));
}
