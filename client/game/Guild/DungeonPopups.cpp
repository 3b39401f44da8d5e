// The reward for a slain boss, and who has hurt the bosses of this week most.
#include "data/Texts.h"
#include "data/data_ui_ui.h"
#include "game/Game.h"
#include "game/Guild/Got.h"
#include "game/Guild/GuildDungeon.h"
#include "game/Guild/GuildMgr.h"
#include "game/Guild/RankGround.h"
#include "game/Refresher.h"
#include "game/form/form.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardItem.h"
#include "rules/LevelRewards.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"

#include "layouts/guild/guild_fuben_rank_item.h"
#include "layouts/guild/guild_fuben_reward_msgBox.h"
#include "layouts/huodong/worldBoss_rank_layer.h"

namespace {

using Striker = GuildStrikers::Striker;

// Lists what one boss pays, with a button to claim it. The box never marks the reward as taken by
// itself: the button follows the boss as a dungeon reply tells of him.
class BossRewardBox final : public ShadeLayer {
public:
    BossRewardBox(Game& game, const GuildBoss& boss)
        : m_game(game)
        , m_boss(table<data_union_fuben_union_fuben>().get(boss.id))
    {
        constexpr int s_whoMayTake = 15;
        m_layout.topMsg.setText(table<data_ui_ui>()[s_whoMayTake].content);
        for (const RewardEntry& thing : rewardEntries(rewardsOf(m_boss)))
            m_layout.listView.add<RewardItem>(game, thing);
        m_layout.rewardBtn.onTap([this] { take(); });
        m_layout.closeBtn.onTap([this] { close(); });
        // Dungeon replies are heard for as long as the box is open, whoever asked for them. A boss
        // who is not in the reply, as when it tells of another chapter, leaves the button as it
        // was.
        m_game.server.onReply<GuildDungeon>(*this, [this](const GuildDungeon& dungeon) {
            const auto now = std::ranges::find(dungeon.bosses, m_boss.id, &GuildBoss::id);
            if (now != dungeon.bosses.end())
                show(*now);
        });
        show(boss);
        popUp(m_window);
    }

private:
    // Death comes before the reward's own state: a boss who stands gives Later even if his reward
    // is marked Taken or Waits. Once he is slain, Taken and Waits give their own looks, and
    // whatever else there may be falls back to Later.
    void show(const GuildBoss& boss)
    {
        using enum GuildBoss::Reward;
        const bool isSlain = boss.state == GuildBoss::State::Slain;
        m_layout.rewardBtn.show(isSlain && boss.reward == Taken ? Claim::Taken
                : isSlain && boss.reward == Waits               ? Claim::Ready
                                                                : Claim::Later);
    }
    void take()
    {
        m_game.server.send(
            Guild::getFubenReward{m_boss.id, m_boss.chapter}, *this,
            [this](const GuildBossReward& reply) {
                constexpr int s_taken = 2900090;
                // A reply can be a success and still have paid nothing, for want of room. The box
                // then stays open, so that the player can claim again once he has cleared his
                // bags.
                if (!reply.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, reply.fullBags);
                ResMgr::showErr(s_taken);
                takeIn(m_game);
                close();
            },
            [this](const Failure& failure) {
                constexpr int s_weekIsOver = 2900098;
                failure.tip();
                // With the answer lost, the server may have paid already. The box stays open, and
                // a later dungeon reply can still turn the button to taken.
                if (failure.why == Failure::Lost)
                    takeIn(m_game);
                // Nothing can be claimed from this box any more, so it goes; other refusals leave
                // it open.
                if (failure.code == s_weekIsOver)
                    close();
            });
    }

