/*
 * Checks the order and the clock of a shown fight, and the places its codes point at. The first
 * tests build spells and skills by hand or take them from the game's tables, run them through
 * BattleScript and compare the scenes or steps that come out. The last one needs no tables: it
 * asks BattlePoints for positions on a field of fixed size.
 */
#include "game/Battle/BattleScript.h"

#include "data/data_battleskill_battleskill.h"
#include "data/data_talent_talent.h"
#include "engine/StageTest.h"
#include "game/Battle/BattlePoints.h"

namespace {

using BattleScriptTest = StageTest;

// Gives the first talent of the table with this moment, or 0 where there is none.
int talentShownAt(int moment)
{
    for (const auto& row : table<data_talent_talent>())
        if (row.show == moment)
            return row.id;
    return 0;
}

TEST_F(BattleScriptTest, TalentsStandAroundTheSkillAndCountersFollowIt)
{
    // The counters are nested, skill 3 answering skill 2, which answers skill 1, so that the test
    // also sees a counter to a counter.
    const SpellRecord inner{.skill = 3}, counter{.skill = 2, .counters = {inner}};
    SpellRecord spell{.skill = 1, .counters = {counter}, .buffs = {{.buff = 9}}};
    // The moments are given out of order on purpose, and each is written into its change's
    // attribute, where the text below can read it back.
    for (const int moment : {0, 2, 3, 1})
        spell.talents.push_back({.talent = talentShownAt(moment), .changes = {{.attribute = moment}}});
    std::string order;
    for (const auto& scene : BattleScript::scenes(spell)) {
        if (const auto* talent = std::get_if<const TalentRecord*>(&scene))
            order += " talent" + std::to_string((*talent)->changes[0].attribute);
        if (const auto* change = std::get_if<const PropChange*>(&scene))
            order += " change" + std::to_string((*change)->attribute);
        if (std::get_if<const BuffRecord*>(&scene))
            order += " buff";
        if (const auto* skill = std::get_if<const SpellRecord*>(&scene))
            order += " skill" + std::to_string((*skill)->skill);
    }
    // Moment 1 stands before the skill, 3 after its buffs and 2 after the last counter. The talent
    // of moment 0 is given as well, but makes no scene.
    EXPECT_EQ(order, " talent1 change1 skill1 buff talent3 change3 skill2 skill3 talent2 change2");
}

TEST_F(BattleScriptTest, OnlyTheOwnSideWaitsForTheCloseUp)
{
    const auto& skill = table<data_battleskill_battleskill>()[2032];  // A hero's rage skill.
    const auto own = BattleScript::steps(skill, OwnSide), foes = BattleScript::steps(skill, FoeSide);
    ASSERT_EQ(own.size(), foes.size());
    EXPECT_EQ(own[0].kind, BattleScript::StepKind::Special);
    EXPECT_EQ(own[1].at, 800);
    EXPECT_EQ(foes[1].at, 0);
    // The whole delay is carried on to the end and not only to the step after the close-up.
    EXPECT_EQ(own.back().at, foes.back().at + 800);
}

TEST_F(BattleScriptTest, ASkillOfDamagedTablesEndsAllTheSame)
{
    data_battleskill_battleskill skill;
    // In turn: no entries at all, an effect whose row doesn't exist, an unknown kind, an entry
    // without numbers, and two ends, which must become one.
    for (const auto& funcs : {Values<Values<int>>{}, {{1, 987654}}, {{7, 1}}, {{}}, {{0, 1}, {0, 1}}}) {
        skill.arr_funcs = funcs;
        const auto steps = BattleScript::steps(skill, OwnSide);
        ASSERT_EQ(steps.size(), 1u);
        EXPECT_EQ(steps[0].kind, BattleScript::StepKind::End);
    }
}

TEST(BattlePoints, CodesPointAtTheField)
{
    const BattlePoints points({640, 960});
    const BattlePoints::Card own{OwnSide, {320, 288}}, foe{FoeSide, {128, 633.6f}};
    // The second target stands in slot 1 for the one in slot 5, so a code that goes by targets
    // must choose between the two places.
    const BattlePoints::Targets back{
        {.place = {FoeSide, 6}}, {.place = {FoeSide, 1}, .standsFor = {FoeSide, 5}}};
    const BattlePoints::Targets mine{{.place = {OwnSide, 6}}};
    struct Case {
        std::vector<Vec2> found;
        size_t count;
        Vec2 last;
    };
    // Each case gives the points found, how many there must be, and where the last one lies. Code
    // 4 shows how targets matter: with foes it gives a height of 720, the middle of the upper half
    // of 960, and without targets 240, the middle of the lower half.
    const Case cases[]{
        {points.effect(2, own, back), 1, {320, 450}},
        {points.effect(3, own, back), 2, {320, 735.6f}},  // Before him for whom he steps in.
        {points.effect(4, own, back), 1, {320, 720}},
        {points.effect(4, own, {}), 1, {320, 240}},
        {points.effect(9, foe, mine), 1, {128, 960}},
        {points.effect(11, foe, mine), 1, {512, 450}},
        {points.effect(12, foe, mine), 1, {320, 105.6f}},
        {points.move(2, own, back), 1, {512, 645.6f}},
        {points.move(2, foe, mine), 1, {512, 285.6f}},
        {points.move(8, own, back), 1, {320, 645.6f}},
        {points.move(9, own, back), 1, {176, 288}},
        {points.move(13, own, back), 1, {512, 1140}},
    };
    for (const Case& it : cases) {
        // The count is asserted first because back() needs a point to read. The difference of the
        // pointers is the index of the case, which names it when it fails.
        ASSERT_EQ(it.found.size(), it.count) << &it - cases;
        EXPECT_NEAR(it.found.back().x, it.last.x, 0.1f) << &it - cases;
        EXPECT_NEAR(it.found.back().y, it.last.y, 0.1f) << &it - cases;
    }
    // A code that goes by targets finds nothing when there are none, and move code 12 gives no
    // point even with targets.
    EXPECT_TRUE(points.effect(3, own, {}).empty());
    EXPECT_TRUE(points.move(12, own, back).empty());
    // Straight to the right is 90 degrees here, not the 0 of usual geometry.
    EXPECT_NEAR(angleTo({100, 100}, {200, 100}), 90, 0.1f);
}

}
