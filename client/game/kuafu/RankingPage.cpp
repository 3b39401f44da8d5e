// The best of all servers, and the player's place among them.
#include "data/Texts.h"
#include "data/data_kuafu_jiangli_kuafu_jiangli.h"
#include "game/form/form.h"
#include "game/kuafu/PlayerRow.h"
#include "game/kuafu/WarPage.h"
#include "game/popups/RewardPreview.h"
#include "utility/TableViewExt.h"

#include "layouts/kuafu/xuanba_ranklist_bg.h"

namespace {

// Keeps a copy of the last ranking, from which the rows are filled by index. A tap on a row's
// button asks the server for that player's line-up.
class RankingPage final : public WarPage {
public:
    explicit RankingPage(const Place& place)
        : WarPage(place)
    {
        m_layout.reward_btn.onTap([this] { showWarRewards(m_game, {1}, "@ViewRewardText"); });
        // The same message also serves the list of rivals, so the question that came with the
        // answer decides whether it belongs here.
        m_game.server.onReply<cross::crossRankList>(
            *this, [this](const cross::Players& reply, const cross::crossRankList& asked) {
                if (asked.which == cross::crossRankList::Best)
                    show(reply);
            });
        m_refresher.setQuestions(cross::crossRankList{cross::crossRankList::Best});
    }

private:
    void show(const cross::Players& reply)
    {
        // Must be replaced before the list is reloaded, because the rows read m_players by index
        // while they are filled.
        m_players = reply.players;
        m_layout.jifen_num.setText(std::to_string(reply.points));
        m_layout.rank_num.setText(std::to_string(reply.rank));
        m_list.resetCellNum(int(m_players.size()));
        m_list.reloadData();
    }
    // Account and server must both match, since the ranking spans servers and the account alone
    // doesn't settle it.
    bool isOwn(const cross::Player& player) const
    {
        return m_game.player.checkIsSelfByAcc(player.account) && player.server == m_game.player.m_serverID;
    }
    void showLineUp(const cross::Player& player)
    {
        m_game.server.send(
            cross::showTeam{player.account, player.server}, *this,
            [this](const cross::showTeam::Reply& reply) {
                // The answer may hold no line-up; then nothing opens, and no tip is shown either.
                if (const auto lineUp = reply.lineUp())
                    openLineUp(m_game, std::make_shared<const Formation>(*lineUp));
            },
            [](const Failure& failure) { failure.tip(); });
    }

    std::vector<cross::Player> m_players;
    KuafuXuanbaRanklistBgLayout m_layout{*this};
    // Declared after m_players and m_layout, which it uses. It starts with no rows, until show()
    // sets their number.
    TableViewExt& m_list = addRows<WarPlayerRow>(
        m_layout.rank_listView, 0,
        [this](WarPlayerRow& row, int index) {
            const cross::Player& player = m_players[size_t(index)];
            row.refresh(player, isOwn(player));
        },
        [this] {
            return std::make_unique<WarPlayerRow>(
                WarPlayerRow::For::Ranking, [this](const cross::Player& player) { showLineUp(player); });
        });
};

}

std::unique_ptr<WarPage> makeRanking(const WarPage::Place& place)
{
    return std::make_unique<RankingPage>(place);
}

// Collects the rows of the reward table whose type is among the given kinds, in the table's order
// and worked out for the player's present level. The ranking asks for kind 1, the schedule for 2
// and 3 together.
void showWarRewards(Game& game, const std::vector<int>& kinds, std::string_view caption)
{
    RewardPreview preview{.caption = common::getLanguageString(caption)};
    for (const auto& row : table<data_kuafu_jiangli_kuafu_jiangli>())
        if (std::ranges::count(kinds, row.rewardtype))
            preview.rows.push_back(previewOf(row, game.player.m_level));
    openRewardPreview(game, std::move(preview));
}
