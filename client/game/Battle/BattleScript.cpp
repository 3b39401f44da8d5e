/*
 * Turns the nested rows of a skill's tables into one flat list of steps in time. steps() gives a
 * Clock the skill's first entries; the Clock follows each row to those it sets off, adding up the
 * delays, and then sorts what it has gathered and closes it with a single end. Broken entries are
 * logged and passed over, so that the rest of the skill can still be shown. damageOf() stands
 * apart and only sums a spell's targets.
 */
#include "game/Battle/BattleScript.h"

#include "data/data_battleskill_battleskill.h"
#include "data/data_card_move_card_move.h"
#include "data/data_card_rotation_card_rotation.h"
#include "data/data_effect_effect.h"
#include "data/data_special_special.h"
#include "engine/Log.h"
#include "game/Battle/BattlePoints.h"

namespace BattleScript {

namespace {

// Serves one skill: start() fills the list, and ended() moves it out, so nothing may be asked of
// the Clock afterwards.
class Clock {
public:
    explicit Clock(int side)
        : m_side(side)
    {
    }

    void start(const Values<Values<int>>& funcs)
    {
        // The first entries all begin at 0, side by side; only what a row sets off is delayed.
        for (const Values<int>& func : funcs)
            step(func, 0);
    }

    std::vector<Step> ended()
    {
        // The sort is stable, so steps of the same moment stay in the order in which the tables
        // led to them.
        std::ranges::stable_sort(m_steps, {}, &Step::at);
        int end = m_end;
        // The end never comes before a step begins: with steps at 0 and 800 and an end entry at
        // 500, it stands at 800.
        if (!m_steps.empty())
            end = std::max(end, m_steps.back().at);
        m_steps.push_back({std::max(end, 0), StepKind::End, 0});
        return std::move(m_steps);
    }

private:
    void step(const Values<int>& func, int at)
    {
        constexpr size_t most = 100;  // A table whose steps call each other would never come to an end.
        if (m_steps.size() == most)
            return logOnce("a skill's steps don't end");
        const auto kind = StepKind(func[0]);
        const int id = func[1];
        switch (kind) {
        case StepKind::End:
            // Not listed as a step, since ended() adds the only one; of several end entries the
            // latest counts.
            m_end = std::max(m_end, at);
            return;
        case StepKind::Effect:
            return step<data_effect_effect>(kind, id, at);
        case StepKind::CardMove:
            return step<data_card_move_card_move>(kind, id, at);
        case StepKind::CardRotation:
            return step<data_card_rotation_card_rotation>(kind, id, at);
        case StepKind::Special:
            return step<data_special_special>(kind, id, at);
        }
        logOnce("a skill has a step of an unknown kind: " + std::to_string(func[0]));
    }

    template <class Row> void step(StepKind kind, int id, int at)
    {
        const Row* row = table<Row>().find(id);
        // With the row missing, whatever it would have set off is left out too.
        if (!row)
            return logOnce(
                "a skill's step is missing: " + std::string(tableName<Row>) + " " + std::to_string(id));
        // Listed before its followers, so that after the stable sort it still precedes those
        // without a delay.
        m_steps.push_back({at, kind, id});
        if (row->arr_funcs.size() != row->arr_funcDelay.size())
            logOnce("steps without their delays: " + std::string(tableName<Row>) + " " + std::to_string(id));
        // Only the player's own side has the close-up that the others would wait for.
        const bool isAtOnce = kind == StepKind::Special && m_side != OwnSide;
        // Followers and delays are paired by index, and those without a partner are left out. A
        // negative delay counts as 0, so no step begins before the one that set it off.
        for (size_t i = 0; i < std::min(row->arr_funcs.size(), row->arr_funcDelay.size()); i++)
            step(row->arr_funcs[i], at + (isAtOnce ? 0 : std::max(0, row->arr_funcDelay[i])));
    }

    const int m_side;
    std::vector<Step> m_steps;
    int m_end = 0;
};

}

std::vector<Step> steps(const data_battleskill_battleskill& skill, int side, bool isWeakDevice)
{
    Clock clock(side);
    clock.start(isWeakDevice ? skill.arr_funcs2 : skill.arr_funcs);
    return clock.ended();
}

int64_t damageOf(const SpellRecord& spell)
{
    int64_t sum = 0;
    for (const TargetResult& target : spell.targets)
        sum += target.damage;
    return sum;
}

}
