/*
 * Checks the arithmetic of the rules against rows of the real tables, so a change to the tables
 * can break these tests as well as a change to the code. Sums are written out in their parts, to
 * show where a number comes from. Most cases lie at edges: the last level, one point too little, a
 * class without a next.
 */
#include "rules/BaptizeRules.h"
#include "rules/BookRules.h"
#include "rules/FurnaceRules.h"
#include "rules/HeroRules.h"
#include "rules/Masters.h"
#include "rules/OrbRules.h"
#include "rules/PetRules.h"
#include "rules/QuenchRules.h"
#include "rules/TalentRules.h"

#include <gtest/gtest.h>

#include <random>

TEST(HeroRules, FoodBringsAllThatWasPutIntoIt)
{
    // The food's own worth, what its three levels took, and what it had gathered since.
    EXPECT_EQ(HeroRules::foodExp(601, 3, {3, 5}), 2000 + 120 + 5);
    // 120 lead from level 1 to 3, and 10 are left over.
    const Experience fed = HeroRules::fed(3, {1, 0}, 130, 10);
    EXPECT_EQ(fed.level, 3);
    EXPECT_EQ(fed.exp, 10);
    // Held at level 2, which took 40, he keeps the other 90.
    EXPECT_EQ(HeroRules::fed(3, {1, 0}, 130, 2).exp, 90);  // The player's level ends it, and nothing is lost.
}

TEST(HeroRules, AnAdvanceAsksMoreOfTheLead)
{
    // For the same step the lead, card 1, needs level 25, card 101 only 20.
    EXPECT_EQ(HeroRules::nextClass(1, 2)->level, 25);
    const Needs needs = *HeroRules::nextClass(101, 2);
    EXPECT_EQ(needs.level, 20);
    EXPECT_EQ(needs.silver, 40000);
    ASSERT_EQ(needs.things.size(), 1u);
    EXPECT_EQ(needs.things[0].num, 200);
    // From class 6 on a second thing is asked for.
    EXPECT_EQ(HeroRules::nextClass(101, 6)->things.size(), 2u);
    EXPECT_FALSE(HeroRules::nextClass(1, 7));
    EXPECT_FALSE(HeroRules::nextClass(101, 8));
}

TEST(TalentRules, PointsComeWithClassesAndGoIntoTheStepsAfterTheFirst)
{
    // Five classes brought 8 points. The talent at level 3 took 1 and 2 for its later steps; the
    // one at level 1 took none.
    EXPECT_EQ(
        TalentRules::pointsLeft({.card = 1, .cls = 5, .talents = {3, 1, 0}}), 1 + 1 + 1 + 1 + 4 - 1 - 2);
    EXPECT_TRUE(TalentRules::isOpen(1002, 1, 2));
    EXPECT_FALSE(TalentRules::isOpen(1002, 1, 1));
    EXPECT_FALSE(TalentRules::isOpen(1002, 6, 9));
}

TEST(EquipmentRules, StrengtheningCostsByStarAndIsHalfPaidBack)
{
    EXPECT_EQ(EquipmentRules::stepSilver(1203, 0), 43);
    EXPECT_EQ(EquipmentRules::spentSilver(1203, 2), 43 + 53);
    // Half of the 96 spent comes on top of the piece's own price.
    EXPECT_EQ(EquipmentRules::salePrice(1203, 2), 1600 + 48);
    EXPECT_EQ(EquipmentRules::mostAtOnce(0), 10);
    EXPECT_GT(EquipmentRules::mostAtOnce(16), EquipmentRules::mostAtOnce(15));
}

TEST(QuenchRules, LuckGrowsWithTheBar)
{
    struct Case {
        int cls, exp;
        double luck;
    };
    // Chances are fractions: 0.004 is 40 of the table's ten-thousandths.
    for (const auto& [cls, exp, luck] :
        {Case{0, 40, 0}, {0, 50, 0.1}, {0, 170, 1.0}, {9, 24000, 0.004}, {9, 24100, 0.005}, {9, 32000, 0}})
        EXPECT_NEAR(QuenchRules::luck(cls, exp), luck, 1e-9) << cls << " " << exp;
}

TEST(BaptizeRules, ARollStaysWithinWhatThePieceCanGet)
{
    EXPECT_EQ(BaptizeRules::most(1203, 21, 10), 48);
    // An attribute that the piece can't get has a limit of 0.
    EXPECT_EQ(BaptizeRules::most(1203, 77, 10), 0);

    // A fixed seed, so that a failure can be repeated.
    std::mt19937 engine(7);
    const auto random = [&] { return std::uniform_real_distribution(0.0, 1.0)(engine); };
    // The sword keeps its changes through all modes, so later rolls start near the limit, where
    // overshooting would show.
    LineUp::Equipment sword{.item = 1203, .level = 10};
    for (int mode = 1; mode <= 3; mode++)
        for (int times = 0; times < 50; times++)
            for (const auto& [attribute, change] : BaptizeRules::roll(sword, mode, times % 10 + 1, random)) {
                EXPECT_TRUE(mode < 3 || change > 0);  // Gold never makes it worse.
                sword.baptized[attribute] += change;
                EXPECT_GE(sword.baptized[attribute], 0);
                EXPECT_LE(sword.baptized[attribute], BaptizeRules::most(1203, attribute, 10));
            }
    // Mode 3 comes last and only raises, so its 50 rolls must end at the limit.
    EXPECT_EQ(sword.baptized[21], 48);
}

