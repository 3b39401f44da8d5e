// Fights for samples, tests and measurements.
//
//     SampleFights::record(SampleFights::team({1, 501, 801, 110}), SampleFights::team({0, 205, 0, 401}), 7)
#pragma once

#include "data/data_card_card.h"
#include "rules/Strength.h"
#include "server/game/fight/Fight.h"

namespace SampleFights {

// Heroes in places 1, 2, 3 ...; 0 leaves a place empty.
inline std::vector<Fighter> team(const std::vector<int>& cards, int level = 40, int cls = 5)
{
    std::vector<Fighter> team;
    for (size_t i = 0; i < cards.size(); i++)
        if (cards[i])
            team.push_back(
                fighter({.card = cards[i], .level = level, .cls = cls, .talents = {5, 5, 5}}, int(i) + 1));
    return team;
}

// One to six heroes, anybody anywhere.
inline std::vector<Fighter> anyTeam(Dice& dice)
{
    static const std::vector<int> s_heroes = [] {
        std::vector<int> heroes;
        for (const data_card_card& card : table<data_card_card>())
            if (card.skill.size() && card.angerSkill.size() && card.base.size() >= 4)
                heroes.push_back(card.id);
        return heroes;
    }();
    std::vector<int> cards(6);
    for (int& card : cards)
        card = dice.happens(0.8) ? s_heroes[size_t(dice.below(int(s_heroes.size())))] : 0;
    if (std::ranges::count(cards, 0) == 6)
        cards[0] = s_heroes[0];
    return team(cards, 1 + dice.below(80), dice.below(10));
}

inline BattleRecord record(std::vector<Fighter> own, const std::vector<Fighter>& foes, uint32_t seed)
{
    Dice dice(seed);
    return fight(own, foes, FIGHT_ROUNDS, dice);
}

// What fights seldom bring, all in one wave: a card that steps in for another, both immunities, a buff that
// finds no hold, one that replaces another, a counter to a counter.
inline BattleRecord rarities()
{
    const BattlePlace lead{1, 2}, friendly{1, 5}, foe{2, 2}, guard{2, 3};
    const auto spell = [](int round, SpellRecord spell) {
        return BattleEvent{.kind = BattleEvent::Spell, .round = round, .spell = std::move(spell)};
    };
    BattleRecord record;
    record.events.push_back({.init = {
                                 .own = {{.id = 1, .slot = 2, .life = 1000, .fullLife = 1000, .rage = 2},
                                     {.id = 501, .slot = 5, .life = 800, .fullLife = 800, .rage = 2}},
                                 .foes = {{.id = 205, .slot = 2, .life = 900, .fullLife = 900, .rage = 2},
                                     {.id = 401, .slot = 3, .life = 700, .fullLife = 700, .rage = 2}},
                             }});

    // The blow was meant for the foe; the guard steps in front of him, and the poison finds no hold.
    record.events.push_back(spell(1,
        {.place = lead,
            .skill = 1015,
            .rage = 2,
            .targets
            = {{.place = guard, .life = 600, .damage = 100, .rage = 2, .actorRage = 4, .standsFor = foe}},
            .rages = {{guard, 1}},
            .buffs = {{.place = guard, .buff = 9, .isImmune = 1}}}));

    // Immune against physical blows, then against magic ones.
    record.events.push_back(spell(1,
        {.place = foe,
            .skill = 10,
            .targets = {{.place = lead, .life = 1000, .actorRage = 4, .immunity = Immunity::Physical}}}));
    record.events.push_back(spell(1,
        {.place = friendly,
            .skill = 1002,
            .targets
            = {{.place = foe, .life = 900, .rage = 4, .actorRage = 4, .immunity = Immunity::Magic}}}));

    // He poisons, and poisons again; then the poison burns away in favour of a fire.
    record.events.push_back(spell(2,
        {.place = lead,
            .skill = 1015,
            .targets = {{.place = foe, .life = 800, .damage = 100, .rage = 4, .actorRage = 6}},
            .buffs = {{.place = foe, .buff = 9, .rounds = 2}}}));
    record.events.push_back(spell(2,
        {.place = friendly,
            .skill = 1015,
            .targets = {{.place = foe, .life = 700, .damage = 100, .rage = 4, .actorRage = 6}},
            .buffs = {{.place = foe, .buff = 10, .rounds = 2, .replaced = 9}}}));
    record.events.push_back({.kind = BattleEvent::Buff,
        .round = 2,
        .tick = {.place = foe, .buff = 10, .effect = 1, .kinds = {5}, .values = {-50}, .life = 650}});

    // The foe blocks and strikes back, the lead blocks that and answers in turn.
    const SpellRecord last{.place = lead,
        .skill = 99,
        .targets = {{.place = foe, .life = 0, .damage = 600, .kinds = {HitKind::Critical}}}};
    const SpellRecord back{.place = foe,
        .skill = 99,
        .targets = {{.place = lead, .life = 940, .damage = 60, .kinds = {HitKind::Block}}},
        .counters = {last}};
    record.events.push_back(spell(3,
        {.place = lead,
            .skill = 10,
            .targets = {{.place = foe,
                .life = 600,
                .damage = 50,
                .kinds = {HitKind::Block},
                .rage = 4,
                .actorRage = 8}},
            .counters = {back}}));

    record.events.push_back(spell(3,
        {.place = friendly,
            .skill = 10,
            .targets = {{.place = guard,
                .life = 0,
                .damage = 900,
                .kinds = {HitKind::Critical, HitKind::Block},
                .rage = 3,
                .actorRage = 8}}}));
    record.events.push_back({.kind = BattleEvent::End, .round = 3, .win = 1});
    record.ownLives = {{2, 940}, {5, 800}};
    record.foeLives = {{2, 0}, {3, 0}};
    return record;
}

}
