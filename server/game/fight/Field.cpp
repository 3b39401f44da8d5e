/*
 * Sets up both sides of a fight and answers what counts on the field at a given moment. Fighters
 * become cards sorted by slot, then their talents are handed out as gains, which holds() weighs
 * anew at each question. The fight asks change() and share() for attributes and targetsOf() for
 * whom a skill meets. Cards point into the fighters' vectors and gains point at cards, so neither
 * may be moved or resized while the field is in use.
 */
#include "server/game/fight/Field.h"

#include "data/data_battleskill_battleskill.h"
#include "data/data_buff_buff.h"
#include "data/data_talent_talent.h"
#include "engine/Log.h"
#include "server/Dice.h"
#include "server/game/fight/FightRules.h"

#include <algorithm>

namespace Fights {

namespace {

// What data_talent_talent has in node, attCond and attTarget.
enum Moment { Always = 1, OwnTurn = 2, FriendFalls = 5 };
enum Condition { Hurt = 2, Fresh = 3, AgainstHurt = 4, Beginning = 5, FewLeft = 6 };
enum Whom { Himself = 2, HisRow = 3, HisSide = 4 };

// The first fighter to name a place keeps it; later ones for the same place, and those off the
// field, are logged and left out.
std::vector<Card> cardsOf(int side, const std::vector<Fighter>& fighters)
{
    std::vector<Card> cards;
    cards.reserve(fighters.size());
    for (const Fighter& fighter : fighters) {
        const BattlePlace place{side, fighter.place};
        if (place.isOnField() && std::ranges::none_of(cards, [&](auto& card) { return card.place == place; }))
            cards.emplace_back(side, fighter);
        else
            logLine("nobody can fight in place " + std::to_string(fighter.place));
    }
    // Sorted before gains are handed out, because they keep the addresses of cards. The order also
    // settles ties where a smallest is sought: the lowest slot wins.
    std::ranges::sort(cards, {}, [](const Card& card) { return card.place.slot; });
    return cards;
}

// Each card that an entry reaches gets a gain of its own, all naming the same owner. Gains for
// fallen friends start at 0 times and add nothing until somebody falls.
void handOutGains(std::vector<Card>& cards)
{
    for (Card& owner : cards)
        for (const int id : owner.fighter->talents) {
            const data_talent_talent& talent = table<data_talent_talent>().get(id);
            for (size_t entry = 0; entry < talent.node.size(); entry++) {
                if (talent.node[entry] == Always)
                    continue;  // In the attributes already.
                for (Card& card : cards)
                    if (&card == &owner || talent.attTarget[entry] == HisSide
                        || (talent.attTarget[entry] == HisRow && card.isInFront() == owner.isInFront()))
                        card.gains.push_back(
                            {&talent, &owner, entry, talent.node[entry] == FriendFalls ? 0 : 1});
            }
        }
}

}

// fullLife is never below the life brought in, so lifeShare() stays at 1 or less.
Card::Card(int side, const Fighter& fighter)
    : place{side, fighter.place}
    , fighter(&fighter)
    , life(fighter.life)
    , fullLife(std::max(fighter[Fighter::Life], fighter.life))
    , rage(fighter.rage)
{
    for (const auto& [attribute, amount] : fighter.attributes)
        if (attribute >= 0 && attribute < int(amounts.size()))
            amounts[size_t(attribute)] = double(amount);
    // Buffs left from an earlier fight go on with the turns they had.
    for (const Fighter::Buff& buff : fighter.buffs)
        states.push_back({&table<data_buff_buff>().get(buff.id), buff.amount, buff.left});
}

bool Card::has(Effect effect) const
{
    return std::ranges::any_of(states, [effect](const State& state) { return state.buff->effect == effect; });
}

// Numb stops gains, not losses. A card already above mostRage keeps its rage but gets no more.
void Card::gainRage(int change)
{
    if (change < 0 || !has(Numb))
        rage = std::clamp(rage + change, 0, std::max(rage, rules<FightRules>().mostRage));
}

// Gives back the whole damage, even beyond the life that was left. A fatal blow clears the states,
// so references to them are dead afterwards.
int64_t Card::lose(int64_t damage)
{
    life = std::max<int64_t>(0, life - damage);
    if (life == 0)
        states.clear();
    return damage;
}

void Card::heal(int64_t amount)
{
    life = std::min(fullLife, life + amount);
}

Field::Field(const std::vector<Fighter>& own, const std::vector<Fighter>& foes)
    : own(cardsOf(1, own))
    , foes(cardsOf(2, foes))
{
    handOutGains(this->own);
    handOutGains(this->foes);
}

Card* Field::at(BattlePlace place)
{
    auto& cards = place.side == 1 ? own : foes;
    const auto found = std::ranges::find(cards, place, &Card::place);
    return found == cards.end() ? nullptr : &*found;
}

// The owner's condition counts, not that of the card which has the gain: when the owner falls or
// is muted, everybody loses it.
bool Field::holds(const Card::Gain& gain, const Card* against) const
{
    const Card& owner = *gain.owner;
    if (!owner.isAlive() || gain.times == 0 || owner.has(Muted))
        return false;
    switch (gain.talent->attCond[gain.entry]) {
    case Hurt:
        return owner.lifeShare() < 0.5;
    case Fresh:
        return owner.lifeShare() > 0.8;
    case AgainstHurt:
        return against && against->lifeShare() < 0.5;
    case Beginning:
        return round <= 2;
    case FewLeft:
        return std::ranges::count_if(sideOf(owner), &Card::isAlive) <= 3;
    default:
        return true;
    }
}

// Buffs and gains add up in ten-thousandths: a buff of 1500 and a gain of 500 counted twice give
// 0.25.
double Field::change(const Card& card, int attribute, const Card* against) const
{
    double sum = 0;
    for (const Card::State& state : card.states)
        if (state.buff->effect == Changed)
            for (size_t i = 0; i < state.buff->arr_props.size(); i++)
                if (state.buff->arr_props[i] == attribute)
                    sum += state.buff->arr_affect[i] ? state.buff->value : -state.buff->value;
    for (const Card::Gain& gain : card.gains)
        if (gain.talent->attId[gain.entry] == attribute && holds(gain, against))
            sum += gain.times * gain.talent->attCoff[gain.entry];
    return sum / 10000;
}

double Field::share(const Card& card, int attribute, const Card* against) const
{
    return card.amounts[size_t(attribute)] / 10000 + change(card, attribute, against);
}

std::vector<Card*> living(std::vector<Card>& cards)
{
    std::vector<Card*> living;
    living.reserve(cards.size());
    for (Card& card : cards)
        if (card.isAlive())
            living.push_back(&card);
    return living;
}

Card* weakest(std::vector<Card>& cards)
{
    const std::vector<Card*> some = living(cards);
    return some.empty() ? nullptr : *std::ranges::min_element(some, {}, &Card::lifeShare);
}

std::vector<Card*> targetsOf(
    const data_battleskill_battleskill& skill, const Card& card, Field& field, Dice& dice)
{
    enum Whom { InFront = 1, Weakest, Behind, Column, Row, AnyThree, Everybody };

    std::vector<Card*> some = living(skill.type ? field.sideOf(card) : field.against(card));
    if (some.empty() || skill.dType1 == Everybody)
        return some;
    // Help goes by the share of life, an attack on the weakest by points: 300 of 1000 is helped
    // before 200 of 400, but 200 is struck before 300.
    if (skill.type)
        return {*std::ranges::min_element(some, {}, &Card::lifeShare)};
    if (skill.dType1 == Weakest)
        return {*std::ranges::min_element(some, {}, &Card::life)};
    if (skill.dType1 == AnyThree) {
        while (some.size() > 3)
            some.erase(some.begin() + dice.below(int(some.size())));
        return some;
    }

    // The nearest of a row; of the other row when nobody stands in it.
    const auto nearest = [&](bool isInFront) {
        return *std::ranges::min_element(some, {}, [&](const Card* other) {
            return std::pair(other->isInFront() != isInFront, std::abs(other->column() - card.column()));
        });
    };
    // The row weighs more than the distance, as false sorts before true. From slot 2, foes in
    // slots 1 and 3 are equally near, and slot 1 is taken.
    Card* first = nearest(skill.dType1 != Behind);
    if (skill.dType1 == Column)
        std::erase_if(some, [&](Card* other) { return other->column() != first->column(); });
    else if (skill.dType1 == Row)
        std::erase_if(some, [&](Card* other) { return other->isInFront() != first->isInFront(); });
    else
        return {first};
    return some;
}

}
