/*
 * Checks when a button acts and that its picture returns to rest. The fixture's buttons write
 * "prepare " and "act " into one string, so both order and count can be compared. The looks are
 * compared as whole pictures of the stage.
 */
#include "utility/NormalButton.h"
#include "engine/StageTest.h"

namespace {

struct NormalButtonTest : StageTest {
    NormalButton& button(NormalButton::Type type = NormalButton::TYPE_NORMAL)
    {
        auto& made = scene().add<NormalButton>({.image = "2015_03_03_1.png",
            .listener = [this] { heard += "act "; },
            .btnType = type,
            .prepare = [this] { heard += "prepare "; }});
        made.setPosition(100, 100);
        return made;
    }
    // The button stands at 100, 100, and this point lies 38, 46 into it. The last test leaves its
    // button unplaced and so presses at 38, 46.
    static constexpr Vec2 middle{138, 146};
    std::string heard;
};

TEST_F(NormalButtonTest, ActsOnceWhenItsMovementHasEndedHoweverOftenItIsTapped)
{
    // The times are the sums of each movement's steps, such as 110 + 50 + 50 + 80 = 290, and must
    // follow any change to them.
    for (const auto& [type, milliseconds] : {std::pair{NormalButton::TYPE_NORMAL, 290},
             {NormalButton::TYPE_BUBBLE, 380}, {NormalButton::TYPE_DARKER, 260}}) {
        heard.clear();
        NormalButton& pressed = button(type);
        tap(middle);
        // For 290 this passes 28 steps, 280ms: the movement still runs and the tap after it must
        // be ignored. Two more steps reach 300ms, just past the end.
        pass(milliseconds / 10 - 1, 10ms);
        tap(middle);
        EXPECT_EQ(heard, "prepare ");
        pass(2, 10ms);
        EXPECT_EQ(heard, "prepare act ");
        pass(10);
        EXPECT_EQ(heard, "prepare act ");
        tap(middle);
        pass(10);
        EXPECT_EQ(heard, "prepare act prepare act ");
        pressed.remove();
    }
}

TEST_F(NormalButtonTest, LooksAsBeforeAfterEveryPressAlsoAnInterruptedOne)
{
    button();
    const auto looks = [this] { return stage.picture().rgba; };
    const auto rested = looks();
    tap(middle);
    pass(1);
    EXPECT_NE(looks(), rested);
    pass(2);
    EXPECT_EQ(looks(), rested);

    // Taken away in the middle and put back: nothing happens later that nobody expects any more.
    heard.clear();
    // Lets the interval since the first tap run out, or the next one might be ignored.
    pass(10);
    tap(middle);
    pass(1);
    // Taking the node off the scene triggers onExit(), which stops the movement together with the
    // waiting listener.
    auto kept = scene().children()[0]->take();
    pass(10);
    scene().add(std::move(kept));
    EXPECT_EQ(looks(), rested);
    pass(10);
    EXPECT_EQ(heard, "prepare ");
    tap(middle);
    pass(10);
    EXPECT_EQ(heard, "prepare prepare act ");
}

TEST_F(NormalButtonTest, ACommonButtonActsAtOnceAndSpringsBackWhenAListTakesTheTouch)
{
    scene().add<CommonButton>("2015_03_03_1.png", [this] { heard += "act "; });
    const auto looks = [this] { return stage.picture().rgba; };
    const auto rested = looks();
    letAppear({38, 46});
    stage.press({38, 46});
    pass(2);
    EXPECT_NE(looks(), rested);
    stage.cancelTouch();
    pass(3);
    EXPECT_EQ(looks(), rested);
    EXPECT_EQ(heard, "");
    tap({38, 46});
    // No time passes between the tap and this check, since a CommonButton doesn't wait for a
    // movement.
    EXPECT_EQ(heard, "act ");
}

}
