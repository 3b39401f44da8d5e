/*
 * Turns the levels of a hero's talents into attribute points, a list of talents for fights, and
 * the count of points left to spend. learned() finds the table rows for both uses: help() takes
 * the nodes that always hold, inFights() names the talents that have anything else. A Contribution
 * at the end registers all this with fighter(), so that heroes strengthen themselves and each
 * other.
 */
#include "rules/TalentRules.h"

#include "data/data_card_card.h"
#include "data/data_shentong_shentong.h"
#include "data/data_talent_talent.h"
#include "rules/Steps.h"
#include "rules/Strength.h"

namespace TalentRules {

namespace {

// What a talent does, or whom it helps.
constexpr int always = 1;
// Values of attTarget. A target that is neither of these reaches the whole line-up.
constexpr int himself = 2, hisRow = 3;

std::vector<const data_talent_talent*> learned(const LineUp::Hero& hero)
{
    std::vector<const data_talent_talent*> rows;
    const Values<int>& talents = table<data_card_card>().get(hero.card).talent;
    // The shorter list decides if card and hero differ in their number of talents. Level 0 has to
    // be left out here, since row() would answer with the first step.
    for (size_t i = 0; i < talents.size() && i < hero.talents.size(); i++)
        if (hero.talents[i] > 0)
            rows.push_back(&table<data_talent_talent>().get(row(talents[i], hero.talents[i])));
    return rows;
}

bool isInFront(int board)
{
    // Board 0, the default of a hero who stands alone, counts as front too.
    return board <= 3;
}

void help(const LineUp::Place& from, const LineUp::Place& whom, Points& points)
{
    // Compared by address, so a copy of the same place passes for somebody else.
    const bool isHimself = &from == &whom;
    for (const data_talent_talent* talent : learned(from.hero))
        for (size_t i = 0; i < talent->node.size(); i++) {
            const int target = talent->attTarget[i];
            // He gets his own lasting points whatever their target. For others `himself` rules
            // them out, and `hisRow` wants both in front or both behind: from board 1 it helps
            // board 3, but not board 5.
            if (talent->node[i] == always
                && (isHimself
                    || (target != himself
                        && (target != hisRow || isInFront(from.board) == isInFront(whom.board)))))
                points[talent->attId[i]] += talent->attCoff[i];
        }
}

}

int points(int card, int cls)
{
    const Values<int>& points = table<data_card_card>().get(card).arr_point;
    int sum = 0;
    // Class 2 adds entries 0 and 1; classes beyond the end of the list bring nothing more.
    for (int reached = 0; reached < std::min(cls, int(points.size())); reached++)
        sum += points[reached];
    return sum;
}

int pointsLeft(const LineUp::Hero& hero)
{
    int left = points(hero.card, hero.cls);
    const Values<int>& talents = table<data_card_card>().get(hero.card).talent;
    // Takes off the price of each step from level 0 on: a talent at level 3 cost the steps from 0,
    // 1 and 2. Levels above the limit aren't charged.
    for (size_t i = 0; i < talents.size() && i < hero.talents.size(); i++)
        for (int level = 0; level < std::min(hero.talents[i], limitOf(Limit::Talent)); level++)
            left -= stepCost(talents[i], level);
    return left;
}

int row(int talent, int level)
{
    return table<data_shentong_shentong>().get(talent).arr_talent[std::max(1, level) - 1];
}

int stepCost(int talent, int level)
{
    // Entry 0 is the price from level 1 to level 2, as the step from 0 has none.
    return level ? table<data_shentong_shentong>().get(talent).arr_point[level - 1] : 0;
}

bool isOpen(int talent, int level, int cls)
{
    const data_shentong_shentong& steps = table<data_shentong_shentong>().get(talent);
    // The range is checked first because level - 1 is the index into arr_cond.
    return level >= 1 && level <= int(steps.arr_talent.size()) && cls >= steps.arr_cond[level - 1];
}

std::vector<int> inFights(const LineUp::Hero& hero)
{
    std::vector<int> talents;
    // A talent with both kinds of nodes is used in both ways: help() counts its lasting points,
    // and the fight gets its id.
    for (const data_talent_talent* talent : learned(hero))
        if (!talent->nodeS.empty()
            || std::ranges::any_of(talent->node, [](int node) { return node != always; }))
            talents.push_back(talent->id);
    return talents;
}

}

static const Contribution talents([](const LineUp& lineUp, const LineUp::Place& place, Points& points) {
    // His own talents need a call of their own: a hero alone comes with an empty line-up, where
    // the loop wouldn't find him.
    TalentRules::help(place, place, points);
    for (const LineUp::Place& other : lineUp.places)
        if (&other != &place)
            TalentRules::help(other, place, points);
});
