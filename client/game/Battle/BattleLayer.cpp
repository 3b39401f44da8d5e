#include "game/Battle/BattleLayer.h"

#include "data/data_atk_number_time_time.h"
#include "data/data_battle_battle.h"
#include "data/data_card_card.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "game/Battle/BattleSigns.h"
#include "game/Battle/BattleStory.h"
#include "game/Drama/Drama.h"
#include "game/Game.h"
#include "game/Tutorial/Tutorial.h"
#include "game/owned/FormationModel.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/ResMgr.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

namespace {

constexpr int lastSpeed = 3;
constexpr int belowStory = 12000;

// Lasts from fight to fight.
struct BattleHabits {
    bool showsNames = false;
};

bool isLead(int card)
{
    return card == 1 || card == 2;
}

bool looksLike(const BattleCardEntry& a, const BattleCardEntry& b)
{
    return a.id == b.id && a.cls == b.cls && a.star == b.star && a.name == b.name;
}

}

BattleLayer::BattleLayer(Game& game, BattleParams<BattleWave> battle)
    : m_game(game)
    , m_battle(std::move(battle))
    , m_stage(battleStage(m_battle.kind, m_battle.id))
    , m_field(add<BattleField>(m_stage))
{
    setSize(m_field.size());
    setTouchable(true);
    auto& layout = m_field.layout();
    layout.countLayer.setVisible(m_stage.hasCounter);
    layout.countNode.setVisible(m_stage.hasCounter);
    layout.speedBtn.setVisible(!m_stage.isTold);
    layout.speedBtn.onTap([this] { changeSpeed(); });
    layout.jumpBtn.setVisible(m_stage.hasSkip);
    layout.jumpBtn.onTap([this] { trySkip(); });
    layout.skipDramaBtn.onTap([this] { skipStory(); });
    resetbtn(layout.skipDramaBtn, *this, belowStory);
    if (whyNoSkip(m_battle.kind, m_battle.id, m_battle.isPassed, m_game.player)) {
        layout.jumpBtn.setPicture("battle_jump_off.png");
        layout.jumpLock.show();
    }
    int fastest = lastSpeed;
    while (fastest > 1 && !m_game.player.canSetSpeed(fastest, false))
        fastest--;
    layout.speedLock.setVisible(fastest == 1);
    setSpeedStep(m_stage.isTold ? 1 : fastest);
    layout.battleCountTTF.setText("0/" + std::to_string(m_stage.rounds));

    m_entrance = &m_field.add<BattleEntrance>(m_field,
        [this](BattleMoment moment, int number, auto then) { pause(moment, number, std::move(then)); });
    if (const auto team = teamAhead(); !team.empty()) {
        showTeam(OwnSide, team);
        arise();
    }
    ask();
}

void BattleLayer::onEnter()
{
    Settings::set("isBattle", true);
    if (!m_stage.hasMusic || m_phase == Phase::Over)
        return;
    m_musicBefore = GameAudio::music();
    GameAudio::playMusic(ResMgr::getSound(m_stage.music), true);
}

void BattleLayer::onExit()
{
    Settings::set("isBattle", false);
    if (m_stage.hasMusic)
        GameAudio::giveBack(m_musicBefore);
    m_game.get<StorySkips>().fight = false;
    constexpr int s_firstFightOver = 30;
    if (auto& guide = m_game.get<TutoMgr>(); m_phase == Phase::Over && guide.plot() == 0)
        guide.goOn(s_firstFightOver);
}

// --- A wave comes ---

void BattleLayer::ask()
{
    m_phase = Phase::Waiting;
    m_battle.ask(m_number, life().bind([this, asked = m_number](const BattleWave& wave) {
        if (asked == m_number && m_phase == Phase::Waiting)
            come(wave);
    }));
}

void BattleLayer::come(const BattleWave& wave)
{
    m_phase = Phase::ComingIn;
    m_wave = wave;
    const BattleInitEvent init = wave.battle.events.empty() ? BattleInitEvent() : wave.battle.events[0].init;
    if (m_number == 1) {
        const bool isAhead = !m_field.cards(OwnSide).empty();
        showTeam(OwnSide, init.own);
        showTeam(FoeSide, init.foes);
        if (isAhead)
            meet();
        else
            arise();
        return;
    }
    m_field.after(500ms, [this, foes = init.foes] {
        showTeam(FoeSide, foes);
        meet();
    });
}

