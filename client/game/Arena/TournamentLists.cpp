// Whom the player has a score to settle with, and the best of the week.
#include "data/Texts.h"
#include "game/Arena/PlayerRow.h"
#include "game/Arena/TournamentPage.h"
#include "game/form/form.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/arena/biwu_enemy.h"
#include "layouts/arena/biwu_enemy_item.h"
#include "layouts/arena/biwu_tianbang.h"
#include "layouts/arena/biwu_tianbang_item.h"

using namespace biwuSystem;
using common::getLanguageString;

namespace {

// Keeps a copy of its enemy, so that the button names whoever the row shows when it is tapped.
class EnemyRow final : public Node {
public:
    explicit EnemyRow(std::function<void(const Enemy&)> revenge)
    {
        m_layout.revengeBtn.onTap([this, revenge] { revenge(m_enemy); });
    }
    void refresh(const Enemy& enemy)
    {
        m_enemy = enemy;
        showPlayer(m_layout, enemy);
    }

private:
    Enemy m_enemy;
    ArenaBiwuEnemyItemLayout m_layout{*this};
};

// A table over m_enemies that starts with no rows. A tap on a row goes through takeRevenge to the
// scene, which does the fighting.
class EnemyPage final : public TournamentPage {
public:
    explicit EnemyPage(const Place& place)
        : TournamentPage(place)
        , m_list(addRows<EnemyRow>(
              m_layout.listView, 0, [this](EnemyRow& row, int i) { row.refresh(m_enemies[size_t(i)]); },
              [this] {
                  return std::make_unique<EnemyRow>([this](const Enemy& enemy) { takeRevenge(enemy); });
              }))
    {
        m_refresher.setQuestions(getEnemyList());
        m_game.server.onReply<Enemies>(*this, [this](const Enemies& reply) {
            // The enemies have to be stored before the count is changed and the rows reloaded,
            // because a row reads its enemy from m_enemies by index.
            m_enemies = reply.enemies;
            m_tries = reply.tries;
            m_layout.noneLabel.setVisible(m_enemies.empty());
            m_list.resetListByNumChange(int(m_enemies.size()));
            m_list.reloadData();
        });
    }

private:
    // Without tries left the player gets a tip and the server isn't troubled.
    void takeRevenge(const Enemy& enemy)
    {
        if (m_tries == 0)
            return show_tip_label("@NotDareNumber");
        m_fight({Challenge::Revenge, enemy.roleId, enemy.name});
    }

    std::vector<Enemy> m_enemies;
    int m_tries = 0;
    ArenaBiwuEnemyLayout m_layout{*this};
    // Stands last because addRows needs the list view of m_layout, and members are built in the
    // order they are declared.
    TableViewExt& m_list;
};

// One of the best of the week, with a button to challenge him and heads that open his line-up.
class RankedRow final : public Node {
public:
    RankedRow(Game& game, std::function<void(const Ranked&)> challenge)
    {
        m_layout.challengeBtn.onTap([this, challenge] { challenge(m_ranked); });
        // Each head opens the same line-up, that of the whole player, and not something about the
        // single hero.
        for (Icon* head : m_layout.head)
            addPressListener(*head, [this, &game] { openLineUp(game, m_ranked.account); });
    }
    void refresh(const Ranked& ranked, bool canBeChallenged)
    {
        m_ranked = ranked;
        showPlayer(m_layout, ranked);
        showPlace(m_layout, ranked.rank);
        m_layout.guildLabel.setText(ranked.guild.empty() ? "" : "【" + ranked.guild + "】");
        m_layout.rankLabel.setText(getLanguageString("@Ranking", ranked.rank));
        m_layout.scoreLabel.setText(getLanguageString("@Score", ranked.score));
        // The page decides this, as it depends on the player's own rank, which the row doesn't
        // know.
        m_layout.challengeBtn.setVisible(canBeChallenged);
    }

private:
    Ranked m_ranked;
    ArenaBiwuTianbangItemLayout m_layout{*this};
};

// Works like the page of enemies, but keeps the whole answer: the player's own rank and tries in
// it decide who can be challenged.
class RankingPage final : public TournamentPage {
public:
    explicit RankingPage(const Place& place)
        : TournamentPage(place)
        , m_list(addRows<RankedRow>(
              m_layout.listView, 0, [this](RankedRow& row, int i) { show(row, m_ranking.best[size_t(i)]); },
              [this] {
                  return std::make_unique<RankedRow>(
                      m_game, [this](const Ranked& ranked) { challenge(ranked); });
              }))
    {
        // Hidden until the first answer, so that no empty labels are seen.
        m_layout.page.hide();
        m_refresher.setQuestions(getTianbangList());
        m_game.server.onReply<Ranking>(*this, [this](const Ranking& reply) {
            m_ranking = reply;
            m_layout.page.show();
            m_list.resetListByNumChange(int(reply.best.size()));
            m_list.reloadData();
        });
    }

private:
    void show(RankedRow& row, const Ranked& ranked)
    {
        constexpr int s_best = 20;
        const int own = m_ranking.own.rank;
        // One can challenge upwards only, and only from within the first 20. Own rank 15 gives the
        // button to ranks 1 to 14; own rank 21 gives it to nobody, and so does an own rank of 0,
        // since no rank is below it.
        row.refresh(ranked, ranked.rank < own && own <= s_best);
    }
    // The tries are those that came with the ranking, not those of the duels.
    void challenge(const Ranked& ranked)
    {
        if (m_ranking.own.tries == 0)
            return show_tip_label("@NotDareNumber");
        m_fight({Challenge::Heaven, ranked.roleId, ranked.name});
    }

    Ranking m_ranking;
    ArenaBiwuTianbangLayout m_layout{*this};
    TableViewExt& m_list;
};

}

std::unique_ptr<TournamentPage> makeEnemies(const TournamentPage::Place& place)
{
    return std::make_unique<EnemyPage>(place);
}

// The page comes empty; the scene calls ask() on it once it is in place.
std::unique_ptr<TournamentPage> makeRanking(const TournamentPage::Place& place)
{
    return std::make_unique<RankingPage>(place);
}
