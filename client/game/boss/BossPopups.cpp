/*
 * Builds the popups around a boss fight: the ranking, the reward tiers, what a strike brought and
 * how the fight ended. The functions at the end choose a layer, which fills itself from the data
 * it is given. Only the ranking gets its rows later, through a Refresher that is added to the
 * popup itself. The popups for a strike and for the end share a base whose back() runs a leave
 * function.
 */
#include "game/boss/BossPopups.h"

#include "data/Texts.h"
#include "game/Battle/Battle.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/form/form.h"
#include "game/popups/RewardItem.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/huodong/worldBoss_challenge_laye2.h"
#include "layouts/huodong/worldBoss_challenge_layer.h"
#include "layouts/huodong/worldBoss_extraReward_item.h"
#include "layouts/huodong/worldBoss_extraReward_layer.h"
#include "layouts/huodong/worldBoss_rank_item.h"
#include "layouts/huodong/worldBoss_rank_layer.h"
#include "layouts/huodong/worldBoss_result_layer.h"

namespace {

constexpr int s_silver = 2, s_prestige = 5, s_contribution = 8;

// Takes the first entry with this id and doesn't sum up several. A reward that is missing counts
// as 0, so labels can show the result as it is.
int64_t countOf(const std::vector<RewardTriple>& rewards, int coin)
{
    const auto found = std::ranges::find(rewards, coin, &RewardTriple::id);
    return found == rewards.end() ? 0 : found->num;
}

// Only the bosses of guilds bring any.
void showContribution(Node& row, Label& label, const std::vector<RewardTriple>& rewards)
{
    const int64_t count = countOf(rewards, s_contribution);
    row.setVisible(count > 0);
    label.setText(std::to_string(count));
}

// The full width, but at most 960 high: a screen of 1136 gives 960, one of 800 stays at 800.
Size tallWindow()
{
    const Size screen = Stage::get().size();
    return {screen.width, std::min(screen.height, 960.f)};
}

// The size is read before the picture changes and set again afterwards, so the image keeps the
// measure of its layout whatever the new picture's own size is.
void dress(Image& image, const std::string& picture)
{
    const Size size = image.size();
    image.setPicture(picture);
    image.setSize(size);
}

class RankRow final : public Node {
public:
    explicit RankRow(Game& game)
    {
        // m_account is read at the tap, not here, so the button follows whatever row refresh()
        // showed last.
        m_layout.zhenrongBtn.onTap([this, &game] { openRankedLineUp(game, m_account); });
    }
    void refresh(const BossRanking::Row& row)
    {
        m_account = row.account;
        // Rank 0 marks the one who struck last and takes look 5, though name background 6. Ranks 1
        // to 3 have looks of their own, and from 4 on all share look 4. The mark goes on to 10:
        // rank 7 has sh_bg_4 with sh_mark_7, rank 12 has sh_mark_10.
        const bool hasSlain = row.rank == 0;
        const std::string look = std::to_string(hasSlain ? 5 : std::clamp(row.rank, 1, 4));
        dress(m_layout.itemBg, "sh_bg_" + look + ".png");
        dress(m_layout.nameBg, hasSlain ? "sh_name_bg_6.png" : "sh_name_bg_" + look + ".png");
        dress(m_layout.lvBg, "sh_lv_bg_" + look + ".png");
        dress(m_layout.rankMark, "sh_mark_" + std::to_string(std::clamp(row.rank, 0, 10)) + ".png");
        m_layout.nameLabel.setText(row.name.empty() ? common::wordsOf("@NotHave") : row.name);
        // A row without a name is a place nobody holds, as show() in RankLayer adds them; its
        // level would read as a real one.
        for (Node* level : std::initializer_list<Node*>{&m_layout.lvBg, &m_layout.lvLabel})
            level->setVisible(!row.name.empty());
        m_layout.lvLabel.setText("LV." + std::to_string(row.level));
        m_layout.guildLabel.setText(row.guild.empty() ? "" : "[" + row.guild + "]");
        m_layout.hurtLabel.setText(std::to_string(row.damage));
        m_layout.hurtNode.setVisible(!hasSlain);
        m_layout.killMark.setVisible(hasSlain);
        m_layout.zhenrongBtn.setEnabled(!row.account.empty());
    }

private:
    std::string m_account;
    HuodongWorldBossRankItemLayout m_layout{*this};
};

class RankLayer final : public ShadeLayer {
public:
    // The list starts with 0 rows, and its callback indexes m_rows unchecked. So show() must fill
    // m_rows before it tells the list the new count.
    RankLayer(Game& game, const std::string& note)
        : m_list(addRows<RankRow>(
            m_layout.listView, 0, [this](RankRow& row, int i) { row.refresh(m_rows[size_t(i)]); },
            [&game] { return std::make_unique<RankRow>(game); }))
    {
        m_layout.msgLabel.setText(note);
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_window);
    }
    void show(const BossRanking& ranking)
    {
        constexpr int s_ranks = 10;
        m_rows = ranking.rows;
        // Is 1 or 0 and keeps the last striker out of the ranks. With that row and three ranked
        // ones the loop starts at 4 - 1 = 3 and adds ranks 4 to 10, which makes 11 rows. An empty
        // ranking gets ranks 1 to 10.
        const int before = !m_rows.empty() && m_rows.front().rank == 0;  // Who struck last.
        for (int rank = int(m_rows.size()) - before; rank < s_ranks;)
            m_rows.push_back({.rank = ++rank});
        m_list.resetListByNumChange(int(m_rows.size()));
        m_list.reloadData();
    }

private:
    std::vector<BossRanking::Row> m_rows;
    Node& m_window{addFrame(tallWindow())};
    HuodongWorldBossRankLayerLayout m_layout{m_window};
    // Has to stay below m_layout and m_window: members are built in the order they are declared,
    // and this one's initialiser uses m_layout.
    TableViewExt& m_list;
};

