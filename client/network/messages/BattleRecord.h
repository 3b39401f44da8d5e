// One wave of a fight, as the server decided it and the client plays it.
//
//     for (const BattleEvent& event : record.events)
//         if (event.kind == BattleEvent::Spell)
//             play(event.spell);
//
// The first event is the line-ups as the wave begins, the last one its end.
#pragma once

#include "network/Place.h"

#include <algorithm>

// Where a card stands: side 1 is the player's own, slots 1 to 3 are in front.
struct BattlePlace {
    int side = 0;
    int slot = 0;

    bool isOnField() const { return (side == 1 || side == 2) && slot >= 1 && slot <= 6; }
    auto operator<=>(const BattlePlace&) const = default;

    void fields(auto& field)
    {
        field("s", side);
        field("p", slot);
    }
};

struct BattleCardEntry {
    int id = 0;  // As getCardData knows it.
    int slot = 0;
    int64_t life = 0;
    int64_t fullLife = 0;  // 0 means life.
    int rage = 0;
    int cls = 0;
    int star = 1;
    double scale = 1;
    std::string name;  // Empty means the card's own.

    int64_t mostLife() const { return std::max<int64_t>({fullLife, life, 1}); }

    void fields(auto& field)
    {
        field("id", id);
        field("pos", slot);
        field("life", life);
        field("initLife", fullLife, 0);
        field("anger", rage, 0);
        field("cls", cls, 0);
        field("star", star, 1);
        field("scale", scale, 1);
        field("name", name, "");
    }
};

enum class HitKind { Dodge = 1, Critical, Block, Heal, Damage };
enum class Immunity { None, Physical, Magic };

// What a skill does to one card.
struct TargetResult {
    BattlePlace place;
    int64_t life = 0;  // Behind the skill; 0 kills when the skill ends.
    int64_t damage = 0;
    int64_t heal = 0;
    Message::Place<0, 100> blows = 1;  // So many hit frames share damage or heal.
    std::vector<HitKind> kinds;  // Empty for plain damage.
    int rage = 0;  // Before the change in SpellRecord::rages.
    std::optional<int> actorRage;  // What the acting card has behind this hit.
    Immunity immunity = Immunity::None;
    BattlePlace standsFor;  // It steps in front of this card, who was meant. Side 0: nobody.

    void fields(auto& field)
    {
        place.fields(field);
        field("l", life);
        field("d", damage);
        field("h", heal);
        field("cnt", blows, 1);
        field("st", kinds);
        field("a", rage, 0);
        field("sa", actorRage);
        field("im", immunity, Immunity::None);
        field("ms", standsFor.side, 0);
        field("mp", standsFor.slot, 0);
    }
};

struct AngerChange {
    BattlePlace place;
    int change = 0;

    void fields(auto& field)
    {
        place.fields(field);
        field("a", change);
    }
};

// A buff is put on a card, or fails.
struct BuffRecord {
    BattlePlace place;
    int buff = 0;  // A row of data_buff_buff.
    int rounds = 0;
    int replaced = 0;  // The buff that goes for it, 0 for none.
    int isImmune = 0;  // 1: nothing is put on, the card is immune.

    void fields(auto& field)
    {
        place.fields(field);
        field("b", buff);
        field("c", rounds, 0);
        field("replaceId", replaced, 0);
        field("isMian", isImmune, 0);
    }
};

// A talent changes an attribute of a card. 21 is its life, 79 its rage; all others are only shown.
struct PropChange {
    BattlePlace place;
    int attribute = 0;  // A row of data_item_nature.
    int64_t amount = 0;
    int64_t life = 0;  // Behind the change.

    void fields(auto& field)
    {
        place.fields(field);
        field("idx", attribute);
        field("val", amount);
        field("l", life, 0);
    }
};

struct SpellRecord;

struct TalentRecord {
    int talent = 0;  // A row of data_talent_talent, whose show says when it plays.
    BattlePlace place;
    std::vector<PropChange> changes;
    std::vector<SpellRecord> skills;
    std::vector<BuffRecord> buffs;

    void fields(auto& field)
    {
        field("sid", talent);
        place.fields(field);
        field("prop", changes);
        field("skill", skills);
        field("buff", buffs, std::vector<BuffRecord>());
    }
};

// A card uses a skill: in its turn, as a counter-attack, or because a talent makes it.
struct SpellRecord {
    BattlePlace place;
    int skill = 0;  // A row of data_battleskill_battleskill.
    int rage = 0;
    std::vector<TargetResult> targets;
    std::vector<AngerChange> rages;
    std::vector<SpellRecord> counters;
    std::vector<TalentRecord> talents;
    std::vector<BuffRecord> buffs;

    void fields(auto& field)
    {
        place.fields(field);
        field("skill", skill);
        field("a", rage, 0);
        field("tr", targets);
        field("ta", rages, std::vector<AngerChange>());
        field("fb", counters, std::vector<SpellRecord>());
        field("tal", talents, std::vector<TalentRecord>());
        field("buff", buffs, std::vector<BuffRecord>());
    }
};

// A buff acts on its card, or leaves it.
struct BuffTickEvent {
    BattlePlace place;
    int buff = 0;
    int effect = 0;  // 1: it acts and stays.
    std::vector<int> kinds;
    std::vector<int64_t> values;  // The first is shown: healing, or damage below 0.
    int64_t life = 0;  // Behind the tick; 0 kills.

    bool stays() const { return effect == 1; }

    void fields(auto& field)
    {
        place.fields(field);
        field("b", buff);
        field("eff", effect, 0);
        field("k", kinds, std::vector<int>());
        field("v", values, std::vector<int64_t>());
        field("l", life);
    }
};

struct BattleInitEvent {
    std::vector<BattleCardEntry> own;  // Read in the first wave alone: later the cards stay as they are.
    std::vector<BattleCardEntry> foes;

    void fields(auto& field)
    {
        field("f1", own, std::vector<BattleCardEntry>());
        field("f2", foes, std::vector<BattleCardEntry>());
    }
};

struct BattleEvent {
    enum Kind : int { Init = 1, Spell = 3, Buff = 4, End = 9 };

    Kind kind = Init;
    int round = 0;

    // The one that the kind names is filled.
    BattleInitEvent init = {};
    SpellRecord spell = {};
    BuffTickEvent tick = {};
    int win = 0;  // 1 when the own side has won the wave.

    void fields(auto& field)
    {
        field("t", kind, Init);
        field("n", round, 0);
        if (kind == Init)
            init.fields(field);
        else if (kind == Spell)
            spell.fields(field);
        else if (kind == Buff)
            tick.fields(field);
        else if (kind == End)
            field("win", win, 0);
    }
};

struct BattleRecord {
    Message::Readable<BattleEvent> events;
    std::map<int, int64_t> ownLives, foeLives;  // By slot, at the end of the wave.

    bool isWon() const
    {
        return !events.empty() && events.back().kind == BattleEvent::End && events.back().win == 1;
    }
    int64_t finalLife(BattlePlace place) const
    {
        const auto& lives = place.side == 1 ? ownLives : foeLives;
        const auto found = lives.find(place.slot);
        return found == lives.end() ? 0 : found->second;
    }

    void fields(auto& field)
    {
        field("d", events);
        field("f1", ownLives);
        field("f2", foeLives);
    }
};
