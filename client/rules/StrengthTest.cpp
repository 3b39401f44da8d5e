#include "rules/Strength.h"

#include <gtest/gtest.h>

// Both line-ups were worked out with pencil and paper from the tables.

TEST(Strength, OfTheLeadWithASwordAndABook)
{
    // Of the hero 1275, 215, 65 and 65, times 9/8 for his aptitude and 1.08 for his class.
    LineUp::Place place{.hero = {.card = 1, .level = 10, .cls = 1, .talents = {1}}, .board = 2};
    EXPECT_EQ(fighter(LineUp{{place}}, place).attributes,
        (Attributes{{21, 1549}, {22, 261}, {23, 78}, {24, 78}, {62, 400}}));

    // The sword: 80 + 5 x 9, baptized + 4, and 6 % of quenching make 137. The book gives 12 % of attack by
    // its level and 3 % that it unlocks. He likes both: 18 % of attack, 18 % of life.
    place.equipment = {{.item = 1203, .level = 5, .baptized = {{22, 4}}}};
    place.quench = {0, 1, 0, 0};
    place.books = {{.item = 5005, .level = 20}};
    const Fighter fighter = ::fighter(LineUp{{place}}, place);
    EXPECT_EQ(fighter.attributes, (Attributes{{21, 1827}, {22, 529}, {23, 78}, {24, 78}, {62, 400}}));
    EXPECT_EQ(powerOf(fighter), 1991);
    EXPECT_EQ(fighter.life, 1827);
    EXPECT_EQ(fighter.star, 3);
    EXPECT_EQ(fighter.talents, std::vector{11});  // He answers a blow that missed.
}

TEST(Strength, OfTwoHeroesWithAllThatCanBeWorn)
{
    const LineUp lineUp{{{
                             .hero = {.card = 2, .level = 30, .cls = 3, .talents = {1, 1, 1}},
                             .board = 1,
                             .equipment = {{1402}, {1403}, {1404}, {1401}},
                             .quench = {2, 2, 2, 2},
                             .books = {{.item = 5003, .level = 6}, {.item = 5201, .level = 5, .refined = 5}},
                             .orbs = {{.item = 6105, .level = 2}, {.item = 6204}},
                             .pet = LineUp::Pet{.kind = 10001, .level = 11, .cls = 1, .skills = {3, 0, 0, 0}},
                             .others = {{61, 50}},
                         },
        {.hero = {.card = 110, .level = 20, .talents = {1, 0, 0}}, .board = 5}}};

    // life    hero 4731.375, equipment 531, set 1050, orb 540, pet 2120; 28.4 %
    // attack  hero 878.075, sabre 82, set 250, orb 78, pet 999; 39.7 %
    // defence hero 281.325, armour and sabre 31, set 200, pet 285; 0.6 %; against magic 240 more of the pet's
    // skill The quench master gives 2 % and a talent 4 % of damage, the strengthening master 1 % less of it.
    EXPECT_EQ(fighter(lineUp, lineUp.places[0]).attributes,
        (Attributes{{21, 11520}, {22, 3195}, {23, 802}, {24, 1044}, {51, 600}, {52, 600}, {55, 100},
            {56, 100}, {61, 50}, {62, 400}}));

    // She likes to go with him (18 % of attack), and his third talent helps everybody's life by 1.6 %.
    const Fighter second = fighter(lineUp, lineUp.places[1]);
    EXPECT_EQ(second.attributes, (Attributes{{21, 3388}, {22, 1224}, {23, 185}, {24, 183}}));
    EXPECT_EQ(second.talents, std::vector{20011});  // It waits for the fight.
}

TEST(Strength, KnowsHeroesThatOnlyTheServerKnows)
{
    EXPECT_EQ(fighter({.card = 99999, .level = 5, .cls = 12}).attributes, Attributes());
}