class TierRow final : public Node {
public:
    void refresh(const BossTier& tier)
    {
        // Tier 1 takes look 5, tier 2 look 1 and so on to tier 5 with look 4. Ids outside are
        // clamped, 0 to 1 and 9 to 5. The mark icon goes by the id, not by the look.
        constexpr std::array s_looks{5, 1, 2, 3, 4};
        const int id = std::clamp(tier.id, 1, int(s_looks.size()));
        const std::string look = std::to_string(s_looks[size_t(id) - 1]);
        dress(m_layout.itemBg, "sh_bg_" + look + ".png");
        dress(m_layout.markIcon, "wj_extra_mark_" + std::to_string(id) + ".png");
        dress(m_layout.titleBg, "wj_extra_titleBg_" + look + ".png");
        m_layout.titleLabel.setText(tier.title);
        // The layout has a fixed number of places. Those left over are hidden, and rewards beyond
        // them aren't shown.
        for (size_t i = 0; i < m_layout.reward.size(); i++) {
            m_layout.reward[i]->setVisible(i < tier.rewards.size());
            if (i < tier.rewards.size())
                m_layout.reward[i]->refresh(tier.rewards[i]);
        }
    }

private:
    HuodongWorldBossExtraRewardItemLayout m_layout{*this};
};

class TierLayer final : public ShadeLayer {
public:
    explicit TierLayer(std::vector<BossTier> tiers)
        : m_tiers(std::move(tiers))
    {
        m_layout.closeBtn.onTap([this] { close(); });
        // Counts m_tiers, since tiers has been moved from by now. The rows read from the member
        // too, which lives as long as the layer.
        addRows<TierRow>(m_layout.listView, int(m_tiers.size()),
            [this](TierRow& row, int i) { row.refresh(m_tiers[size_t(i)]); });
        popUp(m_window);
    }

private:
    const std::vector<BossTier> m_tiers;
    Node& m_window{addFrame(tallWindow())};
    HuodongWorldBossExtraRewardLayerLayout m_layout{m_window};
};

// One of those that go with the screen below them: closing leaves that.
class LeavingLayer : public ShadeLayer {
public:
    explicit LeavingLayer(std::function<void()> leave)
        : m_leave(std::move(leave))
    {
    }

protected:
    // Only m_leave runs, with no close() here. It must hold a function, as calling an empty one
    // throws.
    void back() override { m_leave(); }

private:
    const std::function<void()> m_leave;
};

