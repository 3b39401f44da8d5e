// The hall where the guild calls its dragon, and the way to him while he is there.
#include "data/data_boss_qinglong_boss_qinglong.h"
#include "data/data_ui_ui.h"
#include "engine/Scroll.h"
#include "game/GameStateManager.h"
#include "game/Guild/Raise.h"
#include "game/Guild/Welfare.h"
#include "game/boss/boss.h"
#include "network/messages/union/dragon.h"
#include "rules/BossRules.h"
#include "utility/Amount.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/guild/guild_qinglong_layer.h"

using common::getLanguageString;

namespace {

using Today = GuildDragonHall::Today;

// Read from the manager at each call, so it follows the guild the player is in at that moment.
int guildId(Game& game)
{
    return game.get<GuildMgr>().guild().id;
}

void showRanking(Game& game)
{
    // The row of the text table with the note for this ranking. The shared ranking window is given
    // its question as a function and gets its answers through the refresher.
    constexpr int s_note = 8;
    openBossRanking(
        game, table<data_ui_ui>()[s_note].content, [&game](Refresher& refresher, const auto& show) {
            refresher.keep(Guild::bossTop{guildId(game)}, show);
        });
}

void showRewards(int dragon)
{
    // One tier for each row of the table, with rewards worked out for this dragon's level, so the
    // same row can show different rewards for different levels.
    std::vector<BossTier> tiers;
    for (const auto& row : table<data_boss_qinglong_boss_qinglong>())
        tiers.push_back({row.id, row.title, rewardEntries(dragonRewards(row, dragon))});
    openBossRewards(std::move(tiers));
}

// The hall's window, for the time when the dragon isn't there. It draws from two sources: the last
// GuildDragonHall answer gives the day's state, the hour and the cost of a call, and GuildMgr
// gives level, funds and job. take() draws the first and then calls showGuild() for the second,
// which also runs alone when the guild changes.
class GuildQinglongLayer final : public ShadeLayer {
public:
    GuildQinglongLayer(Game& game, const GuildDragonHall& hall)
        : m_game(game)
        , m_guild(game.get<GuildMgr>())
    {
        constexpr int s_rules = 13;
        // The text goes in first, because the label's height then gives the scroll area its size;
        // only after that can it be moved to the top.
        m_layout.ruleLabel.setText(table<data_ui_ui>()[s_rules].content);
        m_layout.scrollView.setContentSize(
            {m_layout.scrollView.size().width, m_layout.ruleLabel.size().height});
        m_layout.scrollView.toTop();
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.levelup_btn.onTap([this] { raise(); });
        m_layout.open_btn.onTap([this] { call(); });
        m_layout.shuchuBtn.onTap([this] { showRanking(m_game); });
        m_layout.extraRewardBtn.onTap([this] { showRewards(m_hall.dragon); });
        // The refresher's later answers come in here, so the window follows what other officers
        // do.
        m_game.server.onReply<GuildDragonHall>(*this, [this](const GuildDragonHall& reply) { take(reply); });
        m_guild.changed.connect(*this, [this] { showGuild(); });
        take(hall);
        popUp(m_window);
    }

private:
    void take(const GuildDragonHall& hall)
    {
        m_hall = hall;
        // Leaves before anything is drawn, as the window gives way to the fight.
        if (hall.today == Today::IsHere)  // The answer to the call was lost, or he has come by himself.
            return enter();
        const bool isOver = hall.today == Today::HasGone;
        // Each answer orders the next question, which keeps the window up to date. Once he has
        // gone the chain ends, and the button stays disabled.
        if (!isOver)
            m_refresher.askIn(OTHERS_ACT);  // Any officer may call him.
        m_layout.bossLevelLabel.setText("LV." + std::to_string(hall.dragon));
        m_layout.stateLabel.setText(common::wordsOf(isOver ? "@ChaIsOver" : "@ChaNotBegin"));
        m_layout.stateLabel.setColor(Color::hex(isOver ? 0xff9a7a : 0xc9ffb0));
        // A negative start means that no hour is set for him to come by himself.
        m_layout.autoTimeLabel.setText(hall.start < 0
                ? getLanguageString("@contentcancelAuto")
                : getLanguageString("@contentAutoqinglong", timeOfDay(hall.start)));
        m_layout.openCostLabel.setText(std::to_string(hall.cost));
        m_layout.open_btn.setEnabled(!isOver);
        showGuild();
    }
    void showGuild()
    {
        const OwnGuild& guild = m_guild.guild();
        constexpr auto building = GUILD_BUILD_TYPE::qinglong;
        // Jobs are compared by rank, from assistant upwards. A level of 0 means the hall isn't
        // built.
        const bool isOfficer = guild.job >= GUILD_JOB_TYPE::assistant, isBuilt = guild.dragonHall > 0;
        m_layout.levelLabel.setText("LV." + std::to_string(guild.dragonHall));
        m_layout.coinLabel.setText(shownAmount(guild.funds));
        // At the highest level there is no next step and so no price. Below it, the price is
        // looked up by the present level: going from 0 to 1 costs 1500.
        m_layout.needCoinLabel.setText(guild.dragonHall >= GuildRules::highest(building)
                ? getLanguageString("@GuildLvMax")
                : std::to_string(GuildRules::cost(building, guild.dragonHall)));
        // Officers keep this button even without a hall, as it is also the way to build one.
        // Calling needs both the office and the hall.
        m_layout.levelup_btn.setVisible(isOfficer);
        m_layout.open_btn.setVisible(isOfficer && isBuilt);
        // The notice explains why the call button is missing. Without a hall it says so to
        // everybody and the second line stays empty; with one, it speaks to members without
        // office.
        m_layout.noticeNode.setVisible(!isOfficer || !isBuilt);
        m_layout.noticeLabel[0]->setText(getLanguageString(isBuilt ? "@GuildLead" : "@ConstructionUnlock"));
        m_layout.noticeLabel[1]->setText(isBuilt ? getLanguageString("@ChaToBeUnlock") : "");
    }

