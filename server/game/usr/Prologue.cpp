/*
 * Writes the record of a battle whose course is fixed: no blow is worked out, as prologue names
 * every skill, target and damage itself. Writer only keeps life and rage for each card, so that
 * the numbers in one event follow from those before. All cards have to be placed with stands
 * before the first blow, since the later calls look them up with at. The order of calls is the
 * order of events, and end comes last because it moves the record out.
 */
#include "server/game/usr/Prologue.h"

#include "data/data_battleskill_battleskill.h"

namespace {

// Side first, then slot: side 1 is the player's own, and the other side goes to the foes.
constexpr BattlePlace s_zhongli{1, 1}, s_wenren{1, 2}, s_yuchi{1, 3}, s_buwen{1, 4}, s_nie{1, 5},
    s_qidiao{1, 6}, s_yan{2, 2};

class Writer {
public:
    void stands(BattlePlace place, int card, int64_t life, double scale = 1)
    {
        // The first event is made together with the record and holds the line-up, so every card
        // placed is added to that one.
        BattleInitEvent& init = m_record.events.front().init;
        (place.side == 1 ? init.own : init.foes)
            .push_back({.id = card,
                .slot = place.slot,
                .life = life,
                .fullLife = life,
                .rage = s_fullRage,
                .star = 5,
                .scale = scale,
                .name = {}});
        m_cards[place] = {life, life, s_fullRage};
    }

    // What each of them loses; less than nothing heals.
    void uses(BattlePlace who, int skill, const std::vector<BattlePlace>& targets, int64_t damage,
        std::vector<HitKind> kinds = {})
    {
        SpellRecord& spell = play(who, skill);
        for (const BattlePlace target : targets) {
            Card& card = m_cards.at(target);
            const int64_t before = card.life;
            // Healing stops at full life: s_wenren falls from 22500 to 14800 and the 7700 healed
            // bring him back to exactly 22500. Nothing stops at 0, so the damage in prologue has
            // to leave each card alive. Every target takes the full damage; it isn't shared out.
            card.life = std::min(card.life - damage, card.fullLife);
            spell.targets.push_back({.place = target,
                .life = card.life,
                .damage = std::max<int64_t>(0, damage),
                .heal = std::max<int64_t>(0, card.life - before),
                .blows = blowsOf(skill),
                .kinds = damage < 0 ? std::vector{HitKind::Heal} : kinds,
                .rage = card.rage,
                .actorRage = m_cards.at(who).rage});
        }
        // Comes after the targets, so that actorRage in them is still the rage before this skill.
        spend(who, skill, spell);
    }

    void strikesTheLamp(BattlePlace who, int skill)  // Which no blade can hurt.
    {
        // Adds a target with its life unchanged and no damage, marked as immune, so the blow is
        // shown without any effect on the cards.
        SpellRecord& spell = play(who, skill);
        const Card& card = m_cards.at(s_yan);
        spell.targets.push_back({.place = s_yan,
            .life = card.life,
            .blows = blowsOf(skill),
            .rage = card.rage,
            .actorRage = m_cards.at(who).rage,
            .immunity = Immunity::Physical});
        spend(who, skill, spell);
    }

    BattleRecord end()
    {
        // The win is simply set and doesn't follow from the lives: s_yan still has 20100 of 102700
        // at the end.
        m_record.events.push_back({.kind = BattleEvent::End, .round = m_round, .win = 1});
        for (const auto& [place, card] : m_cards)
            (place.side == 1 ? m_record.ownLives : m_record.foeLives)[place.slot] = card.life;
        return std::move(m_record);
    }

    void nextRound() { m_round++; }

private:
    static constexpr int s_fullRage = 4, s_attackRage = 2;
    struct Card {
        int64_t life, fullLife;
        int rage;
    };

    // At least one blow, also for a skill whose row counts none.
    static int blowsOf(int skill) { return std::max(1, table<data_battleskill_battleskill>()[skill].dCount); }

    SpellRecord& play(BattlePlace who, int skill)
    {
        // The reference returned is to the event just added, so a caller has to be done with it
        // before play is called again.
        BattleEvent& event = m_record.events.emplace_back();
        event.kind = BattleEvent::Spell;
        event.round = m_round;
        event.spell.place = who;
        event.spell.skill = skill;
        event.spell.rage = m_cards.at(who).rage;
        return event.spell;
    }
    // A skill with a sum in its row uses up all rage, any other adds 2, and there is no upper
    // limit: from 4 a card goes to 0 with the one and to 6 with the other. The change is written
    // to the record as well as to the card, so both stay in step.
    void spend(BattlePlace who, int skill, SpellRecord& spell)
    {
        const bool isRage = table<data_battleskill_battleskill>()[skill].sum;
        int& rage = m_cards.at(who).rage;
        const int change = isRage ? -rage : s_attackRage;
        spell.rages.push_back({who, change});
        rage += change;
    }

    BattleRecord m_record{.events = {BattleEvent()}, .ownLives = {}, .foeLives = {}};
    std::map<BattlePlace, Card> m_cards;
    int m_round = 1;
};

}

BattleRecord prologue()
{
    const std::vector keepers{s_zhongli, s_wenren, s_yuchi, s_buwen, s_nie, s_qidiao};
    Writer fight;
    fight.stands(s_zhongli, 101, 29200);
    fight.stands(s_wenren, 102, 22500);
    fight.stands(s_yuchi, 103, 20200);
    fight.stands(s_buwen, 104, 29200);
    fight.stands(s_nie, 3, 27300);
    fight.stands(s_qidiao, 105, 20200);
    fight.stands(s_yan, 41715, 102700, 1.2);

    fight.uses(s_zhongli, 1045, {s_yan}, 4100);
    fight.uses(s_yuchi, 1036, {s_yan}, 9300, {HitKind::Critical});
    fight.uses(s_yan, 3033, {s_wenren}, 7700);
    // Negative damage heals, and uses then marks the target with Heal whatever kinds are passed.
    fight.uses(s_wenren, 2012, {s_wenren}, -7700);
    fight.uses(s_buwen, 1037, {s_yan}, 2600, {HitKind::Block});
    fight.strikesTheLamp(s_qidiao, 2109);  // 别砍灯，砍拿灯的手。
    fight.nextRound();
    fight.uses(s_yan, 4032, keepers, 9900);  // The same from everybody: 他数过，一家一家数过。
    fight.uses(s_nie, 2034, {s_yan}, 66600, {HitKind::Critical});  // The fifth, who said nothing.
    return fight.end();
}
