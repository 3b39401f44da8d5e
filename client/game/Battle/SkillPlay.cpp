/*
 * Plays one spell, from its first step until the cards are sent home. The constructor notes the
 * rage of all cards and sets a timer for each step of the script; run hands each step to
 * playEffect, moveCards, showRage or end. An effect calls strike when it lands, and strike shows
 * life, numbers and words at once. end then settles life, rage and deaths by the record, whatever
 * the blows have shown, and calls ended last.
 */
#include "game/Battle/SkillPlay.h"

#include "data/data_atk_number_time_time.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_card_move_card_move.h"
#include "data/data_effect_effect.h"
#include "data/data_special_special.h"
#include "engine/Log.h"
#include "game/Battle/BattleSigns.h"
#include "game/Battle/RageShow.h"
#include "utility/Effects.h"

// What the copies of one effect have struck so far.
struct SkillPlay::Blows {
    int count = 0;
    // Keeps an immunity from being shown again by the same effect. The next effect starts with an
    // empty set and shows it once more.
    std::set<std::pair<BattlePlace, Immunity>> immune;
};

namespace {

Seconds backTime()
{
    return Seconds(float(table<data_atk_number_time_time>()[1].back_time) / 1000);
}

void playSound(const std::string& name)
{
    if (!name.empty())
        ResMgr::playSfx(name, ResMgr::SKILL_SFX);
}

// Blows are drawn for who stands below; the others turn them round. Tricks look alike from both sides.
std::string movementOf(const std::string& name, int side)
{
    const bool isAlike = name == "trick" || name == "skill_yinshen" || name == "skill_yinshen_back";
    return side == OwnSide || isAlike ? name : name + "Up";
}

HitKind kindOf(const TargetResult& target)
{
    HitKind kind = HitKind::Damage;
    for (const HitKind told : target.kinds) {
        if (told == HitKind::Dodge || told == HitKind::Heal)
            return told;
        kind = HitKind::Critical;
    }
    return kind;
}

// Rounds up, so that a small amount never shows as 0: 100 in 3 blows shows 34 each time. Fewer
// than one blow counts as one, which also avoids a division by zero.
int64_t share(int64_t whole, int blows)
{
    blows = std::max(blows, 1);
    return (whole + blows - 1) / blows;
}

}

SkillPlay::SkillPlay(Params params)
    : m_params(std::move(params))
    , m_field(m_params.field)
    , m_spell(m_params.spell)
    , m_skill(m_params.skill)
    , m_actor(m_params.actor)
    , m_rages(ragesOf(m_field))
{
    // The rages are noted above, before any blow can change them, because settle reckons from
    // them.
    m_actor.setZ(BattleField::Acting);
    BattleSigns::endRage(m_actor);
    // The step is captured by value, as the timer fires long after the loop has ended. Its time is
    // in milliseconds: 1500 runs after 1.5 seconds.
    for (const auto& step : BattleScript::steps(m_skill, m_spell.place.side, m_params.isWeakDevice))
        after(Seconds(float(step.at) / 1000), [this, step] { run(step); });
}

void SkillPlay::run(const BattleScript::Step& step)
{
    using enum BattleScript::StepKind;
    switch (step.kind) {
    case Effect:
        return playEffect(step.id);
    case CardMove:
        return moveCards(step.id);
    case Special:
        // Only the own side gets the full show; a foe just calls the name of his skill.
        if (m_actor.place().side == OwnSide)
            showRage(m_field, m_actor, m_skill, table<data_special_special>()[step.id]);
        else
            m_actor.callSkill(m_skill.name);
        return;
    case CardRotation:
        return;  // Turns nobody: only its followers count.
    case End:
        return end();
    }
}