// The record decides who stands there. Who came in before it and is in it stays; all others go.
void BattleLayer::showTeam(int side, const std::vector<BattleCardEntry>& entries)
{
    const auto before = m_field.cards(side);
    const bool isSeen = std::ranges::any_of(before, &Node::visible) && side == OwnSide;
    for (BattleCard* card : before)
        if (side == FoeSide || std::ranges::none_of(entries, [&](const BattleCardEntry& entry) {
                return entry.slot == card->place().slot && looksLike(entry, card->entry());
            }))
            m_field.remove(*card);
    for (const BattleCardEntry& entry : entries) {
        const BattlePlace place{side, entry.slot};
        if (!place.isOnField()) {
            logOnce("a card of a fight has no place on the field: " + std::to_string(entry.slot));
            continue;
        }
        if (BattleCard* card = m_field.card(place)) {
            card->refresh(entry);
            continue;
        }
        const std::string& lead = side == OwnSide ? m_game.player.m_name : m_battle.opponent;
        BattleCard& card = m_field.put({.place = place,
            .entry = entry,
            .name = !entry.name.empty()             ? entry.name
                : isLead(entry.id) && !lead.empty() ? lead
                                                    : ResMgr::getCardData(entry.id).name,
            .showsState = side == OwnSide || m_stage.showsFoes});
        card.showName(m_game.get<BattleHabits>().showsNames);
        card.setVisible(isSeen || (side == FoeSide && m_stage.walk(m_number) == BattleStage::Stand));
    }
}

// Who comes in before the server answers: in the campaign the player's line-up, or the team that some stages
// lend him until they are won.
std::vector<BattleCardEntry> BattleLayer::teamAhead() const
{
    enum { Lent = 2 };
    const auto* stage
        = m_battle.kind == NORMAL_FUBEN ? table<data_battle_battle>().find(m_battle.id) : nullptr;
    if (!stage)
        return {};
    std::vector<BattleCardEntry> team;
    if (stage->sbattle != Lent || m_battle.star > 0) {
        for (const LineupHeroEntry& hero : m_game.get<FormationModel>().lineUp().heroes)
            team.push_back({.id = hero.resId,
                .slot = hero.pos,
                .life = hero.base[0],
                .cls = hero.cls,
                .star = hero.star});
        return team;
    }
    for (size_t i = 0; i + 1 < stage->arr_pos.size(); i++) {
        const auto& card = ResMgr::getCardData(stage->arr_card[i]);
        team.push_back({.id = stage->arr_card[i],
            .slot = stage->arr_pos[i],
            .life = card.base[0],
            .cls = 1,
            .star = card.star[0]});
    }
    const Player& player = m_game.player;
    team.push_back({.id = player.m_gender,
        .slot = stage->arr_pos.back(),
        .life = 100,
        .cls = player.m_class,
        .star = player.m_star});
    return team;
}

// --- Both sides come in ---

void BattleLayer::arise()
{
    pause(BattleMoment::BeforeArise, 0, [this] {
        m_entrance->arise(m_stage.arise, [this] {
            pause(BattleMoment::BeforeWalk, 0, [this] {
                m_stands = true;
                meet();
            });
        });
    });
}

void BattleLayer::meet()
{
    if (!m_stands)
        return;
    const int way = m_stage.walk(m_number);
    if (m_phase == Phase::Waiting) {  // The team doesn't wait for the answer.
        if (!std::exchange(m_hasWalked, true)) {
            m_stands = false;
            m_entrance->walk(way, BattleEntrance::Who::Own, [this] {
                m_stands = true;
                meet();
            });
        }
        return;
    }
    refill();
    const bool isAhead = std::exchange(m_hasWalked, false);
    m_entrance->walk(way, isAhead ? BattleEntrance::Who::Foes : BattleEntrance::Who::Both,
        [this] { pause(BattleMoment::AfterWalk, 0, [this] { fight(); }); });
}

void BattleLayer::refill()
{
    constexpr int freshRage = 2;
    if (m_stage.refills)
        for (BattleCard* card : m_field.cards(OwnSide))
            if (!card->isDead()) {
                card->setLife(card->fullLife());
                card->setRage(freshRage);
                card->clearBuffs();
            }
}

// --- The fight ---

void BattleLayer::fight()
{
    m_phase = Phase::Playing;
    m_playback = &m_field.add<BattlePlayback>(BattlePlayback::Params{
        .field = m_field,
        .record = m_wave.battle,
        .round = [this](int number) { showRound(number); },
        .damaged = [this](int64_t damage) { tellDamage(m_damage + damage); },
        .pause
        = [this](BattleMoment moment, int number, auto then) { pause(moment, number, std::move(then)); },
        .ended =
            [this] {
                m_phase = Phase::WaveOver;
                m_field.after(600ms, [this] { waveOver(); });  // Who fell last is seen to fall.
            },
        .isWeakDevice = !ResMgr::isHighEndDevice(),
    });
}