    void raise()
    {
        // Nothing to do on success: the new level and funds reach the window through the guild's
        // change signal.
        raiseBuilding<Guild::bossHistory>(
            m_game, GUILD_BUILD_TYPE::qinglong, *this, [](const BuildingRaised&) {});
    }
    void call()
    {
        constexpr int s_tooPoor = 2900035;
        // Spares a request that is bound to fail by the figures at hand. These may be outdated, so
        // the server's answer below still decides.
        if (m_guild.guild().funds < m_hall.cost)
            return ResMgr::showErr(s_tooPoor);
        m_game.server.send(
            Guild::bossCreate{guildId(m_game)}, *this,
            [this](const GuildDragonCalled& called) {
                // Another officer may have called him a moment earlier. That counts as success,
                // since either way the fight can be entered.
                if (called.result == GuildDragonCalled::Comes || called.result == GuildDragonCalled::IsHere)
                    enter();
                else
                    Failure{
                        .text = getLanguageString("@ServerSendResultError") + std::to_string(called.result)}
                        .tip();
            },
            [](const Failure& failure) { failure.tip(); });
    }
    // The true says that he comes from the guild's land, so leaving the fight leads back there.
    void enter() { ChangeState(m_game, GAME_STATE::STATE_GUILD_QL_BOSS, true); }

    // Members are set up in the order they stand here: the refresher needs the game, and the
    // layout needs the window it is built in.
    Game& m_game;
    GuildMgr& m_guild;
    GuildDragonHall m_hall;
    Refresher& m_refresher{add<Refresher>(m_game, Guild::bossHistory{guildId(m_game)})};
    Node& m_window{addFrame({})};
    GuildGuildQinglongLayerLayout m_layout{m_window};
};

// Who has come from the guild's land goes back there.
BossHall hallOf(Game& game, bool isFromGuild)
{
    // Fixed once for the whole fight, so its questions go to the same guild even if the player is
    // put out meanwhile.
    const int guild = guildId(game);
    // Everything in which this dragon differs from other bosses, as functions for the shared boss
    // scene. They outlive this call, so the id is captured by value, while the game is captured by
    // reference and must outlast the scene.
    return {.kind = GUILD_QLBOSS_FUBEN,
        .picture = "boss/qinglong.png",
        .hear = [&game](const auto&... whom) { game.server.onReply<GuildDragonState>(whom...); },
        .look = [&game, guild](const auto&... whom) { game.server.poll(Guild::bossState{guild}, whom...); },
        .result
        = [&game, guild](const auto&... whom) { game.server.poll(Guild::bossResult{guild}, whom...); },
        .strike = [&game, guild](const auto&... whom) { game.server.send(Guild::bossPve{guild}, whom...); },
        .pay =
            [&game, guild](int use, const auto&... whom) {
                game.server.send(Guild::bossPay{guild, use}, whom...);
            },
        .showRanking = [&game] { showRanking(game); },
        .showRewards = showRewards,
        .showEnd =
            [&game](const BossResult& result) {
                // Leads into the hall whichever way he came, unlike leaving early, which goes by
                // isFromGuild.
                showBossEnd(result, {.slain = "@QingLongKilled", .gone = "@QingLongAlive"},
                    [&game] { ChangeState(game, GAME_STATE::STATE_GUILD, GUILD_BUILD_TYPE::qinglong); });
            },
        .leave =
            [&game, isFromGuild] {
                ChangeState(game, isFromGuild ? GAME_STATE::STATE_GUILD : GAME_STATE::STATE_MAIN_MENU);
            }};
}

// While he is away, home's icon leads to his hall.
const StateScreen fight(GAME_STATE::STATE_GUILD_QL_BOSS, {OPENCHECK_TYPE::Guild}, [](StateChange& change) {
    enterGuild(change, [&change] {
        // The state is asked for before the scene is built, as the scene needs a first answer to
        // show.
        change.ask(Guild::bossState{guildId(change.game)}, [&change](const GuildDragonState& first) {
            // No time left means that he isn't there; the guild's land then opens at his hall.
            if (first.boss.left <= 0)
                return ChangeState(change.game, GAME_STATE::STATE_GUILD, GUILD_BUILD_TYPE::qinglong);
            // The bool is what the caller gave to ChangeState: true from the guild's land, false
            // from home.
            auto scene = bossScene(change.game, hallOf(change.game, change.message<bool>()), first);
            // Leads the player out of the scene once he no longer belongs to the guild.
            scene->add<MembersOnly>(change.game);
            change.show(std::move(scene));
        });
    });
});

}

void openDragonHall(Game& game)
{
    // Asks before opening, so that the window doesn't flash up when he is already here. The
    // current scene stands as the listener, since the window doesn't exist yet.
    game.server.send(
        Guild::bossHistory{guildId(game)}, *Stage::get().scene(),
        [&game](const GuildDragonHall& hall) {
            if (hall.today == Today::IsHere)
                ChangeState(game, GAME_STATE::STATE_GUILD_QL_BOSS, true);
            else
                openPopup(std::make_unique<GuildQinglongLayer>(game, hall));
        },
        [](const Failure& failure) { failure.tip(); });
}
