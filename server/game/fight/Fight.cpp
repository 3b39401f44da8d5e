/*
 * Plays a fight to its end and records it as events for a viewer. Constructing a Fight runs
 * everything: begin() records who stands there, playRound() gives each place its turn, and end()
 * records the outcome. In a turn lasting states act first, then use() strikes or mends, puts buffs
 * and collects answers, which run through use() again. All throws come from the one Dice handed
 * in, so another order or number of throws changes what a seed leads to. Around this, usualFight()
 * picks a typical fight out of several, rest() restores a team and scriptedTeam() builds one from
 * a stage.
 */
#include "server/game/fight/Fight.h"

#include "data/data_battle_battle.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_buff_buff.h"
#include "data/data_talent_talent.h"
#include "rules/Strength.h"
#include "server/game/fight/Field.h"
#include "server/game/fight/FightRules.h"

#include <cmath>

namespace Fights {

namespace {

// Rows of data_item_nature. Physical ones stand before magic ones.
enum Attribute {
    ATTACK_SHARE = 32,
    // The style of a skill is added to such an entry: 41 for physical, 42 for magic.
    DAMAGE_POINTS = 41,
    // Here the second row is for burning: POISON_POINTS + Burning - Poisoned is 44.
    POISON_POINTS = 43,
    REDUCTION_POINTS = 45,
    POISON_REDUCTION = 47,
    DAMAGE_SHARE = 51,
    REDUCTION_SHARE = 55,
    HIT = 61,
    DODGE,
    CRITICAL,
    AGAINST_CRITICAL,
    AGAINST_BLOCK,
    BLOCK,
    HEAL_POINTS = 71,
    HEAL_SHARE,
    HEALED_POINTS,
    HEALED_SHARE,
    CRITICAL_DAMAGE,
    CRITICAL_REDUCTION,
    FINAL_DAMAGE,
    FINAL_REDUCTION,
    BOTH_DEFENCES_SHARE = 82,
    BOTH_DAMAGE_SHARE = 84,
    BOTH_REDUCTION_SHARE = 86,
};

// data_battleskill_battleskill
enum Extra { Steals = 1, Cleanses = 2 };
enum { PHYSICAL_COUNTER = 99, MAGIC_COUNTER = 100 };
// data_buff_buff
enum BuffSide { OwnSide = 1, FoesSide = 2 };
enum BuffTarget { ThoseMet = 1, WholeSide = 2, WeakestOne = 3 };
// An id in data_buff_buff. use() puts this state on a card whose skill steals, and drink() looks
// for it.
enum { STOLEN_LIFE = 19 };
// data_talent_talent
enum { FRIEND_FALLS = 5, AFTER_DODGE = 10 };
enum Show { BeforeSkill = 1, OnHit = 3 };

// These act in their carrier's turn, and last so many of them.
bool actsInTurn(const data_buff_buff& buff)
{
    // Relies on Mended, Poisoned, Burning and Stunned standing side by side in Effect.
    return buff.effect >= Mended && buff.effect <= Stunned;
}

using Rages = std::array<std::array<int, 7>, 3>;  // By side and slot.

class Fight {
public:
    Fight(std::vector<Fighter>& own, const std::vector<Fighter>& foes, int rounds, Dice& dice)
        : m_field(own, foes)
        , m_dice(dice)
    {
        begin();
        while (!isOver() && m_field.round <= rounds) {
            playRound();
            if (!isOver())
                m_field.round++;
        }
        // When time runs out the loop leaves the round one too high: after 3 rounds it is 4. The
        // End event is to name the last one played.
        m_field.round = std::min(m_field.round, rounds);
        end();
    }

    BattleRecord takeRecord() { return std::move(m_record); }
    void leaveIn(std::vector<Fighter>& own);

private:
    bool isOver() { return living(m_field.own).empty() || living(m_field.foes).empty(); }
    void begin();
    void end();

    void playRound();
    void takeTurn(Card&);
    void actStates(Card&);
    void cleanse(std::vector<Card>& side);
    void drink(Card&, int64_t amount);
    void passTime();
    void endStates(Card&, auto isOver);
    void tick(Card&, Card::State&);

    SpellRecord use(Card&, int skill, double power, bool isAnswer, Card* struck = nullptr);
    TargetResult strike(Card&, Card&, const data_battleskill_battleskill&, double power);
    TargetResult mend(Card&, Card&, const data_battleskill_battleskill&, double power);
    int64_t damage(
        const Card&, const Card&, const data_battleskill_battleskill&, double power, std::vector<HitKind>&);
    int64_t healing(const Card&, const Card&, double amount) const;

