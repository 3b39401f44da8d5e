// Who stands on the field, and what holds for them at this moment.
#pragma once

#include "network/messages/BattleRecord.h"
#include "rules/Fighter.h"

#include <array>

struct data_battleskill_battleskill;
struct data_buff_buff;
struct data_talent_talent;
class Dice;

namespace Fights {

// Kinds of buffs, as data_buff_buff has them in effect.
enum Effect {
    Changed = 1,  // An attribute is higher or lower.
    Guarded,  // He takes less damage.
    Mended,
    Poisoned,
    Burning,
    Stunned,  // He does nothing.
    Sealed,  // He can't use his rage skill.
    Frozen,  // He can't use his normal skill.
    Muted,  // His talents do nothing.
    Invincible,  // A blow takes one point.
    Wounded,  // He can't be healed.
    Numb,  // He gets no rage.
};

struct Card {
    struct State {
        const data_buff_buff* buff;
        int64_t amount;  // What it gives or takes each round.
        int left;  // Turns of the card for what acts then, turns of anybody for the rest.
    };
    // What a talent gives him while its condition holds.
    struct Gain {
        const data_talent_talent* talent;
        const Card* owner;
        size_t entry;  // Of the talent's lists.
        int times = 1;  // Grows with each friend who falls, where that is the condition.
        bool isShown = false;
    };

    Card(int side, const Fighter&);

    bool isAlive() const { return life > 0; }
    bool isInFront() const { return place.slot <= 3; }
    int column() const { return (place.slot - 1) % 3; }
    double lifeShare() const { return double(life) / double(std::max<int64_t>(1, fullLife)); }
    bool has(Effect) const;

    void gainRage(int);
    int64_t lose(int64_t damage);
    void heal(int64_t amount);

    BattlePlace place;
    const Fighter* fighter;
    std::array<double, 100> amounts{};  // The fighter's attributes.
    int64_t life, fullLife;
    int rage;
    std::vector<State> states;
    std::vector<Gain> gains;
};

class Field {
public:
    Field(const std::vector<Fighter>& own, const std::vector<Fighter>& foes);
    Field(const Field&) = delete;  // Cards know each other.
    Field& operator=(const Field&) = delete;

    std::vector<Card> own, foes;
    int round = 1;

    std::vector<Card>& sideOf(const Card& card) { return card.place.side == 1 ? own : foes; }
    std::vector<Card>& against(const Card& card) { return card.place.side == 1 ? foes : own; }
    const std::vector<Card>& sideOf(const Card& card) const { return card.place.side == 1 ? own : foes; }
    Card* at(BattlePlace);

    bool holds(const Card::Gain&, const Card* against) const;

    // By how much of itself an attribute is changed, 0.2 for a fifth. Some gains depend on who is struck.
    double change(const Card&, int attribute, const Card* against = nullptr) const;

    // An attribute in per cent, such as hits or criticals, with all that changes it.
    double share(const Card&, int attribute, const Card* against = nullptr) const;
};

std::vector<Card*> living(std::vector<Card>&);
Card* weakest(std::vector<Card>&);  // By the share of life that is left. Nobody when all have fallen.

// Whom a skill meets, at least one as long as somebody lives.
std::vector<Card*> targetsOf(const data_battleskill_battleskill&, const Card&, Field&, Dice&);

}
