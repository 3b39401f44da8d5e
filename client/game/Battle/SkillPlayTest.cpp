/*
 * Plays skills on a field of twelve cards and checks what the player would see: that a skill comes
 * to its end with the expected number of blows, and that numbers, words and rage signs keep clear
 * of each other. The fixture fills both sides of the field. One test runs whole SkillPlay nodes
 * through it, the others call the sign functions directly, let a set time pass where the sign has
 * to grow, and then compare the bounds of the live nodes.
 */
#include "game/Battle/SkillPlay.h"

#include "data/data_battleskill_battleskill.h"
#include "data/data_card_card.h"
#include "data/data_special_special.h"
#include "engine/StageTest.h"
#include "game/Battle/BattleSigns.h"
#include "game/Battle/RageShow.h"
#include "utility/Things.h"

namespace {

class SkillPlayTest : public StageTest {
protected:
    SkillPlayTest()
    {
        // The field is already there, since its member initializer runs before this body.
        for (const int side : {OwnSide, FoeSide})
            for (int slot = 1; slot <= 6; slot++)
                field.put({.place = {side, slot}, .entry = {.id = 101, .slot = slot, .life = 100}}).show();
    }

    // All whom a skill of such a reach could meet.
    static std::vector<TargetResult> targets(const data_battleskill_battleskill& skill, int actorSide)
    {
        // The sum of both sides less the actor's gives the opposite side. A skill with a nonzero
        // type stays on the actor's own side and heals.
        const int side = skill.type ? actorSide : OwnSide + FoeSide - actorSide;
        // Slots met for each dType1. A value that is not listed meets slot 2 alone.
        static const std::map<int, std::vector<int>> reach{
            {3, {5}}, {4, {2, 5}}, {5, {1, 2, 3}}, {6, {1, 2, 6}}, {7, {1, 2, 3, 4, 5, 6}}};
        std::vector<TargetResult> met;
        for (const int slot : reach.contains(skill.dType1) ? reach.at(skill.dType1) : std::vector{2})
            met.push_back({.place = {side, slot},
                .life = 60,
                .damage = skill.type ? 0 : 40,
                .heal = skill.type ? 40 : 0,
                .blows = skill.dCount,
                .kinds = skill.type ? std::vector{HitKind::Heal} : std::vector<HitKind>()});
        return met;
    }

    // How often it struck, or nothing when it didn't come to its end.
    std::optional<int> play(const data_battleskill_battleskill& skill, int side, bool isWeakDevice)
    {
        // SkillPlay keeps references to the spell and the skill, so both have to live until the
        // last pass below. Slot 4 acts on either side.
        const SpellRecord spell{.place = {side, 4}, .skill = skill.id, .targets = targets(skill, side)};
        bool ended = false;
        int landed = 0;
        SkillPlay& played = field.add<SkillPlay>(SkillPlay::Params{.field = field,
            .spell = spell,
            .skill = skill,
            .actor = *field.card(spell.place),
            .ended = [&] { ended = true; },
            .isWeakDevice = isWeakDevice});
        // Waits at most 150 steps of 50ms, which is 7.5 seconds. The count is taken before each
        // step, so the node is not touched after it has ended; a blow that fell only in the very
        // last step would be missing from it.
        for (int frame = 0; frame < 150 && !ended; frame++) {
            landed = played.landed();
            pass(1, 50ms);
        }
        // One more second on the same field, so that leftovers of this skill do not run into the
        // next one. The locals captured by reference are still alive here.
        pass(20, 50ms);  // What still flies.
        return ended ? std::optional(landed) : std::nullopt;
    }

    BattleField& field = scene().add<BattleField>(battleStage(ARENA_FUBEN, 0));
};

// Each skill is played four times: from either side, with and without a weak device.
TEST_F(SkillPlayTest, EverySkillOfEveryFighterLandsItsBlowsAndEnds)
{
    // A set, because cards may share a skill and it needs to be played only once.
    std::set<int> skills;
    for (const auto& known : table<data_card_card>())
        for (const auto* list : {&ResMgr::getCardData(known.id).skill,
                 &ResMgr::getCardData(known.id).angerSkill, &ResMgr::getCardData(known.id).bskill})
            skills.insert(list->begin(), list->end());
    // Without this an empty table would let the loop below pass with nothing checked.
    EXPECT_GT(skills.size(), 200u);
    for (const int id : skills) {
        const auto& skill = table<data_battleskill_battleskill>()[id];
        for (const int side : {OwnSide, FoeSide})
            for (const bool isWeakDevice : {false, true}) {
                // A skill that meets all six slots with a dCount of 3 has to land 18 blows.
                const int blows = int(targets(skill, side).size()) * skill.dCount;
                // An empty optional equals no number, so a skill that never ends fails here even
                // when no blows are expected.
                EXPECT_EQ(play(skill, side, isWeakDevice), blows)
                    << id << " " << skill.name << " from side " << side
                    << (isWeakDevice ? ", weak device" : "");
            }
    }
}

}

