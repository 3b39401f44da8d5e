// A boss while he is awake: his life, what others do to him, and all that a player can do.
#include "data/Texts.h"
#include "data/data_atk_number_time_time.h"
#include "data/data_bossguwu_bossguwu.h"
#include "data/data_huodong_huodong.h"
#include "engine/Chance.h"
#include "game/BaseScene.h"
#include "game/Battle/Battle.h"
#include "game/Game.h"
#include "game/OpenCheck.h"
#include "game/boss/BossPopups.h"
#include "game/form/form.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/MsgBoxEx.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"
#include "utility/Words.h"
#include "utility/richtext/richText.h"

#include "layouts/huodong/worldBoss_hurt_node.h"
#include "layouts/huodong/worldBoss_layer.h"

using common::getLanguageString;

namespace {

// The values are row numbers in the table of error prompts, which showErr is given, so they have
// to follow that table.
enum BossTip {
    NotUpYet = 1400,
    Inspired = 1401,
    InVain = 1402,
    MostBonus = 1403,
    SilverWaits = 1404,
    IsUp = 1405,
    NoSilver = 1407,
    NoGold = 100004
};

// The server's word reaches the screen through show, showOwn and showLife, which also keep the few
// numbers that the buttons check. Between answers local countdowns run on. Whatever hints at the
// end leads to askResult, and m_isOver, once set by end, is never cleared.
class BossScene final : public BaseScene {
public:
    BossScene(Game& game, BossHall hall, const BossState& first)
        : BaseScene(game, {.bgImage = "bg/weijiao_yishou_bg.jpg", .isHideBottom = true})
        , m_hall(std::move(hall))
    {
        // The parameter hall has been moved from by now, so m_hall is what has to be read.
        m_layout.bossPic.setPicture(m_hall.picture);
        floatAsBossDoes(m_layout.bossPic);
        m_layout.silverNum.setText(std::to_string(m_terms.silver));
        m_layout.goldNum.setText(std::to_string(m_terms.coin));
        m_layout.backBtn.onTap([this] { leave(); });
        m_layout.buzhenBtn.onTap([this] { openBoard(m_game); });
        m_layout.shuchuBtn.onTap([this] { m_hall.showRanking(); });
        m_layout.extraRewardBtn.onTap([this] { m_hall.showRewards(m_level); });
        m_layout.attackBtn.onTap([this] { m_isDown ? ResMgr::showErr(NotUpYet) : strike(); });
        m_layout.autoBtn.onTap([this] { m_isAuto ? setAuto(false) : tryAuto(); });
        m_layout.fuhuoBtn.onTap([this] { revive(); });
        m_layout.silverBtn.onTap([this] { inspireForSilver(); });
        m_layout.goldBtn.onTap([this] { inspireForGold(); });
        setAuto(false);
        // States are shown through this listener. That is why the callback in look ignores the
        // state it is handed and merely plans the next look.
        m_hall.hear(*this, [this](const BossState& state) { show(state); });
        // Comes last, for it may start countdowns and even ask for the result.
        show(first);
    }

private:
    void onEnter() override  // Also after a fight, through which the music goes on.
    {
        BaseScene::onEnter();
        constexpr int s_dragon = 5;
        // Coming back to a fight that has ended must not start the boss's music again.
        if (m_isOver)
            GameAudio::playMainmenuMusic(true);
        else
            GameAudio::playMusic(ResMgr::getSound(table<data_huodong_huodong>()[s_dragon].bgm), true);
        screenReady();
        // On the first entry the state given to the constructor is still fresh, so the next look
        // waits. On a return, as after a fight, it is asked for at once.
        std::exchange(m_wasHere, true) ? look() : lookLater();
    }

    void leave()
    {
        // Leaving needs a confirmation only while the automatic attack is on.
        if (!m_isAuto)
            return m_hall.leave();
        std::vector<MsgBoxEx::Row> rows;
        rows.push_back(rowOf(words("@tuichuqr")));
        openPopup(std::make_unique<MsgBoxEx>(
            MsgBoxEx::Params{.resTable = std::move(rows), .confirmFunc = life().bind([this](MsgBoxEx& box) {
                                 box.close();
                                 m_hall.leave();
                             })}));
    }

    // --- How things stand ---