void SkillPlay::playEffect(int id)
{
    const auto& row = table<data_effect_effect>()[id];
    const int side = m_actor.place().side;
    if (row.isPlayName)
        m_actor.callSkill(m_skill.name);
    m_field.shake(row.shake);
    playSound(row.sfx);

    // One list for each place on the way, with a point in it for each copy. Codes that yield no
    // points are left out.
    std::vector<std::vector<Vec2>> path;
    size_t copies = 1;
    for (const int code : row.arr_movePos) {
        auto points = m_field.points().effect(code, {side, m_actor.position()}, m_spell.targets);
        // The place with the most points decides: if one of them has three, three copies fly.
        copies = std::max(copies, points.size());
        if (!points.empty())
            path.push_back(std::move(points));
    }
    // Shared by all copies and kept by their callbacks, which run after this method has returned.
    const auto blows = std::make_shared<Blows>();
    const int z = row.effZorder ? BattleField::Effects : BattleField::BehindCards;
    for (size_t copy = 0; copy < copies; copy++) {
        // One layer below the effect that they follow. They are a node of their own, so finishFunc
        // has to remove them.
        Node* const sparks = row.particle.empty()
            ? nullptr
            : &m_field.stage().add(ResMgr::createParticle(row.particle), z - 1);
        auto effect = ResMgr::createArma({
            .armaName = row.effectName,
            .frameFunc =
                [this, blows, copy, copies, lands = row.isEffect == 1] {
                    // A single copy strikes all targets whenever it lands. Of several, each
                    // strikes only the target with its own index: copy 2 strikes targets[2], and a
                    // copy beyond the last target strikes nobody.
                    for (size_t i = 0; lands && i < m_spell.targets.size(); i++)
                        if (copies == 1 || i == copy)
                            strike(*blows, m_spell.targets[i]);
                },
            .finishFunc =
                [sparks] {
                    if (sparks)
                        sparks->remove();
                },
            .owner = this,
        });
        const float scale = float(row.scale) / 1000;
        // With flipDir 2 the effect is mirrored for the foes, by a negative scale in height.
        effect->setScale(scale, row.flipDir == 2 && side != OwnSide ? -scale : scale);
        // A place with fewer points than copies gives its first point to the rest, so copies can
        // start together and part later, or meet at the end.
        const auto at
            = [copy](const std::vector<Vec2>& points) { return points[copy < points.size() ? copy : 0]; };
        const auto travel = [&](Node& it, bool turns) {
            if (!path.empty())
                it.setPosition(at(path[0]));
            // An empty delay takes no time; it only gives the loop something to chain the legs to.
            Action way = delay({});
            for (size_t leg = 1; leg < path.size(); leg++) {
                if (turns)
                    way = std::move(way).then(rotateTo(angleTo(at(path[0]), at(path[leg])), {}));
                // path[0] is where it starts, so the first time belongs to leg 1.
                way = std::move(way).then(
                    moveTo(at(path[leg]), Seconds(float(row.arr_moveTime[leg - 1]) / 1000)));
            }
            if (path.size() > 1)
                it.run(std::move(way));
        };
        travel(*effect, row.flipDir == 3);
        if (sparks)
            travel(*sparks, false);
        m_field.stage().add(std::move(effect), z);
    }
}

void SkillPlay::moveCards(int id)
{
    const auto& row = table<data_card_move_card_move>()[id];
    std::vector<BattleCard*> moved;
    // Target 1 moves the actor himself, any other value those whom the spell strikes. Places
    // without a card are passed over.
    if (row.target == 1)
        moved.push_back(&m_actor);
    else
        for (const TargetResult& target : m_spell.targets)
            if (BattleCard* card = m_field.card(target.place))
                moved.push_back(card);
    for (BattleCard* card : moved) {
        if (!row.animName.empty())
            card->act(movementOf(row.animName, m_actor.place().side), {}, float(row.animSpeed) / 1000);
        Action way = delay({});
        for (size_t leg = 0; leg < row.arr_pos.size(); leg++) {
            // Reckoned from where the card stands now, not from the end of the leg before, since
            // the whole way is built before it runs.
            const auto points = m_field.points().move(
                row.arr_pos[leg], {card->place().side, card->position()}, m_spell.targets);
            if (!points.empty())
                way = std::move(way).then(moveTo(points[0], Seconds(float(row.arr_time[leg]) / 1000)));
        }
        if (!row.arr_pos.empty())
            card->run(std::move(way));
    }
    // After the moves, so that helpers step in whenever cards are moved, whatever the row says of
    // its target.
    stepIn();
}

// Who takes a blow for another stands before him.
void SkillPlay::stepIn()
{
    // Side 0 in standsFor means that the target takes the blow for nobody but himself.
    for (const TargetResult& target : m_spell.targets)
        if (BattleCard* card = target.standsFor.side ? m_field.card(target.place) : nullptr) {
            card->setZ(BattleField::Helper);
            card->run(moveTo(m_field.points().stepIn(target.standsFor, target.place.side), 150ms));
        }
}