// Six cards, each struck by one blow or three at once, with a word, on the lowest screen and the highest.
TEST_F(SkillPlayTest, NumbersAndWordsNeverLieOnEachOtherNorLeaveTheScreen)
{
    using namespace BattleSigns;
    for (const auto& [height, blows] : {std::pair(853.f, 1), {853.f, 3}, {1385.f, 1}, {1385.f, 3}}) {
        Node& screen = scene().add<Node>();
        screen.setSize(640, height);
        for (int slot = 1; slot <= 6; slot++) {
            const Vec2 card = BattlePoints(screen.size()).slot({FoeSide, slot});
            for (int blow = 0; blow < blows; blow++) {
                // Odd slots get critical numbers and even ones plain damage, so both kinds stand
                // side by side.
                number(screen, slot % 2 ? Number::Critical : Number::Damage, 12345, card, blows);
                if (!blow)
                    word(screen, slot % 2 ? Word::Critical : Word::Block, card, blows);
            }
        }
        std::vector<Rect> seen;
        // Each sign is compared with those before it, which covers every pair once.
        screen.eachChild([&](const Node& sign) {
            const Rect room = sign.bounds();
            EXPECT_TRUE(room.x >= 0 && room.right() <= 640 && room.top() <= height) << height;
            for (const Rect& other : seen)
                EXPECT_TRUE(room.cut(other).empty()) << height << ", " << blows;
            seen.push_back(room);
        });
        // With three blows this makes six cards times four signs, 24 in all. It also catches the
        // case in which nothing was shown and the checks above had nothing to compare.
        EXPECT_EQ(int(seen.size()), 6 * (blows + 1)) << height;
        screen.remove();
    }
}

// Runs once with bare cards and once with a word on each of them.
TEST_F(SkillPlayTest, GrownRageIsReadOnItsOwnCardWhateverElseIsToldThere)
{
    for (const bool hasWord : {false, true}) {
        std::vector<Rect> covers{{0, field.size().height - 30, 640, 30}};  // The band of rounds.
        for (const BattleCard* card : field.cards())
            if (hasWord)
                BattleSigns::word(field.stage(), BattleSigns::Word::Block, card->position(), 1);
        // The words are collected before the rages rise. The name picks them out from whatever
        // else stands on the stage.
        field.stage().eachChild([&](const Node& sign) {
            if (sign.name() == "sign")
                covers.push_back(sign.bounds());
        });
        for (BattleCard* card : field.cards())
            BattleSigns::rage(*card, true);
        pass(8, 100ms);  // At its highest.
        for (const BattleCard* card : field.cards()) {
            const Vec2 at = card->position();
            // The sign's bounds count from its card, so the card's position is added to bring them
            // into the space in which the covers lie.
            Rect sign = card->find("rage sign")->bounds();
            sign.x += at.x, sign.y += at.y;
            for (const Rect& cover : covers)
                EXPECT_TRUE(sign.cut(cover).empty()) << card->place().side << "." << card->place().slot;
            // A sign may not hide the spot 70 below the position of another card.
            for (const BattleCard* other : field.cards())
                EXPECT_TRUE(other == card || !sign.contains(other->position() - Vec2{0, 70}))
                    << card->place().side << "." << card->place().slot;
        }
        // Another second for the signs, before the second round puts new ones on the same cards.
        pass(10, 100ms);
    }
}

// Both signs are children of the card, so their bounds can be compared without any shift.
TEST_F(SkillPlayTest, WhatGrowsWithRageIsReadBesideIt)
{
    for (BattleCard* card : field.cards()) {
        BattleSigns::rage(*card, true);
        BattleSigns::sign(*card, "mianyi.png");
    }
    // Looks eight times, 100ms apart, because the distance has to hold all the while the rage
    // grows and not only at its end. The middles must stay more than 40 apart.
    for (int i = 0; i < 8; i++) {
        pass(1, 100ms);
        for (const BattleCard* card : field.cards()) {
            const Rect rage = card->find("rage sign")->bounds(), other = card->find("sign")->bounds();
            EXPECT_GT(rage.middle().y - other.middle().y, 40)
                << card->place().side << "." << card->place().slot;
        }
    }
}

TEST_F(SkillPlayTest, GrownRageLeavesRoomForAWordWhereNobodyStandsAboveIt)
{
    // Takes the life of the card in slot 5, which would otherwise stand above slot 2.
    field.card({FoeSide, 5})->setLife(0);
    BattleCard& card = *field.card({FoeSide, 2});
    BattleSigns::rage(card, true);
    // The rage is already under way when the word comes.
    pass(3, 100ms);
    BattleSigns::word(field.stage(), BattleSigns::Word::Critical, card.position(), 1);
    Rect rage = card.find("rage sign")->bounds();
    rage.x += card.position().x, rage.y += card.position().y;
    EXPECT_TRUE(rage.cut(field.stage().find("sign")->bounds()).empty());
}

// Three numbers are put up before a rage skill of the own side is shown, and only the foe's may
// still be read afterwards.
TEST_F(SkillPlayTest, WhatLiesOnTheNameOrTheFaceOfARageSkillGoesAtOnce)
{
    using namespace BattleSigns;
    const BattlePoints& points = field.points();
    field.setSpeed(2.7f);
    // The number spells out its place: side 2 and slot 2 give 202. What is read at the end thus
    // tells which card it belongs to.
    for (const BattlePlace place : {BattlePlace{OwnSide, 2}, {OwnSide, 5}, {FoeSide, 2}})
        number(field.stage(), Number::Damage, 100 * place.side + place.slot, points.slot(place));
    showRage(field, *field.card({OwnSide, 1}), table<data_battleskill_battleskill>()[2032],
        *table<data_special_special>().begin());
    // Only 60ms, so a number that merely faded away in its usual time would still be found.
    pass(6, 10ms);
    std::vector<std::string> read;
    // The text sits on a child of the sign, and hidden children do not count.
    field.stage().eachChild([&](const Node& sign) {
        sign.eachChild([&](const Node& face) {
            if (face.seen() && face.readable().starts_with("-"))
                read.push_back(face.readable());
        });
    });
    EXPECT_EQ(read, std::vector<std::string>{"-202"});
}