    void look()
    {
        // A look already planned is dropped, so that coming back doesn't start a second chain of
        // looks. Success and failure both plan the next one, so a lost answer doesn't end the
        // chain, but m_isOver does.
        stop(m_nextLook);
        if (!m_isOver)
            m_hall.look(
                *this, [this](const BossState&) { lookLater(); }, [this](const Failure&) { lookLater(); });
    }
    void lookLater()
    {
        stop(m_nextLook);
        m_nextLook = after(5s, [this] { look(); });
    }
    void show(const BossState& state)
    {
        m_level = state.boss.level;
        m_layout.bossName.setText(state.boss.name);
        m_layout.bossLevel.setText("LV." + std::to_string(state.boss.level));
        showLife(state.boss.life, state.boss.fullLife);
        showEnd(state.boss.left);
        // Hits are skipped while another scene is in front, and also for the first state, shown
        // from the constructor. The others appear a second apart: the third one after three
        // seconds.
        if (Stage::get().scene() == this)
            for (size_t i = 0; i < state.hits.size(); i++)
                showHit(state.hits[i].name, state.hits[i].damage, std::chrono::seconds(i + 1));
        showOwn(state.own);
        // Either the time or his life can run out first. This relies on showLife having set m_life
        // above.
        if (state.boss.left <= 0 || m_life <= 0)
            askResult();
    }
    void showEnd(int seconds)
    {
        // The end is asked about when the local countdown runs out, without waiting for the next
        // state.
        countDown(m_layout.endTimeLabel, seconds, [this] { askResult(); });
    }
    void showLife(int64_t life, int64_t full)
    {
        m_life = life;
        m_fullLife = full;
        m_layout.bloodLabel.setText(std::to_string(life) + "/" + std::to_string(full));
        // Divided as doubles, since whole numbers would give 0 for any life below the full one:
        // 250 of 1000 fills 0.25. A full life of 0 leaves the bar empty instead of dividing by
        // zero.
        m_layout.addBar.setPart(full > 0 ? float(double(life) / double(full)) : 0);
    }
    void showOwn(const BossStanding& own)
    {
        // Kept for revive and the two inspire methods, which check price and limit before asking
        // the server.
        m_revival = own.revival;
        m_bonus = own.bonus;
        m_layout.hurtLine.removeChildren();
        m_layout.hurtLine.add(getRichText(
            getLanguageString("@WordBossHurt1", own.strikes, own.damage, own.share), m_lineWidth));
        m_layout.hurtAddLabel.setText(std::to_string(own.bonus) + "%");
        m_layout.rankLabel.setText(own.rank > 0 ? std::to_string(own.rank) : common::wordsOf("@NotHave"));
        m_layout.reliveNum.setText(std::to_string(own.revival));
        m_silverWaits = own.silverWait > 0;
        m_layout.silverTimeLabel.setVisible(m_silverWaits);
        // The button is freed by the countdown itself, so silver can be used again before another
        // state comes.
        countDown(m_layout.silverTimeLabel, own.silverWait, [this] {
            m_silverWaits = false;
            m_layout.silverTimeLabel.hide();
        });
        // Has to stay last: with the automatic attack on and no wait left it strikes at once, and
        // by then the values above must be in place.
        showWait(own.wait);
    }
    // Drives the automatic attack. A strike's answer brings a wait, the countdown's end calls this
    // again with 0, and that strikes anew. Calls that come in between do no harm, as strike lets
    // one request run at a time.
    void showWait(int seconds)
    {
        m_isDown = seconds > 0;
        m_layout.fuhuoLight.setVisible(m_isDown);
        countDown(
            m_layout.attackBtn.title(), seconds, [this] { showWait(0); },
            [this](int64_t left) { return left > 0 ? format_time(left) : common::wordsOf("@Attack2"); });
        if (m_isAuto && !m_isDown)
            strike();
    }
    void showHit(const std::string& name, int64_t damage, Seconds wait, bool isOwn = false)
    {
        if (damage <= 0)
            return;
        constexpr float s_larger = 1.2f;
        // The table holds tenths: 8 means a scale of 0.8.
        const float scale = float(table<data_atk_number_time_time>()[1].num_scale) / 10;
        Node& hit = m_layout.hurtArea.add<Node>();
        HuodongWorldBossHurtNodeLayout layout(hit);
        layout.nameLabel.setText(name);
        layout.hurtLabel.setText("-" + std::to_string(damage));
        if (isOwn)
            layout.nameLabel.setColor(Color::hex(0xc9ffb0));
        constexpr int s_rows = 4;  // One hides no other.
        const Size area = m_layout.hurtArea.size();
        std::uniform_real_distribution<float> x(0, area.width), y(-0.1f, 0.1f);
        // Successive hits take the four rows in turn, each moved by up to a tenth of a row. With
        // m_hits at 5 the row is 1, so in an area 400 high the hit lies between 140 and 160.
        const float row = float(m_hits++ % s_rows) + 0.5f + y(chance());
        hit.setPosition(std::round(x(chance())), std::round(area.height * row / s_rows));
        hit.setScale(scale);
        // Hidden until its delay is over, as several hits are added at once. The action below is
        // written ::show because the plain name would find the member function.
        hit.hide();
        hit.run(delay(wait)
                    .then(::show())
                    .then(scaleTo(scale * s_larger, 100ms))
                    .then(scaleTo(scale, 100ms))
                    .then(delay(1s))
                    .then(scaleTo(0.8f, 0.2f, 100ms))
                    .then(removeSelf()));
    }

