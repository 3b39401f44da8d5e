/*
 * Turns the record of one wave into what is seen, as a chain of callbacks: nextEvent() starts an
 * event, its scenes or its tick run, and endEvent() leads on, until an End event or the end of the
 * list calls ended. A play() has to lead to exactly one nextScene(): none would stall the fight,
 * two would run ahead. The callbacks hold references into the record, so it must outlive this
 * node. Ids and places that can't be found are mostly logged and passed over.
 */
#include "game/Battle/BattlePlayback.h"

#include "data/data_battleskill_battleskill.h"
#include "data/data_buff_buff.h"
#include "data/data_item_nature.h"
#include "data/data_talent_talent.h"
#include "engine/Log.h"
#include "game/Battle/BattleSigns.h"
#include "game/Battle/RageShow.h"
#include "rules/Fighter.h"
#include "utility/Effects.h"

#include <algorithm>

namespace {

enum BuffKind { Mends = 3, Poisons = 4, Burns = 5 };

void logSkipped(std::string_view what, int id)
{
    logOnce("a fight's record is odd, and something of it isn't shown: " + std::string(what) + " "
        + std::to_string(id));
}

}

BattlePlayback::BattlePlayback(Params params)
    : m_params(std::move(params))
    , m_field(m_params.field)
{
    // Put off, so that ended can't be called before the owner has got the node it is creating.
    after({}, [this] { nextEvent(); });
}

// --- Events ---

void BattlePlayback::nextEvent()
{
    const auto& events = m_params.record.events;
    // Counting up first passes over event 0, the line-ups. A list with nothing else ends here at
    // once.
    if (++m_event >= events.size()) {  // A list that broke off.
        logSkipped("its end is missing after event", int(events.size()));
        return m_params.ended();
    }
    const BattleEvent& event = events[m_event];
    if (m_event + 1 < events.size())
        if (const auto* next = table<data_battleskill_battleskill>().find(events[m_event + 1].spell.skill))
            prepareRage(*next);
    if (m_params.round)
        m_params.round(event.round);
    switch (event.kind) {
    case BattleEvent::Spell:
        m_scenes = BattleScript::scenes(event.spell);
        std::ranges::reverse(m_scenes);
        return nextScene();
    case BattleEvent::Buff:
        return playTick(event.tick);
    case BattleEvent::End:
        return m_params.ended();
    default:
        logSkipped("an event of kind", event.kind);
        return endEvent();
    }
}

void BattlePlayback::endEvent()
{
    // The delay lets this call return before the next event starts; a row of events that show
    // nothing would otherwise nest deeper and deeper.
    const auto go = [this] { after({}, [this] { nextEvent(); }); };
    // The number counts from 1 with the line-ups, so the event at index 1 is told as 2. The way on
    // is bound to this node, as a story may end after the wave was skipped.
    if (m_params.pause)
        m_params.pause(BattleMoment::AfterEvent, int(m_event) + 1, life().bind(go));
    else
        go();
}

void BattlePlayback::playTick(const BuffTickEvent& tick)
{
    const auto* buff = table<data_buff_buff>().find(tick.buff);
    BattleCard* card = m_field.card(tick.place);
    if (!buff || !card || !card->visible()) {
        logSkipped("a tick of buff", tick.buff);
        return endEvent();
    }
    const bool hurts = buff->effect == Poisons || buff->effect == Burns;
    // Poison, burning and mending take two steps of 100 ms, so that death follows the number;
    // other buffs don't wait and show no number.
    const Seconds wait = hurts || buff->effect == Mends ? 100ms : 0ms;
    after(wait, [=, this, &tick] {
        if (wait > 0ms && !tick.values.empty()) {
            const int64_t value = tick.values[0];
            using enum BattleSigns::Number;
            BattleSigns::number(
                m_field.stage(), value < 0 ? Damage : Heal, std::abs(value), card->position());
        }
        // The record gives the life after the tick, while the value just feeds the number: -300
        // shows as damage of 300.
        card->setLife(tick.life);
        if (!tick.stays())
            card->removeBuff(buff->special);
        else if (hurts)
            card->act("hit");
        after(wait, [=, this] {
            if (card->isDead())
                m_field.die(*card);
            endEvent();
        });
    });
}