    void putBuffs(
        Card&, const data_battleskill_battleskill&, const std::vector<Card*>& met, std::vector<BuffRecord>&);
    BuffRecord put(Card&, const data_buff_buff&, const Card& by);
    void counter(Card&, Card& attacker, const std::vector<HitKind>&, SpellRecord&);
    void answerMiss(Card&, Card& attacker, const std::vector<HitKind>&, SpellRecord&);
    void showGains(Card&, const Card* against, SpellRecord&);
    void mourn(const Card& fallen);

    BattleEvent& event(BattleEvent::Kind);
    Rages rages() const;

    const FightRules& m_rules = rules<FightRules>();
    Field m_field;
    Dice& m_dice;
    BattleRecord m_record;
    std::vector<TalentRecord> m_mourners;  // What the next skill shows of friends who fell.
};

BattleEvent& Fight::event(BattleEvent::Kind kind)
{
    // The reference holds only until the next event is added, as the vector may move.
    return m_record.events.emplace_back(BattleEvent{.kind = kind, .round = m_field.round});
}

void Fight::begin()
{
    m_record.events.reserve(256);
    // Names stay empty here; whoever asked for the fight can fill them in afterwards.
    BattleInitEvent& init = event(BattleEvent::Init).init;
    for (auto [cards, entries] : {std::pair(&m_field.own, &init.own), {&m_field.foes, &init.foes}})
        for (const Card& card : *cards)
            if (card.isAlive())
                entries->push_back({.id = card.fighter->card,
                    .slot = card.place.slot,
                    .life = card.life,
                    .fullLife = card.fullLife,
                    .rage = card.rage,
                    .cls = card.fighter->cls,
                    .star = card.fighter->star,
                    .scale = card.fighter->scale,
                    .name = {}});
}

void Fight::end()
{
    // A win needs all foes fallen, so when the rounds run out the own side has lost.
    event(BattleEvent::End).win = living(m_field.foes).empty() ? 1 : 2;
    for (const Card& card : m_field.own)
        m_record.ownLives[card.place.slot] = card.life;
    for (const Card& card : m_field.foes)
        m_record.foeLives[card.place.slot] = card.life;
}

void Fight::leaveIn(std::vector<Fighter>& own)
{
    for (const Card& card : m_field.own) {
        // The card's pointer gives the index, so own must be the very vector that the fight was
        // built from. Fighters who got no place keep what they had.
        Fighter& fighter = own[size_t(card.fighter - own.data())];
        fighter.life = card.life;
        fighter.rage = card.rage;
        fighter.buffs.clear();
        for (const Card::State& state : card.states)
            fighter.buffs.push_back({state.buff->id, state.left, state.amount});
    }
}

// Places 1 to 6 in turn, the own side first.
void Fight::playRound()
{
    for (int slot = 1; slot <= 6; slot++)
        for (int side = 1; side <= 2; side++) {
            // A place without a living card takes no turn, yet passTime() below still runs for it:
            // twelve times in a full round, which put() counts on.
            if (Card* card = m_field.at({side, slot}); card && card->isAlive())
                takeTurn(*card);
            if (isOver())
                return;
            passTime();
        }
}

void Fight::takeTurn(Card& card)
{
    // Asked before the states act: a stun in its last turn is erased by actStates(), but this turn
    // is lost all the same.
    const bool isStunned = card.has(Stunned);
    actStates(card);
    if (!card.isAlive())
        return mourn(card);
    if (isStunned)
        return;

    const bool isAngry = card.rage >= m_rules.fullRage && !card.has(Sealed);
    const auto ice = std::ranges::find(
        card.states, int(Frozen), [](const Card::State& state) { return state.buff->effect; });
    // Ice holds back only the normal skill. tick() just shows the state here, and the card gets no
    // rage for the turn.
    if (!isAngry && ice != card.states.end())
        return tick(card, *ice);

    // Each point above fullRage adds surplusRage: with 20 more the skill has 1 + 20 * surplusRage
    // times its power.
    const double power = isAngry ? 1 + m_rules.surplusRage * (card.rage - m_rules.fullRage) : 1;
    // Settled before use(), which compares with the rage it finds at its start. So neither the
    // cost nor attackRage appears in spell.rages.
    if (isAngry)
        card.rage = 0;
    else
        card.gainRage(m_rules.attackRage);
    const int skill = isAngry ? card.fighter->angerSkill : card.fighter->skill;
    SpellRecord spell = use(card, skill, power, false);
    // Only the skill's own targets count; damage from counters lies in spell.counters. It has to
    // be added up before the spell is moved away.
    int64_t dealt = 0;
    for (const TargetResult& target : spell.targets)
        dealt += target.damage;
    // Recorded before cleansing and drinking, whose events belong behind the skill.
    event(BattleEvent::Spell).spell = std::move(spell);

    const data_battleskill_battleskill& row = table<data_battleskill_battleskill>().get(skill);
    if (row.dType3 == Cleanses)
        cleanse(m_field.sideOf(card));
    // With 5000 dealt and 3000 in dAttr3 he drinks 1500.
    if (row.dType3 == Steals)
        drink(card, dealt * row.dAttr3 / 10000);
}

void Fight::actStates(Card& card)
{
    for (size_t i = 0; i < card.states.size();) {
        Card::State& state = card.states[i];
        if (!actsInTurn(*state.buff)) {
            i++;
            continue;
        }
        // Counted down before it acts, so that tick() sees 0 in the last turn and shows the state
        // as ending. A state with 2 left acts twice.
        const bool stays = --state.left > 0;
        tick(card, state);
        // His death has cleared the states, so neither state nor i may be used any more.
        if (!card.isAlive())
            return;
        if (stays)
            i++;
        else
            card.states.erase(card.states.begin() + long(i));
    }
}

void Fight::cleanse(std::vector<Card>& side)
{
    // Goes by whom the buff is meant for, not by who put it: rows for the foes' side are taken
    // off, those for one's own side stay.
    for (Card* card : living(side))
        endStates(*card, [](const Card::State& state) { return state.buff->side == FoesSide; });
}

// What he took from those he struck comes to him behind the skill, from a state that lasts for this moment.
void Fight::drink(Card& card, int64_t amount)
{
    // There is none when use() put none, for instance because nobody was met, or when an answer
    // felled the card and its states were cleared.
    const auto state = std::ranges::find(
        card.states, int(STOLEN_LIFE), [](const Card::State& state) { return state.buff->id; });
    if (state == card.states.end())
        return;
    // Makes tick() show it as ending, with what was really stolen instead of the amount that put()
    // worked out.
    state->left = 0;
    state->amount = amount;
    tick(card, *state);
    card.states.erase(state);
}

// What doesn't act in turns lasts whole rounds, counted from the turn in which it began.
void Fight::passTime()
{
    for (std::vector<Card>* side : {&m_field.own, &m_field.foes})
        for (Card& card : *side)
            endStates(card, [](Card::State& state) { return !actsInTurn(*state.buff) && --state.left <= 0; });
}

void Fight::endStates(Card& card, auto isOver)
{
    // Backwards, so that erasing doesn't shift states still to come. isOver is asked once for each
    // state; passTime() relies on that, as its question also counts down.
    for (size_t i = card.states.size(); i-- > 0;)
        if (isOver(card.states[i])) {
            // A row of the table, so it outlives the state that is erased next.
            const data_buff_buff& buff = *card.states[i].buff;
            card.states.erase(card.states.begin() + long(i));
            event(BattleEvent::Buff).tick
                = {.place = card.place, .buff = buff.id, .kinds = {buff.effect}, .life = card.life};
        }
}

void Fight::tick(Card& card, Card::State& state)
{
    BuffTickEvent tick{.place = card.place,
        .buff = state.buff->id,
        .effect = state.left > 0 ? 1 : 0,
        .kinds = {state.buff->effect}};
    if (state.buff->effect == Mended) {
        // A wounded card is healed by 0, but the event is still recorded.
        tick.values = {card.has(Wounded) ? 0 : state.amount};
        card.heal(tick.values[0]);
    } else if (state.buff->effect == Poisoned || state.buff->effect == Burning) {
        // 0 for poison and 1 for burning, which picks the reduction at 47 or 48. With an amount of
        // 300 and a reduction of 120 he loses 180; the loss is never below 1.
        const int kind = state.buff->effect - Poisoned;
        const auto reduction = int64_t(card.amounts[size_t(POISON_REDUCTION + kind)]);
        // If this fells him, state is gone with all the others and must not be read below.
        tick.values = {-card.lose(std::max<int64_t>(1, state.amount - reduction))};
    }
    tick.life = card.life;
    event(BattleEvent::Buff).tick = std::move(tick);
}

// Sides and slots count from 1, so the first row and column stay unused.
Rages Fight::rages() const
{
    Rages rages{};
    for (const std::vector<Card>* side : {&m_field.own, &m_field.foes})
        for (const Card& card : *side)
            rages[size_t(card.place.side)][size_t(card.place.slot)] = card.rage;
    return rages;
}

// An answer meets the one who struck, costs no rage and brings none.
SpellRecord Fight::use(Card& card, int skill, double power, bool isAnswer, Card* struck)
{
    const data_battleskill_battleskill& row = table<data_battleskill_battleskill>().get(skill);
    // What everybody had before the skill, for the differences recorded further down.
    const Rages before = rages();
    const auto rageBefore
        = [&](const Card& one) { return before[size_t(one.place.side)][size_t(one.place.slot)]; };
    SpellRecord spell{.place = card.place, .skill = skill, .rage = card.rage};
    const std::vector<Card*> targets = struck ? std::vector{struck} : targetsOf(row, card, m_field, m_dice);
    // Comes before the blows, as those may change which conditions hold. The first target stands
    // for all who are struck.
    if (!isAnswer)
        showGains(card, targets.empty() ? nullptr : targets[0], spell);

    std::vector<Card*> met;
    for (Card* target : targets) {
        TargetResult result = row.type ? mend(card, *target, row, power) : strike(card, *target, row, power);
        result.rage = rageBefore(*target);
        if (!isAnswer)
            result.actorRage = rageBefore(card);
        // A miss has Dodge as its only kind. Those met may have fallen by now, so later steps that
        // need them alive ask again.
        if (result.kinds != std::vector{HitKind::Dodge})
            met.push_back(target);
        spell.targets.push_back(std::move(result));
    }

    if (!row.type && !isAnswer)
        for (Card* target : met)
            if (target->isAlive()) {
                // Being struck brings rage half of the time. A negative anger then takes some
                // away, while a positive one goes to the striker's own side below.
                if (m_dice.happens(0.5))
                    target->gainRage(m_rules.hitRage);
                target->gainRage(std::min(0, row.anger));
            }
    if (row.anger > 0)
        for (Card* friendly : living(m_field.sideOf(card)))
            friendly->gainRage(row.anger);
    // Only the sum is shown: 25 gained and 25 lost leave no entry. The fallen are left out.
    for (std::vector<Card>* side : {&m_field.own, &m_field.foes})
        for (const Card* one : living(*side))
            if (const int change = one->rage - rageBefore(*one))
                spell.rages.push_back({one->place, change});

    // After the blows, so the buffs of a skill don't change its own damage.
    putBuffs(card, row, met, spell.buffs);
    // Prepared for drink(), which fills in the amount once the skill is recorded.
    if (row.dType3 == Steals && !met.empty() && card.isAlive() && !card.has(Wounded))
        spell.buffs.push_back(put(card, table<data_buff_buff>().get(int(STOLEN_LIFE)), card));

    // Once for each who fell, since every call of mourn() strengthens the gains again.
    for (const Card* target : met)
        if (!target->isAlive())
            mourn(*target);
    // The list is emptied before the answers, whose own use() would otherwise show the same
    // entries. Mourners who have fallen since are dropped.
    for (TalentRecord& mourner : std::exchange(m_mourners, {}))
        if (m_field.at(mourner.place)->isAlive())
            spell.talents.push_back(std::move(mourner));

    // First those who blocked, then those whom it missed: in this order it is shown.
    for (const auto answer : {&Fight::counter, &Fight::answerMiss})
        for (size_t i = 0; i < targets.size() && card.isAlive(); i++)
            if (targets[i]->isAlive() && !targets[i]->has(Stunned))
                (this->*answer)(*targets[i], card, spell.targets[i].kinds, spell);
    return spell;
}

TargetResult Fight::strike(Card& card, Card& target, const data_battleskill_battleskill& skill, double power)
{
    // blows goes into the record only; the damage below is worked out and taken once.
    TargetResult result{.place = target.place, .blows = std::max(1, skill.dCount)};
    // However well the target dodges, a chance of leastShare remains.
    const double chance = m_rules.hit + m_field.share(card, HIT, &target) - m_field.share(target, DODGE);
    if (m_dice.happens(std::max(m_rules.leastShare, chance)))
        result.damage = target.lose(damage(card, target, skill, power, result.kinds));
    else
        result.kinds = {HitKind::Dodge};
    result.life = target.life;
    return result;
}

int64_t Fight::damage(const Card& card, const Card& target, const data_battleskill_battleskill& skill,
    double power, std::vector<HitKind>& kinds)
{
    // Handed on where the striker's gains are asked for. The target's are asked without it, so a
    // gain against hurt foes doesn't count for him here.
    const auto against = &target;
    const int style = skill.style;  // 0 physical, 1 magic.
    const auto own = [&](int attribute) { return card.amounts[size_t(attribute)]; };
    const auto his = [&](int attribute) { return target.amounts[size_t(attribute)]; };

    const double attack = own(Fighter::Attack)
        * std::max(m_rules.leastShare, 1 + m_field.change(card, ATTACK_SHARE, against));
    // Defence + style picks the defence that stands against this kind of skill.
    const double defence = his(Fighter::Defence + style)
        * std::max(m_rules.leastShare, 1 + m_field.change(target, BOTH_DEFENCES_SHARE));
    // Without defence the whole attack comes through; where the weighted defence equals it, 1000
    // and 1000, half does. leastDamage keeps a floor under strong defences, and the 1.0 avoids
    // dividing by zero. Then the dice choose the skill's share: 12000 makes 1.2 times.
    double damage = std::max(attack * attack / std::max(1.0, attack + m_rules.defence * defence),
                        m_rules.leastDamage * attack)
        * m_dice.between(skill.dAttr1[0], skill.dAttr1[1]) / 10000 * power;

    double critical
        = m_rules.critical + m_field.share(card, CRITICAL, against) - m_field.share(target, AGAINST_CRITICAL);
    if (skill.nature1 == CRITICAL)
        critical += skill.value1 / 10000.0;
    if (m_dice.happens(critical)) {
        kinds.push_back(HitKind::Critical);
        // Reductions can eat up the extra of a critical blow, but never make it weaker than a
        // plain one.
        damage *= std::max(1.0,
            m_rules.criticalTimes + m_field.share(card, CRITICAL_DAMAGE, against)
                - m_field.share(target, CRITICAL_REDUCTION));
    }
    // Thrown apart from the critical, so one blow can be both. counter() looks for the Block kind
    // set here.
    if (m_dice.happens(
            m_rules.block + m_field.share(target, BLOCK) - m_field.share(card, AGAINST_BLOCK, against))) {
        kinds.push_back(HitKind::Block);
        damage *= m_rules.blockTimes;
    }

    // These shares add up: 0.2 and 0.1 make 1.3, not 1.32.
    damage *= 1 + m_field.share(card, DAMAGE_SHARE + style, against)
        + m_field.change(card, BOTH_DAMAGE_SHARE, against);
    // Reductions add up too, while each guard multiplies what is left: two of 2000 let 0.8 * 0.8 =
    // 0.64 through.
    double taken
        = 1 - m_field.share(target, REDUCTION_SHARE + style) - m_field.change(target, BOTH_REDUCTION_SHARE);
    for (const Card::State& state : target.states)
        if (state.buff->effect == Guarded)
            taken *= 1 - state.buff->value / 10000.0;
    damage *= std::max(m_rules.leastShare, taken);

    // Points come last, untouched by criticals, blocks and shares. They can push the damage below
    // zero, which is why the result is held at 1 or more.
    damage += own(DAMAGE_POINTS + style) - his(REDUCTION_POINTS + style);
    damage += own(FINAL_DAMAGE) - his(FINAL_REDUCTION);
    return target.has(Invincible) ? 1 : std::max<int64_t>(1, std::llround(damage));
}

// It can't miss, be critical or be blocked, and as Heal is its only kind nobody answers it. The
// recorded heal may exceed what fullLife lets the target take.
TargetResult Fight::mend(Card& card, Card& target, const data_battleskill_battleskill& skill, double power)
{
    TargetResult result{.place = target.place, .blows = std::max(1, skill.dCount), .kinds = {HitKind::Heal}};
    const double attack = card.amounts[Fighter::Attack]
        * std::max(m_rules.leastShare, 1 + m_field.change(card, ATTACK_SHARE));
    result.heal
        = healing(card, target, attack * m_dice.between(skill.dAttr1[0], skill.dAttr1[1]) / 10000 * power);
    target.heal(result.heal);
    result.life = target.life;
    return result;
}

// Serves mend() as well as healing buffs. The two shares multiply, so 0.2 and 0.1 make 1.32;
// points are added afterwards, and the sum is never below 0.
int64_t Fight::healing(const Card& card, const Card& target, double amount) const
{
    if (target.has(Wounded))
        return 0;
    amount *= 1 + m_field.share(card, HEAL_SHARE);
    amount *= 1 + m_field.share(target, HEALED_SHARE);
    return std::llround(std::max(0.0, amount + card.amounts[HEAL_POINTS] + target.amounts[HEALED_POINTS]));
}

void Fight::putBuffs(Card& card, const data_battleskill_battleskill& skill, const std::vector<Card*>& met,
    std::vector<BuffRecord>& records)
{
    for (const int id : skill.buff) {
        const data_buff_buff& buff = table<data_buff_buff>().get(id);
        auto& side = buff.side == OwnSide ? m_field.sideOf(card) : m_field.against(card);
        // Those met are taken whichever side the row names.
        std::vector<Card*> whom = buff.target == ThoseMet ? met : living(side);
        if (buff.target == WeakestOne && !whom.empty())
            whom = {weakest(side)};
        for (Card* target : whom) {
            // Both chances must come true: 5000 and 8000 give 0.5 * 0.8 = 0.4.
            const double chance = skill.prob / 10000.0 * buff.prob / 10000.0;
            if (!target->isAlive() || !m_dice.happens(chance))
                continue;
            // A boss may resist only what was uncertain; with a chance of 1 the buff lands.
            if (target->fighter->isBoss && chance < 1 && m_dice.happens(m_rules.bossResistance))
                records.push_back({.place = target->place, .buff = id, .isImmune = 1});
            else
                records.push_back(put(*target, buff, card));
        }
    }
}

// The same buff counts once: the newer one takes the place of the older.
BuffRecord Fight::put(Card& target, const data_buff_buff& buff, const Card& by)
{
    // The amount is fixed now, from the giver's attack, and later changes to him don't touch it.
    // An attack of 2000 and a value of 1500 give 300.
    const double attack
        = by.amounts[Fighter::Attack] * std::max(m_rules.leastShare, 1 + m_field.change(by, ATTACK_SHARE));
    double amount = attack * std::abs(buff.value) / 10000;
    if (buff.effect == Mended)
        amount = double(healing(by, target, amount));
    else if (buff.effect == Poisoned || buff.effect == Burning)
        amount += by.amounts[size_t(POISON_POINTS + buff.effect - Poisoned)];

    const bool isReplaced
        = std::erase_if(target.states, [&](const Card::State& state) { return state.buff == &buff; });
    // Twelve calls of passTime() make a round, so 2 rounds are 24. What acts in its carrier's turn
    // counts only those turns.
    target.states.push_back({&buff, std::llround(amount), actsInTurn(buff) ? buff.round : 12 * buff.round});
    return {
        .place = target.place, .buff = buff.id, .rounds = buff.round, .replaced = isReplaced ? buff.id : 0};
}

// The answer goes through use() like any skill, so it can be blocked and countered in turn while
// the dice allow it and both can still act.
void Fight::counter(Card& card, Card& attacker, const std::vector<HitKind>& kinds, SpellRecord& spell)
{
    if (std::ranges::find(kinds, HitKind::Block) == kinds.end() || !m_dice.happens(m_rules.counter))
        return;
    // The card's normal skill decides the kind of counter, not the skill that struck it.
    const int style = table<data_battleskill_battleskill>().get(card.fighter->skill).style;
    spell.counters.push_back(use(card, style ? MAGIC_COUNTER : PHYSICAL_COUNTER, 1, true, &attacker));
}

void Fight::answerMiss(Card& card, Card& attacker, const std::vector<HitKind>& kinds, SpellRecord& spell)
{
    if (std::ranges::find(kinds, HitKind::Dodge) == kinds.end() || card.has(Muted))
        return;
    for (const int id : card.fighter->talents) {
        const data_talent_talent& talent = table<data_talent_talent>().get(id);
        // The attacker is looked at anew for each entry, as the answer before may have felled him.
        for (size_t i = 0; i < talent.nodeS.size(); i++)
            if (talent.nodeS[i] == AFTER_DODGE && attacker.isAlive())
                spell.talents.push_back({.talent = id,
                    .place = card.place,
                    .skills = {use(card, talent.attSkill[i], 1, true, &attacker)}});
    }
}

// A talent is shown in the turn in which it begins to count.
void Fight::showGains(Card& card, const Card* against, SpellRecord& spell)
{
    // Gains that came from a friend are skipped, so a talent is shown only at its owner.
    for (Card::Gain& gain : card.gains) {
        if (gain.owner != &card || gain.talent->show != BeforeSkill)
            continue;
        // Keeps whether it holds now and gives back whether it did last time. A gain that lapsed
        // in between is therefore shown again.
        const bool wasShown = std::exchange(gain.isShown, m_field.holds(gain, against));
        if (gain.isShown && !wasShown)
            spell.talents.push_back({.talent = gain.talent->id,
                .place = card.place,
                .changes = {{.place = card.place,
                    .attribute = gain.talent->attId[gain.entry],
                    .amount = gain.talent->attCoff[gain.entry],
                    .life = card.life}}});
    }
}

// To be called once for each fallen card. times multiplies the gain, so after two falls it counts
// double. Every living card that has the gain gets its own record, kept until the next skill.
void Fight::mourn(const Card& fallen)
{
    for (Card& card : m_field.sideOf(fallen))
        for (Card::Gain& gain : card.gains)
            if (gain.talent->node[gain.entry] == FRIEND_FALLS && gain.owner->isAlive() && card.isAlive()
                && !gain.owner->has(Muted)) {
                gain.times++;
                m_mourners.push_back({.talent = gain.talent->id,
                    .place = gain.owner->place,
                    .changes = {{.place = card.place,
                        .attribute = gain.talent->attId[gain.entry],
                        .amount = gain.talent->attCoff[gain.entry],
                        .life = card.life}}});
            }
}

}

}