// What both strike popups have in common. Any Layout must offer the labels and buttons used here;
// the derived layers fill in the rest through m_layout once this constructor is through.
template <class Layout> class StrikeLayer : public LeavingLayer {
public:
    explicit StrikeLayer(const BossStrike& strike)
        : LeavingLayer(leaveBattle)
    {
        // A strike may come without figures of one's own; the damage then reads 0.
        m_layout.hurtLabel.setText(std::to_string(strike.own ? strike.own->lastDamage : 0));
        m_layout.prestigeLabel.setText(std::to_string(countOf(strike.rewards, s_prestige)));
        m_layout.confirmBtn.onTap([this] { back(); });
        m_layout.closeBtn.onTap([this] { back(); });
        popUp(m_window);
    }

private:
    Node& m_window{addFrame({})};

protected:
    Layout m_layout{m_window};
};

class HitLayer final : public StrikeLayer<HuodongWorldBossChallengeLayerLayout> {
public:
    explicit HitLayer(const BossStrike& strike)
        : StrikeLayer(strike)
    {
        showContribution(m_layout.contribution, m_layout.contributionLabel, strike.rewards);
    }
};

class FindLayer final : public StrikeLayer<HuodongWorldBossChallengeLaye2Layout> {
public:
    FindLayer(Game& game, const BossStrike& strike)
        : StrikeLayer(strike)
    {
        m_layout.countLabel.setText("×" + std::to_string(strike.found.value_or(0)));
        const auto things = rewardEntries(strike.rewards);
        // Searches from the back, so the last reward that isn't prestige wins: of the ids 2, 8, 5
        // it takes 8. Prestige already has its own label. If nothing else is there, the place
        // stays empty.
        const auto thing = std::find_if(
            things.rbegin(), things.rend(), [](const RewardEntry& thing) { return thing.id != s_prestige; });
        if (thing != things.rend())
            m_layout.rewardNode.add<RewardItem>(game, *thing);
    }
};

class EndLayer final : public LeavingLayer {
public:
    EndLayer(const BossResult& result, BossEnd words, std::function<void()> leave)
        : LeavingLayer(std::move(leave))
    {
        const auto& told = result.told;
        // Without a slayer the line is words.gone alone; otherwise the name stands before
        // words.slain.
        m_layout.stateLabel.setText(
            told.slayer.empty() ? common::wordsOf(words.gone) : told.slayer + common::wordsOf(words.slain));
        m_layout.hurtLabel.setText(std::to_string(told.damage));
        // Here rank 0 means no rank at all, unlike in RankRow, where it is the last striker.
        m_layout.rankLabel.setText(told.rank > 0
                ? common::wordsOf("@DI") + std::to_string(told.rank) + common::wordsOf("@ming")
                : common::wordsOf("@NotHave"));
        m_layout.silverLabel.setText(std::to_string(countOf(result.rewards, s_silver)));
        m_layout.prestigeLabel.setText(std::to_string(countOf(result.rewards, s_prestige)));
        showContribution(m_layout.contribution, m_layout.contributionLabel, result.rewards);
        m_layout.confirmBtn.onTap([this] { back(); });
        popUp(m_window);
    }

private:
    Node& m_window{addFrame({})};
    HuodongWorldBossResultLayerLayout m_layout{m_window};
};

}

void openBossRanking(Game& game, const std::string& note,
    const std::function<void(Refresher&, std::function<void(const BossRanking&)> show)>& keep)
{
    auto popup = std::make_unique<RankLayer>(game, note);
    auto& refresher = popup->add<Refresher>(game);
    // Captures the layer itself and not the unique_ptr, which is moved away below. The reference
    // holds only while the popup lives, so keep must not let show be called after that. keep comes
    // before ask(), so that the refresher is set up when it asks.
    keep(refresher, [&layer = *popup](const BossRanking& ranking) { layer.show(ranking); });
    refresher.ask();
    openPopup(std::move(popup));
}

void openBossRewards(std::vector<BossTier> tiers)
{
    openPopup(std::make_unique<TierLayer>(std::move(tiers)));
}

void showStrike(Game& game, const BossStrike& strike)
{
    // Asks whether there is a number, not whether it is above 0: a found of 0 still opens
    // FindLayer.
    if (strike.found)
        openPopup(std::make_unique<FindLayer>(game, strike));
    else
        openPopup(std::make_unique<HitLayer>(strike));
}

void showBossEnd(const BossResult& result, BossEnd words, std::function<void()> leave)
{
    openPopup(std::make_unique<EndLayer>(result, words, std::move(leave)));
}