TEST(BookRules, FoodRaisesABookUpToItsLimit)
{
    // 16 is the first step: one less leaves the level as it was.
    EXPECT_EQ(BookRules::fed(5005, {0, 0}, 15).level, 0);
    EXPECT_EQ(BookRules::fed(5005, {0, 0}, 16).level, 1);
    // Exactly what is needed reaches the top, and far more doesn't pass it.
    EXPECT_EQ(BookRules::fed(5005, {0, 0}, BookRules::needed(5005, {0, 0})).level, 40);
    EXPECT_EQ(BookRules::fed(5005, {0, 0}, 1'000'000'000).level, 40);
    EXPECT_EQ(BookRules::silverFor(5101, 1000), 20000);
    EXPECT_TRUE(BookRules::isFoodFor(5846, 5003));
    EXPECT_FALSE(BookRules::isFoodFor(5847, 5003));
}

TEST(BookRules, RefiningGoesRoundItsAttributes)
{
    // Each time brings 60 to one of four attributes in turn; the fifth and sixth fall to the first
    // two again.
    EXPECT_EQ(BookRules::refined(5201, 6), (Attributes{{32, 120}, {31, 120}, {33, 60}, {34, 60}}));
    EXPECT_EQ(BookRules::refineLevel(5201, 7), 1);
    EXPECT_EQ(BookRules::mostRefined(5201), 40);
    EXPECT_EQ(BookRules::refineLevel(5005, 7), 0);  // It can't be refined.
}

TEST(OrbRules, FoodRaisesAnOrb)
{
    EXPECT_EQ(OrbRules::needed(6004, {0, 0}), 116060);
    // The last step alone, from level 39 to 40.
    EXPECT_EQ(OrbRules::needed(6004, {39, 0}), 8180);
    const Experience fed = OrbRules::fed(6004, {0, 0}, 250);
    // The first two steps take 220 of the 250.
    EXPECT_EQ(fed.level, 2);
    EXPECT_EQ(fed.exp, 30);
    EXPECT_EQ(OrbRules::foodExp(6204, {2, 7}), 250 + 560 + 7);
}

TEST(PetRules, GrowsUpToThePlayersLevel)
{
    // The pet's own worth, 485 for reaching level 3, and 100 since.
    EXPECT_EQ(PetRules::foodExp(10001, {3, 100}), 1000 + 485 + 100);
    // 1950 is the sum for level 5, where the player's level holds it.
    EXPECT_EQ(PetRules::needed(10001, {3, 100}, 5), 1950 - 485 - 100);
    EXPECT_EQ(PetRules::fed(10001, {3, 100}, 1950 - 485 - 100, 5).level, 5);
    EXPECT_EQ(PetRules::nextClass(10001, 1)->things.size(), 4u);  // One of its kind among them.
    EXPECT_FALSE(PetRules::nextClass(10001, 4));
    // At level 1 both factors count once, so this is their sum.
    EXPECT_EQ(PetRules::nextSkillLevel(4, 1)->silver, 20020);
    EXPECT_FALSE(PetRules::nextSkillLevel(4, 27));
}

TEST(Masters, RewardTheLeastOfHisThings)
{
    EXPECT_EQ(MasterRules::level(Master::Quench, 3), 1);
    EXPECT_EQ(MasterRules::topLevel(Master::Quench), 5);
    // Here the limit of books can end the climb before the table does.
    EXPECT_EQ(MasterRules::topLevel(Master::Strengthen), 8);
    EXPECT_EQ(MasterRules::level(Master::Strengthen, 40), 8);
    EXPECT_FALSE(MasterRules::need(Master::Refine, 6));
}

TEST(FurnaceRules, GivesBackMostOfWhatWentIn)
{
    // Writes id and number of each thing in turn, so the order is tested too.
    const auto text = [](const std::vector<RewardTriple>& things) {
        std::string text;
        for (const RewardTriple& thing : things)
            text += std::to_string(thing.id) + " x " + std::to_string(thing.num) + ", ";
        return text;
    };
    // Level 3 took 120 souls, and the first class 25 pills and 10,000 silver.
    const FurnaceRules::Returns hero = FurnaceRules::ofHero(601, 1, {3, 5});
    // Four fifths come back: 8000 of 10,000 silver, 100 of 120 + 5 souls, 20 of 25 pills.
    EXPECT_EQ(text(hero.reborn), "2 x 8000, 7 x 100, 4012 x 20, ");
    EXPECT_EQ(text(hero.melted), "2 x 8000, 7 x 100, 4012 x 20, 10 x 15, ");
    EXPECT_EQ(hero.gold, 10 + 3 + 10);

    // Four fifths of the 96 spent are 76.8, cut to 76.
    EXPECT_EQ(text(FurnaceRules::ofEquipment({.item = 1203, .level = 2}).reborn), "2 x 76, ");
    // Nothing was spent, so there is no entry at all, not one of zero.
    EXPECT_EQ(text(FurnaceRules::ofEquipment({.item = 1203}).reborn), "");
    EXPECT_EQ(text(FurnaceRules::ofBook(5003, {2, 3022}, 0).reborn), "2 x 12520, 5848 x 1, 5846 x 1, ");
    EXPECT_EQ(text(FurnaceRules::ofPet({.kind = 10001, .level = 5}, 0).melted), "10009 x 1, 16 x 200, ");
}
