// A skill shows steps [kind, id], which start further steps after delays. A fight goes on when the step of
// kind 0 is reached, so the tree of a skill holds exactly one.
#include "data/Check.h"

using namespace Tables;

namespace {

// The kind of a step is the index here. Kind 0 ends the tree and has no table, so its place is
// empty.
const char* const stepTables[] = {"", "data_effect_effect", "data_card_move_card_move",
    "data_card_rotation_card_rotation", "data_special_special"};

// Adds up the steps of kind 0 in the whole tree. [[1, 7], [0, 0]] gives 2 if row 7 of
// data_effect_effect has a step of kind 0 itself. The depth limit of 50 ends the descent when
// steps lead back to themselves. Unknown kinds and missing rows add nothing here; the rule steps
// reports them.
int countEnds(const Json& steps, const Content& content, int depth = 0)
{
    int ends = 0;
    for (const Json& step : steps) {
        const int64_t kind = step[0].integer();
        if (kind == 0)
            ends++;
        else if (kind > 0 && kind < 5 && depth < 50)
            if (const Row* next = content.find(stepTables[kind], step[1].integer()))
                ends += countEnds((*next)["arr_funcs"], content, depth + 1);
    }
    return ends;
}

// Both lists of a skill are counted apart, and each needs its own end: an empty one counts 0 and
// is reported.
const Rule skills("data_battleskill_battleskill",
    [](const Sheet& sheet, const Content& content, const Rule::Complain& complain) {
        for (const Row& skill : sheet.rows)
            for (const char* list : {"arr_funcs", "arr_funcs2"})
                if (const int ends = countEnds(skill[list], content); ends != 1)
                    complain(skill, list,
                        "its tree of steps has " + std::to_string(ends) + " end steps, must have one");
    });

// Other tables are known to hold steps by their column arr_funcDelay; the skills are let in by
// name.
const Rule steps([](const Sheet& sheet, const Content& content, const Rule::Complain& complain) {
    if (!sheet.column("arr_funcDelay") && sheet.name != "data_battleskill_battleskill")
        return;
    for (const Row& row : sheet.rows)
        for (const char* list : {"arr_funcs", "arr_funcs2"})
            for (const Json& step : row[list]) {
                // The range is checked first because kind is the index into stepTables just after.
                // The id of a step of kind 0 isn't looked up.
                const int64_t kind = step[0].integer();
                if (step.size() != 2 || kind < 0 || kind > 4)
                    complain(row, list, step.write() + " is no step [kind 0..4, id]");
                else if (kind && !content.find(stepTables[kind], step[1].integer()))
                    complain(row, list, step[1].write() + " has no row in " + stepTables[kind]);
            }
});

}
