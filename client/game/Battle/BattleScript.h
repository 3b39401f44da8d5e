// A fight as it is shown: what follows what, and each skill as steps on a clock. Knows no nodes.
#pragma once

#include "rules/FightScenes.h"

struct data_battleskill_battleskill;

namespace BattleScript {

enum class StepKind { End, Effect, CardMove, CardRotation, Special };
struct Step {
    int at;  // In milliseconds from the skill's beginning.
    StepKind kind;
    int id;  // A row of the kind's table.
};
// In the order of time. The last step, and only the last, is the end: whatever the tables say, a skill ends.
std::vector<Step> steps(const data_battleskill_battleskill&, int side, bool isWeakDevice = false);

int64_t damageOf(const SpellRecord&);  // By its own blows, to both sides.

}