    // --- What the player does ---

    void strike()
    {
        // One request at a time, and none once he is dead or the fight is over. The callers rely
        // on this instead of checking for themselves.
        if (m_strikes || m_isOver || m_life <= 0)
            return;
        m_strikes = true;
        m_hall.strike(
            *this,
            [this](const BossStrike& strike) {
                // Cleared before take, which can lead through showOwn to the next automatic
                // strike. With the flag still set that strike would be dropped.
                m_strikes = false;
                take(strike);
            },
            [this](const Failure& failure) {
                m_strikes = false;  // An automatic one comes again with the next state.
                failure.tip();
            });
    }
    void take(const BossStrike& strike)
    {
        // The end goes before all else. Next, a wait in the answer means that the player is still
        // down and no blow was struck, so just the countdown is set right.
        if (isOver(strike.finish))
            return askResult();
        if (strike.wait > 0)
            return showWait(strike.wait);
        if (!strike.own)
            return;
        askAfterFight(m_game);
        showOwn(*strike.own);
        // His own blow is taken off at once, without waiting for the next state, and never below
        // zero: 500 left and a blow of 800 show 0.
        showLife(std::max<int64_t>(0, m_life - strike.own->lastDamage), m_fullLife);
        // The automatic attack stays in this scene, with a tip for the rewards and the number over
        // the boss. Otherwise the fight is played from the answer already here, so ask sends
        // nothing.
        if (m_isAuto) {
            tellRewards(strike.rewards);
            return showHit(m_game.player.m_name, strike.own->lastDamage, {}, true);
        }
        openBattle<BossStrike>(m_game,
            {.kind = m_hall.kind,
                .ask = [strike](int, auto play) { play(strike); },
                .ended = [&game = m_game](const BossStrike& strike) { showStrike(game, strike); }});
    }
    // Joins name and number with commas, as in "A*920,B*10".
    static void tellRewards(const std::vector<RewardTriple>& rewards)
    {
        std::string told;
        for (const RewardEntry& thing : rewardEntries(rewards))
            told += (told.empty() ? "" : ",") + thing.shownName() + "*" + std::to_string(thing.num);
        show_tip_label("@zhulongjiangli", told);
    }

    void tryAuto()
    {
        const auto answer = OpenCheck::getOpenLevelById(OPENCHECK_TYPE::WorldBoss_AutoBattle, m_game.player);
        if (!answer.open)
            return show_tip_label(answer.prompt);
        setAuto(true);
        // While he is down nothing is sent here: the end of the countdown in showWait strikes.
        if (!m_isDown)
            strike();
    }
    void setAuto(bool isAuto)
    {
        m_isAuto = isAuto;
        m_layout.autoBtn.setTitle(isAuto ? "@quxiaozdgj" : "@zidonggj");
    }

