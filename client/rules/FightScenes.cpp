/*
 * Flattens a spell, with the talents, buffs and counters nested in it, into one list by walking it
 * depth first. The damage of a whole fight is summed over that same list, so a talent's skill that
 * isn't shown doesn't count either.
 */
#include "rules/FightScenes.h"

#include "data/data_talent_talent.h"
#include "engine/Log.h"

namespace BattleScript {

namespace {

constexpr int s_foes = 2;  // Of the two sides.
enum TalentMoment { Never = 0, BeforeSkill = 1, AfterCounters = 2, OnHit = 3 };

// Talents hold skills and skills hold talents, so these two overloads call each other.
void add(std::vector<Scene>&, const SpellRecord&);

void add(std::vector<Scene>& all, const std::vector<BuffRecord>& buffs)
{
    for (const BuffRecord& buff : buffs)
        all.emplace_back(&buff);
}

void add(std::vector<Scene>& all, const std::vector<TalentRecord>& talents, TalentMoment moment)
{
    for (const TalentRecord& talent : talents) {
        const auto* row = table<data_talent_talent>().find(talent.talent);
        if (!row)
            logOnce("a fight shows an unknown talent: " + std::to_string(talent.talent));
        // A talent that is unknown or belongs to another moment is left out together with its
        // changes, skills and buffs.
        if (!row || row->show != moment)
            continue;
        all.emplace_back(&talent);
        for (const PropChange& change : talent.changes)
            all.emplace_back(&change);
        for (const SpellRecord& skill : talent.skills)
            add(all, skill);
        add(all, talent.buffs);
    }
}

void add(std::vector<Scene>& all, const SpellRecord& spell)
{
    add(all, spell.talents, BeforeSkill);
    all.emplace_back(&spell);
    add(all, spell.buffs);
    add(all, spell.talents, OnHit);
    // A counter is unfolded whole, with its own talents and counters, before the talents that wait
    // for the end.
    for (const SpellRecord& counter : spell.counters)
        add(all, counter);
    add(all, spell.talents, AfterCounters);
}

}

std::vector<Scene> scenes(const SpellRecord& spell)
{
    std::vector<Scene> all;
    add(all, spell);
    return all;
}

int64_t damageToFoes(const SpellRecord& spell)
{
    int64_t sum = 0;
    for (const TargetResult& target : spell.targets)
        if (target.place.side == s_foes)
            sum += target.damage;
    return sum;
}

int64_t damageToFoes(const BattleRecord& record)
{
    // Nested spells are scenes of their own, and each adds just its own targets, so nothing counts
    // twice.
    int64_t sum = 0;
    for (const BattleEvent& event : record.events)
        if (event.kind == BattleEvent::Spell)
            for (const Scene& scene : scenes(event.spell))
                if (const auto* spell = std::get_if<const SpellRecord*>(&scene))
                    sum += damageToFoes(**spell);
    return sum;
}

}
