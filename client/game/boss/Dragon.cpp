// The world's dragon: how his last visit went, while he sleeps, and the way to him when he is awake.
#include "data/Texts.h"
#include "data/data_boss_boss.h"
#include "data/data_ui_ui.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/Refresher.h"
#include "game/boss/BossPopups.h"
#include "rules/BossRules.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/richtext/richText.h"

#include "layouts/huodong/worldBoss_normal_layer.h"

using common::getLanguageString;

namespace {

constexpr std::string_view s_picture = "boss/zhulong.png";

// The popup is handed no ranking, just the way to get one: it calls the lambda with a Refresher
// and a function that shows an answer, and the lambda ties worldBoss::rank() to the two. The note
// comes from row 1 of the table.
void showRanking(Game& game)
{
    openBossRanking(game, table<data_ui_ui>()[1].content,
        [](Refresher& refresher, const auto& show) { refresher.keep(worldBoss::rank(), show); });
}

void showRewards(const Game& game)
{
    // Built anew at every opening, because the rewards of a tier depend on the player's level at
    // that moment.
    std::vector<BossTier> tiers;
    for (const data_boss_boss& row : table<data_boss_boss>())
        tiers.push_back({row.id, row.title, rewardEntries(dragonRewards(row, game.player.m_level))});
    openBossRewards(std::move(tiers));
}

// Starts from a history that has already arrived, so it is drawn at once; later answers come
// through m_refresher and pass through the same show().
class SleepScene final : public BaseScene {
public:
    SleepScene(Game& game, const worldBoss::History& history)
        : BaseScene(game, {.bgImage = "bg/weijiao_yishou_bg.jpg", .isHideBottom = true})
    {
        m_layout.bossPic.setPicture(s_picture);
        floatAsBossDoes(m_layout.bossPic);
        // This is just a label. Whether the fight can be entered follows from history.seconds, not
        // from this hour.
        m_layout.openTimeLabel.setText(m_game.player.isAppOpen("appstore") ? "21:00" : "11:00");
        m_layout.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_HUODONG); });
        m_layout.rankBtn.onTap([this] { showRanking(m_game); });
        m_layout.extraRewardBtn.onTap([this] { showRewards(m_game); });
        m_layout.fightBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_WORLD_BOSS); });
        // Registered before the first show(), whose countdown asks through the same refresher.
        m_refresher.keep(worldBoss::history(), [this](const worldBoss::History& history) { show(history); });
        show(history);
    }

private:
    void onEnter() override
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        screenReady();
    }

    void show(const worldBoss::History& history)
    {
        // Without a last visit, or with seconds at 0 or below, the texts stay as they are, so an
        // answer that arrives when he wakes doesn't overwrite the previous visit.
        if (history.last && history.seconds > 0)  // Once he is awake, it tells of the fight that goes on.
            show(*history.last);
        // Countdown and fight button exclude each other: 1 second left shows the countdown, 0 or
        // less shows the button.
        m_layout.countDownNode.setVisible(history.seconds > 0);
        m_layout.fightBtn.setVisible(history.seconds <= 0);
        countDown(m_layout.timeLabel, history.seconds, [this] { m_refresher.ask(); });
    }
    void show(const worldBoss::History::Last& last)
    {
        for (Label* name : m_layout.bossName)
            name->setText(last.name);
        m_layout.bossLevel.setText("LV." + std::to_string(last.level));
        constexpr float s_width = 584;
        constexpr std::array s_rewards{"@BattleRewards", "@BattleRewards2"};
        for (size_t i = 0; i < s_rewards.size(); i++) {
            // show() runs again with later answers, so the old text has to go or the new one would
            // lie on top of it.
            m_layout.reward[i]->removeChildren();
            m_layout.reward[i]->add(getRichText(getLanguageString(s_rewards[i], last.name), s_width));
        }
        const std::string nobody = common::wordsOf("@NotHave");
        std::string best = common::wordsOf("@shangciwjqsm");
        // Three places are written whatever the server sends: with "A" and "B" in last.best the
        // heading is followed by A、B、 and the word for nobody. A fourth name would be left out.
        for (size_t i = 0; i < 3; i++)
            best += (i ? "、" : "") + (i < last.best.size() ? last.best[i] : nobody);
        m_layout.top3Label.setText(best);
        m_layout.killerLabel.setText(
            common::wordsOf("@shangcijsz") + (last.slayer.empty() ? nobody : last.slayer));
    }

    Refresher& m_refresher{add<Refresher>(m_game)};
    HuodongWorldBossNormalLayerLayout m_layout{content()};
};

// Binds the general boss fight to the dragon's requests. The lambdas pass on asker and callbacks
// unchanged, and kind keeps its default, WORLDBOSS_FUBEN. They hold game by reference, so it must
// outlive the hall; leave is copied, since the local one ends with this function.
BossHall dragonHall(Game& game)
{
    const auto leave = [&game] { ChangeState(game, GAME_STATE::STATE_HUODONG); };
    return {.picture = std::string(s_picture),
        .hear = [&game](const auto&... whom) { game.server.onReply<BossState>(whom...); },
        .look = [&game](const auto&... whom) { game.server.poll(worldBoss::state(), whom...); },
        .result = [&game](const auto&... whom) { game.server.poll(worldBoss::result(), whom...); },
        .strike = [&game](const auto&... whom) { game.server.send(worldBoss::battle(), whom...); },
        .pay = [&game](int use, const auto&... whom) { game.server.send(worldBoss::pay{use}, whom...); },
        .showRanking = [&game] { showRanking(game); },
        .showRewards = [&game](int) { showRewards(game); },
        .showEnd =
            [leave](const BossResult& result) {
                showBossEnd(result, {.slain = "@jishaleys", .gone = "@yishouwbjs"}, leave);
            },
        .leave = leave};
}

// The scene is made from the first state, so it is shown when the answer is there. change is held
// by reference and must live until then.
const StateScreen awake(GAME_STATE::STATE_WORLD_BOSS, [](StateChange& change) {
    change.ask(worldBoss::state(), [&change](const BossState& first) {
        change.show(bossScene(change.game, dragonHall(change.game), first));
    });
});

// Decides by the server's answer, not by the state that was asked for: with seconds at 0 or below
// he is awake already, and the player is sent on to the fight.
const StateScreen asleep(GAME_STATE::STATE_WORLD_BOSS_NORMAL, [](StateChange& change) {
    change.ask(worldBoss::history(), [&change](const worldBoss::History& history) {
        if (history.seconds > 0)
            change.show(std::make_unique<SleepScene>(change.game, history));
        else
            ChangeState(change.game, GAME_STATE::STATE_WORLD_BOSS);
    });
});

}