    void revive()
    {
        // Checked against the last known state to spare a request. The server may still see it
        // otherwise, which pay handles by the outcome.
        if (!m_isDown)
            return ResMgr::showErr(IsUp);
        if (m_game.player.m_gold < m_revival)
            return ResMgr::showErr(NoGold);
        pay(worldBoss::pay::Revive);
    }
    void inspireForSilver()
    {
        // The order decides which tip is seen when several reasons hold: first the wait, then the
        // limit, then the price.
        if (m_silverWaits)
            return ResMgr::showErr(SilverWaits);
        if (m_bonus >= m_terms.limit)
            return ResMgr::showErr(MostBonus);
        if (m_game.player.m_silver < m_terms.silver)
            return ResMgr::showErr(NoSilver);
        pay(worldBoss::pay::InspireSilver);
    }
    void inspireForGold()
    {
        // Gold has no waiting time, so only the limit and the price are checked.
        if (m_bonus >= m_terms.limit)
            return ResMgr::showErr(MostBonus);
        if (m_game.player.m_gold < m_terms.coin)
            return ResMgr::showErr(NoGold);
        pay(worldBoss::pay::InspireGold);
    }
    void pay(int use)
    {
        m_hall.pay(
            use, *this,
            [this, use](const BossPaid& paid) {
                if (isOver(paid.finish))
                    return askResult();
                // Outcome 1 means "in vain" for an inspiration but "already up" for a revival. A
                // revival that works gives no tip, as showOwn brings the attack button back.
                if (use != worldBoss::pay::Revive)
                    ResMgr::showErr(paid.outcome == 1 ? InVain : Inspired);
                else if (paid.outcome == 1)
                    ResMgr::showErr(IsUp);
                showOwn(paid.own);
            },
            [](const Failure& failure) { failure.tip(); });
    }

    // --- The end ---

    static bool isOver(BossFinish finish)
    {
        // Any finish besides these two is told in an alert with its number and then counts as not
        // over, so the caller goes on.
        if (finish != BossFinish::Runs && finish != BossFinish::Over)
            Failure{.text = common::wordsOf("@fuwuqifgl1") + std::to_string(int(finish))}.alert();
        return finish == BossFinish::Over;
    }
    // Countdowns, states, strikes and payments can all lead here, even at the same moment. The
    // flag lets one request through, and m_isOver stops them for good.
    void askResult()
    {
        if (m_isOver || std::exchange(m_asksResult, true))
            return;
        m_hall.result(
            *this,
            [this](const BossResult& result) {
                m_asksResult = false;
                showLife(result.told.life, result.told.fullLife);
                // If he turns out not to be over, the countdown starts again from the server's
                // time, and its end asks once more.
                showEnd(result.told.left);
                if (isOver(result.finish) && running())  // Else the next look asks, once he is back here.
                    end(result);
            },
            [this](const Failure&) {
                // The flag stays set during these five seconds, so nobody else asks meanwhile. It
                // has to be cleared before the call, which would otherwise return at once.
                after(5s, [this] {
                    m_asksResult = false;
                    askResult();
                });
            });
    }
    void end(const BossResult& result)
    {
        // Ends the looks, the strikes and further questions about the result, and makes onEnter
        // choose the menu music.
        m_isOver = true;
        setAuto(false);
        // The floating repeats forever and has to be stopped by hand.
        m_layout.bossPic.stopActions();
        GameAudio::playMainmenuMusic(true);
        m_hall.showEnd(result);
    }

    const BossHall m_hall;
    const data_bossguwu_bossguwu& m_terms = table<data_bossguwu_bossguwu>()[1];
    int m_level = 0, m_bonus = 0;
    int64_t m_life = 0, m_fullLife = 0, m_revival = 0;
    bool m_isDown = false, m_silverWaits = false, m_isAuto = false;
    // The first two mark a request under way, and m_wasHere tells a return from the first entry.
    bool m_strikes = false, m_asksResult = false, m_isOver = false, m_wasHere = false;
    int m_nextLook = 0;
    // Counts the hits shown so far, which picks the row of the next one.
    int m_hits = 0;
    static constexpr float m_lineWidth = 584;
    HuodongWorldBossLayerLayout m_layout{content()};
};

}

std::unique_ptr<Scene> bossScene(Game& game, BossHall hall, const BossState& first)
{
    return std::make_unique<BossScene>(game, std::move(hall), first);
}

// Moves up by 10 and down by the same, so the figure doesn't drift. One round takes 1.8 seconds:
// twice 700 ms of moving and twice 200 ms of rest.
void floatAsBossDoes(Node& figure)
{
    constexpr float s_height = 10;
    figure.run(moveBy({0, s_height}, 700ms)
                   .then(delay(200ms))
                   .then(moveBy({0, -s_height}, 700ms))
                   .then(delay(200ms))
                   .forever());
}