void BattleLayer::waveOver()
{
    if (m_playback)
        std::exchange(m_playback, nullptr)->remove();
    m_damageBefore += BattleScript::damageToFoes(m_wave.battle);
    tellDamage(m_damageBefore);
    if (m_wave.next) {
        m_number = m_wave.next;
        showRound(0);
        return ask();
    }
    if (!m_wave.battle.isWon())  // What follows a victory isn't told before it.
        return over();
    pause(BattleMoment::AfterBattle, 0, [this] { over(); });
}

void BattleLayer::over()
{
    m_phase = Phase::Over;
    setSpeedStep(1);
    m_field.layout().speedBtn.hide();
    if (m_stage.hasMusic)
        GameAudio::stopMusic(false);
    m_battle.ended(m_wave);
}

// Here a stage's story speaks, until the stage is won, and then lets the fight go on.
void BattleLayer::pause(BattleMoment moment, int number, std::function<void()> then)
{
    const BattleStory story(m_battle.kind, m_battle.id);
    const bool isHeard = moment == BattleMoment::BeforeArise || !m_game.get<StorySkips>().fight;
    if (m_battle.star > 0 || !isHeard)
        return then();
    const auto dramas = story.at(moment, m_number, number);
    if (!dramas.empty())
        m_field.layout().skipDramaBtn.hide();
    tell(
        m_game, *this, dramas, life().bind(std::move(then)), m_stage.isTold ? Skippable::No : Skippable::Yes);
}

void BattleLayer::showRound(int number)
{
    if (std::exchange(m_round, number) == number)
        return;
    m_field.layout().battleCountTTF.setText(std::to_string(number) + "/" + std::to_string(m_stage.rounds));
    if (m_battle.round)
        m_battle.round(number);
}

void BattleLayer::tellDamage(int64_t all)
{
    if (std::exchange(m_damage, all) != all && m_battle.damaged)
        m_battle.damaged(all);
}

// --- What a player may do ---

// On the bare field.
Touched BattleLayer::touchBegan(const Touch&)
{
    bool& shows = m_game.get<BattleHabits>().showsNames;
    shows = !shows;
    for (BattleCard* card : m_field.cards())
        card->showName(shows);
    if (m_stage.isTold)
        m_field.layout().skipDramaBtn.setVisible(!m_field.layout().skipDramaBtn.visible());
    return Touched::Claimed;
}

void BattleLayer::skipStory()
{
    if (m_phase == Phase::Over)
        return;
    m_game.get<StorySkips>().prologue = true;
    over();
}

void BattleLayer::setSpeedStep(int step)
{
    m_speedStep = step;
    // Movements are drawn for a fight that runs a little slower than the clock.
    m_field.setSpeed(float(step * table<data_atk_number_time_time>()[1].game_scale) / 1000);
    m_field.layout().speedBtn.setPicture("battle_spd_" + std::to_string(step) + ".png");
}

void BattleLayer::changeSpeed()
{
    const int next = m_speedStep % lastSpeed + 1;
    if (m_game.player.canSetSpeed(next, m_tellsSpeed) || ENABLE_CHEAT)
        return setSpeedStep(next);
    // Who has been told once that the fastest is still closed goes round without it.
    if (next == lastSpeed && !std::exchange(m_tellsSpeed, false))
        setSpeedStep(1);
}

void BattleLayer::trySkip()
{
    if (m_phase == Phase::ComingIn)
        return show_tip_label("@NotSkip");
    if (m_phase != Phase::Playing)
        return;
    if (const auto refusal = whyNoSkip(m_battle.kind, m_battle.id, m_battle.isPassed, m_game.player))
        return show_tip_label(*refusal);
    skip();
}

void BattleLayer::skip()
{
    m_phase = Phase::WaveOver;
    std::exchange(m_playback, nullptr)->remove();
    for (BattleCard* card : m_field.cards()) {
        const auto& lives = card->place().side == OwnSide ? m_wave.battle.ownLives : m_wave.battle.foeLives;
        const auto final = lives.find(card->place().slot);
        card->comeHome(m_field.points().slot(card->place()));
        card->setZ(BattleField::Cards);
        if (final == lives.end())
            continue;
        if (card->isDead()) {
            card->hide();
            continue;
        }
        const int64_t change = final->second - card->lifeLeft();
        BattleSigns::number(m_field.stage(),
            change > 0 ? BattleSigns::Number::Heal : BattleSigns::Number::Damage, std::abs(change),
            card->position());
        card->setLife(final->second);
        if (card->isDead())
            m_field.die(*card);
    }
    m_field.after(800ms, [this] { waveOver(); });
}