void SkillPlay::strike(Blows& blows, const TargetResult& target)
{
    blows.count++;
    // One sound for each round through the targets, not for each blow: with 3 targets it is heard
    // at blows 3 and 6. The list can't be empty here, as target comes from it.
    if (blows.count % int(m_spell.targets.size()) == 0)
        playSound(m_params.isWeakDevice ? m_skill.sfx2 : m_skill.sfx);
    m_field.shake(m_params.isWeakDevice ? m_skill.shake2 : m_skill.shake);
    BattleCard* card = m_field.card(target.place);
    // The blow has been counted already, so the sounds keep their rhythm even when a record names
    // an empty place.
    if (!card)
        return logOnce("a blow is for a place where nobody stands");
    m_landed++;
    // The life that is left, not what is lost, so a skill with several blows can set it again each
    // time.
    card->setLife(target.life);
    if (target.actorRage)
        m_actor.setRage(*target.actorRage);

    const HitKind kind = kindOf(target);
    const Vec2 at = card->position();
    // Who dodges shows no effect of being struck.
    if (kind != HitKind::Dodge)
        card->add(
            ResMgr::createArma({.armaName = m_params.isWeakDevice ? m_skill.beEffect2 : m_skill.beEffect}));
    using enum BattleSigns::Number;
    switch (kind) {
    case HitKind::Dodge:
        card->act("dodge");
        break;
    case HitKind::Heal:
        card->act("heal");
        BattleSigns::number(m_field.stage(), Heal, share(target.heal, target.blows), at, target.blows);
        break;
    default:
        card->act("hit");
        // Each blow shows its share, while the damage in the record is that of all blows together.
        BattleSigns::number(m_field.stage(), kind == HitKind::Critical ? Critical : Damage,
            share(target.damage, target.blows), at, target.blows);
        if (kind == HitKind::Critical && target.damage > 0)
            m_field.shake(1);
    }
    for (const HitKind told : target.kinds)
        sayWord(*card, target, told);
    // emplace tells whether the pair is new, so the sign comes with the first blow only.
    if (target.immunity != Immunity::None && blows.immune.emplace(target.place, target.immunity).second)
        BattleSigns::sign(*card,
            target.immunity == Immunity::Physical ? "battle_wuli_mianyi.png" : "battle_fashu_mianyi.png");
}

// Once a skill, however often it strikes.
void SkillPlay::sayWord(const BattleCard& card, const TargetResult& target, HitKind kind)
{
    // m_said lasts for the whole skill, over all its effects, unlike the set in Blows.
    if (!m_said.emplace(target.place, kind).second)
        return;
    using enum BattleSigns::Word;
    const auto say = [&](BattleSigns::Word word) {
        BattleSigns::word(m_field.stage(), word, card.position(), target.blows);
    };
    switch (kind) {
    case HitKind::Dodge:
        return say(Dodge);
    case HitKind::Critical:
        return say(Critical);
    case HitKind::Block:
        return say(Block);
    case HitKind::Heal:
    case HitKind::Damage:
        return;
    }
}

// --- Its end ---

void SkillPlay::end()
{
    // A change of 0 gets no sign.
    for (const AngerChange& change : m_spell.rages)
        if (BattleCard* card = m_field.card(change.place); card && change.change)
            BattleSigns::rage(*card, change.change > 0);
    // Must come before the loop below, which asks isDead: the final life is set here, also for
    // targets that no blow has reached.
    settle(m_field, m_spell, m_rages);
    for (const TargetResult& target : m_spell.targets)
        if (BattleCard* card = m_field.card(target.place); card && !card->isDead())
            card->stand();
    // Only for skills whose row asks for a sum, and not when nothing was lost.
    if (const int64_t sum = BattleScript::damageOf(m_spell); m_skill.sum && sum > 0)
        BattleSigns::total(m_field.stage(), sum);
    // All cards, not only those of this spell's record, since the actor, targets and helpers may
    // each have left their places.
    for (BattleCard* card : m_field.cards())
        m_field.sendHome(*card, backTime());
    after(backTime(), [this] {
        // Copied first, because remove() may destroy this object and m_params with it. ended comes
        // last, so that the next skill can begin with this one gone.
        const auto ended = m_params.ended;
        remove();
        ended();
    });
}

SkillPlay::Rages SkillPlay::ragesOf(const BattleField& field)
{
    Rages rages;
    for (const BattleCard* card : field.cards())
        rages[card->place()] = card->rage();
    return rages;
}

// Works from its arguments alone. before must hold the actor's place if his card is on the field,
// since at() throws for a place that is missing.
void SkillPlay::settle(BattleField& field, const SpellRecord& spell, const Rages& before)
{
    // The order counts: first the actor's rage as the blows left it, then that of each target,
    // which wins if the actor is a target himself, and last the changes on top. A target at 2 with
    // a change of 1 ends at 3.
    auto rages = before;
    for (const TargetResult& target : spell.targets)
        if (target.actorRage)
            rages[spell.place] = *target.actorRage;
    for (const TargetResult& target : spell.targets)
        rages[target.place] = target.rage;
    if (BattleCard* actor = field.card(spell.place); actor && rages[spell.place] != before.at(spell.place))
        actor->setRage(rages[spell.place]);
    // Added in 64 bits, so that huge numbers in a record don't overflow an int.
    for (const AngerChange& change : spell.rages)
        if (BattleCard* card = field.card(change.place))
            card->setRage(int64_t(rages[change.place]) + change.change);
    // A card that is no longer visible is passed over, so it isn't sent to die here again.
    for (const TargetResult& target : spell.targets)
        if (BattleCard* card = field.card(target.place); card && card->visible()) {
            card->setLife(target.life);
            if (card->isDead())
                field.die(*card);
        }
}