BattleRecord fight(std::vector<Fighter>& own, const std::vector<Fighter>& foes, int rounds, Dice& dice)
{
    // The constructor plays the whole fight. leaveIn() then changes own, so a caller who needs the
    // team as it was passes a copy.
    Fights::Fight fight(own, foes, rounds, dice);
    fight.leaveIn(own);
    return fight.takeRecord();
}

BattleRecord usualFight(const std::vector<Fighter>& own, const std::vector<Fighter>& foes, Dice& dice)
{
    constexpr size_t s_fights = 5;
    // Defeats count negative, by the life left to the foes, so narrow results lie near 0. Of 900,
    // 400, -100, -300 and -800 the middle is -100, a narrow defeat.
    std::vector<std::pair<int64_t, BattleRecord>> fights;  // By what is left of whoever won.
    while (fights.size() < s_fights) {
        // A fresh copy each time, or the next fight would begin with the wounds of the last.
        std::vector<Fighter> team = own;
        BattleRecord record = fight(team, foes, FIGHT_ROUNDS, dice);
        int64_t left = 0;
        for (const auto& [slot, life] : record.isWon() ? record.ownLives : record.foeLives)
            left += life;
        fights.emplace_back(record.isWon() ? left : -left, std::move(record));
    }
    const auto middle = fights.begin() + s_fights / 2;
    std::ranges::nth_element(fights, middle, {}, [](const auto& one) { return one.first; });
    return std::move(middle->second);
}

void rest(std::vector<Fighter>& own)
{
    // The fallen are passed over and stay fallen.
    for (Fighter& fighter : own)
        if (fighter.life > 0) {
            fighter.life = fighter[Fighter::Life];
            fighter.rage = rules<FightRules>().startRage;
            fighter.buffs.clear();
        }
}

std::vector<Fighter> scriptedTeam(const data_battle_battle& stage, Fighter lead)
{
    std::vector<Fighter> team;
    // The last position belongs to the lead, so the cards take all before it. arr_pos needs at
    // least one entry.
    for (size_t i = 0; i + 1 < stage.arr_pos.size(); i++) {
        LineUp::Place place{.hero = {.card = stage.arr_card[i], .cls = 1}, .board = stage.arr_pos[i]};
        // Every card gets the same attributes, and one that is listed twice adds up.
        for (size_t k = 0; k < stage.arr_nature.size(); k++)
            place.others[stage.arr_nature[k]] += stage.arr_num[k];
        team.push_back(fighter({}, place));
    }
    lead.place = stage.arr_pos[stage.arr_pos.size() - 1];
    team.push_back(std::move(lead));
    return team;
}