    Game& m_game;
    // Points to the table's row, not to the boss handed in, who may be gone by the time the button
    // is tapped.
    const data_union_fuben_union_fuben& m_boss;
    Node& m_window{addFrame({})};
    GuildGuildFubenRewardMsgBoxLayout m_layout{m_window};
};

// One line of the ranking. The same row may be given one striker after another, so refresh sets
// each part again, also those it hides.
class StrikerRow final : public Node {
public:
    explicit StrikerRow(Game& game)
        : m_guild(game.get<GuildMgr>().guild().name)
    {
        // Reads the account when tapped, not when built, and so opens the line-up of whoever the
        // row shows by then.
        m_layout.zhenrongBtn.onTap([this, &game] { openRankedLineUp(game, m_account); });
    }
    void refresh(const Striker& striker, int rank)
    {
        m_account = striker.account;
        RankGround{m_layout.itemBg, m_layout.nameBg, m_layout.lvBg, m_layout.rankMark, m_layout.rankLabel}
            .show(rank);
        m_layout.nameLabel.setText(striker.name);
        // Rows that only fill up the list have a name but no account. Their level and guild stay
        // hidden and the line-up button is off, since there is nobody to look up.
        const bool isSomebody = !m_account.empty();
        m_layout.lvBg.setVisible(isSomebody);
        m_layout.lvLabel.setVisible(isSomebody);
        m_layout.lvLabel.setText("LV." + std::to_string(striker.level));
        m_layout.guildLabel.setText(isSomebody && !m_guild.empty() ? "[" + m_guild + "]" : "");
        m_layout.hurtLabel.setText(std::to_string(striker.damage));
        m_layout.numLabel.setText(std::to_string(striker.attacks));
        m_layout.zhenrongBtn.setEnabled(isSomebody);
    }

private:
    const std::string m_guild;  // All are of one.
    std::string m_account;
    GuildGuildFubenRankItemLayout m_layout{*this};
};

// The ranking of the guild's strikers. The list draws from m_strikers, so show must replace that
// vector before it tells the list its new length.
class StrikersLayer final : public ShadeLayer {
public:
    explicit StrikersLayer(Game& game)
        : m_list(addRows<StrikerRow>(
            m_layout.listView, 0,
            [this](StrikerRow& row, int i) { row.refresh(m_strikers[size_t(i)], i + 1); },
            [&game] { return std::make_unique<StrikerRow>(game); }))
    {
        constexpr int s_about = 11;
        m_layout.msgLabel.setText(table<data_ui_ui>()[s_about].content);
        m_layout.closeBtn.onTap([this] { close(); });
        add<Refresher>(game)
            .keep(Guild::showHurtList(), [this](const GuildStrikers& all) { show(all); })
            .ask();
        popUp(m_window);
    }

private:
    void show(const GuildStrikers& all)
    {
        constexpr size_t s_least = 3;
        m_strikers = all.list;
        // Larger values are negated to come first: 500 damage in 2 attacks stands before 500 in 3,
        // and both before 400. After that the higher level wins, then the smaller since. Full ties
        // keep the order in which they were sent.
        std::ranges::stable_sort(m_strikers, {}, [](const Striker& striker) {
            return std::tuple(-striker.damage, striker.attacks, -int64_t(striker.level), striker.since);
        });
        // One striker gets two fillers, on ranks 2 and 3; an empty list gets three. They are added
        // after sorting, so that they stay below everybody real.
        while (m_strikers.size() < s_least)
            m_strikers.push_back({.name = common::getLanguageString("@NotHave")});
        m_list.resetListByNumChange(int(m_strikers.size()));
        m_list.reloadData();
    }

    std::vector<Striker> m_strikers;
    Node& m_window{addFrame({size().width, std::min(size().height, 960.f)})};
    HuodongWorldBossRankLayerLayout m_layout{m_window};
    // Declared last because it is built from the list view in m_layout, and members are built in
    // this order.
    TableViewExt& m_list;
};

}

void openBossReward(Game& game, const GuildBoss& boss)
{
    openPopup(std::make_unique<BossRewardBox>(game, boss));
}

void openStrikers(Game& game)
{
    openPopup(std::make_unique<StrikersLayer>(game));
}
