/*
 * Checks which things raise the question and how it names them. goesOn() tells whether askIfDear()
 * went on at once, so false means that a question is open.
 */
#include "game/owned/Dear.h"

#include "game/PlayerTest.h"
#include "network/messages/furnace.h"

namespace {

struct DearTest : PlayerTest {
    bool goesOn(const std::vector<Going>& things)
    {
        bool went = false;
        askIfDear("@SellDear", things, [&went] { went = true; });
        return went;
    }
};

}

TEST_F(DearTest, OnlyWhatDoesntComeBackIsAskedAbout)
{
    constexpr int guard = 801, sword = 1303, book = 5006;
    using enum LIAN_HUA_TYEP;
    EXPECT_TRUE(goesOn({}));
    EXPECT_TRUE(goesOn({sold(HeroRecord{.resId = guard}), sold(EquipRecord{.resId = sword}),
        sold(BookRecord{.resId = book}), melted(HERO, {.resId = guard, .star = 4, .level = 60})}));
    for (const Going& dear : {sold(HeroRecord{.resId = guard, .level = 2}), sold(PetRecord{.cls = 1}),
             sold(EquipRecord{.resId = sword, .props = {{21, 7}}}), sold(BookRecord{.star = 5}),
             sold(ItemRecord{4088, 1}), melted(EQUIP, {.resId = sword, .props = {{21, 7}}}),
             melted(SKILL, {.resId = book, .propsN = 1}), melted(PET, {.star = 5})}) {
        // An untrained hero goes along each time, to show that one dear thing among others is
        // enough.
        EXPECT_FALSE(goesOn({sold(HeroRecord{.resId = guard}), dear})) << int(dear.type) << " " << dear.id;
        // Closes the question before the next case opens its own.
        tap("@Cancel");
    }
}

TEST_F(DearTest, TheBestIsNamedAndHowManyThereAre)
{
    // Two of the three are dear. The first is named despite the other's level 60, because stars
    // are compared before levels.
    EXPECT_FALSE(goesOn({sold(HeroRecord{.resId = 103, .level = 20, .cls = 1, .star = 5}),
        sold(HeroRecord{.resId = 801, .level = 60}), sold(HeroRecord{.resId = 801})}));
    EXPECT_TRUE(player.waitFor("尉迟霜降+1 LV.20等2个"));
}
