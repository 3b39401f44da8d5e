/*
 * Checks that a key leads to the latest button still on the stage, that the guidance notice comes
 * before the button's own action, and that a ready screen is freed only when no step shows.
 */
#include "utility/Guide.h"

#include "constant/NoticeKey.h"
#include "engine/Button.h"
#include "engine/StageTest.h"

namespace {

struct GuideTest : StageTest {
    // The guide is global and would otherwise answer in later tests.
    ~GuideTest() override { guideWith({}); }

    Button& button(std::string_view key)
    {
        Button& made = scene().add<Button>();
        made.setSize(100, 100);
        guided(made, key);
        return made;
    }
};

TEST_F(GuideTest, AButtonIsFoundForAsLongAsItIsThere)
{
    Button& first = button("sell");
    Button& second = button("sell");
    EXPECT_EQ(guidedNode("sell"), &second);
    Button& third = button("sell");
    // The oldest goes first, to show that a leaving button doesn't simply drop the last entry.
    first.remove();
    EXPECT_EQ(guidedNode("sell"), &third) << "who leaves takes only his own entry";
    third.remove();
    EXPECT_EQ(guidedNode("sell"), &second) << "a window with the same button has closed";
    second.remove();
    EXPECT_EQ(guidedNode("sell"), nullptr);
}

TEST_F(GuideTest, ATapEndsTheStepBeforeTheButtonActs)
{
    std::string heard;
    // Both listeners write into one string, which makes their order visible.
    scene().observe(NoticeKey::REMOVE_TUTOLAYER, [&] { heard += "step "; });
    Button& sell = button("sell");
    sell.onTap([&] {
        heard += "sold";
        sell.remove();
    });
    tap({50, 50});
    EXPECT_EQ(heard, "step sold");
}

TEST_F(GuideTest, AReadyScreenIsFreeUnlessAStepShows)
{
    int freed = 0;
    scene().observe(NoticeKey::UNLOCK_BOTTOM, [&] { freed++; });
    screenReady();
    EXPECT_EQ(freed, 1);
    guideWith([] { return true; });
    screenReady();
    // Still 1: the guide answered true, so the second call freed nothing.
    EXPECT_EQ(freed, 1);
}

}