// --- What follows from one card's turn ---

void BattlePlayback::nextScene()
{
    if (m_scenes.empty())
        return endEvent();
    const BattleScript::Scene scene = m_scenes.back();
    m_scenes.pop_back();
    std::visit([this](const auto* record) { play(*record); }, scene);
}

void BattlePlayback::play(const TalentRecord& record)
{
    BattleCard* card = m_field.card(record.place);
    if (!card) {
        logSkipped("the card of talent", record.talent);
        return nextScene();
    }
    card->setZ(BattleField::Acting);
    BattleSigns::talent(*card, record.talent);
    if (!table<data_talent_talent>().get(record.talent).isAct || card->isDead())
        return nextScene();
    ResMgr::playSfx("shentongfanzhuan", ResMgr::BATTLE_SFX);
    card->act("shentong", life().bind([this] { nextScene(); }), 1.3f);
}

void BattlePlayback::play(const PropChange& change)
{
    BattleCard* card = m_field.card(change.place);
    // Runs once the sign has been shown. The amount is a difference, and life stops at its full
    // value: 950 + 100 of 1000 gives 1000.
    const auto read = life().bind([this, card, &change] {
        if (change.attribute == Fighter::Life)
            card->setLife(std::min(card->lifeLeft() + change.amount, card->fullLife()));
        if (change.attribute == Fighter::Rage)
            card->setRage(card->rage() + change.amount);
        if (card->isDead() && card->visible())
            m_field.die(*card);
        nextScene();
    });
    if (card)
        card->setZ(BattleField::Acting);
    if (!card || !BattleSigns::change(*card, change.attribute, change.amount, read))
        nextScene();
}

void BattlePlayback::play(const BuffRecord& record)
{
    const auto* buff = table<data_buff_buff>().find(record.buff);
    BattleCard* card = m_field.card(record.place);
    // A buff on a dead card is passed over without a log entry, as nothing is odd about it.
    if (!buff || !card || card->isDead()) {
        if (!buff || !card)
            logSkipped("buff", record.buff);
        return nextScene();
    }
    if (record.isImmune == 1) {
        BattleSigns::sign(*card, "mianyi.png");
        return nextScene();
    }
    // The lists run in parallel, so the shorter one sets the end. Signs start at 0, 800 and 1600
    // ms and may overlap what follows, as nextScene() doesn't wait for them.
    for (size_t i = 0; i < std::min(buff->arr_props.size(), buff->arr_affect.size()); i++)
        if (const auto* nature = table<data_item_nature>().find(buff->arr_props[i]);
            nature && nature->prop_pic)
            after(800ms * i,
                card->life().bind([card, isUp = buff->arr_affect[i] != 0, name = *nature->prop_pic] {
                    BattleSigns::sign(*card, name + (isUp ? "_up.png" : "_down.png"), isUp);
                }));
    // The old buff goes first: removal is by special, and if both share one, it could take away
    // the new.
    if (record.replaced)
        if (const auto* before = table<data_buff_buff>().find(record.replaced))
            card->removeBuff(before->special);
    card->addBuff(buff->special);
    nextScene();
}

void BattlePlayback::play(const SpellRecord& spell)
{
    const auto ended = [this, &spell] {
        if (const int64_t damage = BattleScript::damageToFoes(spell); damage && m_params.damaged)
            m_params.damaged(damage);
        nextScene();
    };
    const auto* skill = table<data_battleskill_battleskill>().find(spell.skill);
    BattleCard* actor = m_field.card(spell.place);
    if (!skill || !actor) {
        logSkipped("skill", spell.skill);
        // Nothing can be played, but the results still have to take hold, or later events would
        // start from wrong lives.
        SkillPlay::settle(m_field, spell, SkillPlay::ragesOf(m_field));
        return ended();
    }
    add<SkillPlay>(SkillPlay::Params{.field = m_field,
        .spell = spell,
        .skill = *skill,
        .actor = *actor,
        .ended = ended,
        .isWeakDevice = m_params.isWeakDevice});
}
