/*
 * Plays small figures in a stage and checks what they report: the handlers of each made figure
 * append events and ends to one string, so a test compares their order too.
 */
#include "engine/Figure.h"
#include "engine/StageTest.h"

namespace {

struct FigureTest : StageTest {
    FigureTest()
    {
        Files::writeFile(folder / "res/figures/blow.json", R"({"size":[100,100],
            "bones":{"arm":{"x":10},"hand":{"in":"arm","y":20}},
            "moves":{"play":{"len":20,"events":{"atkEff":[6,9],"land":8},"keys":{"arm":{"r":[0,0,10,90]}}},
                     "idle":{"len":30,"back":0,"events":{"step":15}}}})");
        Files::addSearchPath(folder);
    }
    Figure& figure(const char* name)
    {
        Figure& made = scene().add<Figure>(name);
        made.event.connect([this](const std::string& event) { heard += event + " "; });
        made.completed.connect([this] { heard += "end "; });
        return made;
    }

    std::string heard;
};

TEST_F(FigureTest, EveryEventIsReportedInOrderBeforeTheEndHoweverLongTheFrame)
{
    figure("blow").play();
    // One frame of two seconds outlasts the movement, so the events at frames 6, 8 and 9 must all
    // come from one update, sorted by frame and not by name.
    pass(1, 2s);
    EXPECT_EQ(heard, "atkEff land atkEff end ");
    heard.clear();
    figure("blow").play("idle");
    pass(1, 3s);
    EXPECT_EQ(heard, "step end step end step end ");
}

TEST_F(FigureTest, AFigureThatIsMissingStillReportsItsBlowAndItsEnd)
{
    figure("nobody").play("dance");
    pass(7);
    EXPECT_EQ(heard, "atkEff end ");
}

TEST_F(FigureTest, WhatHangsOnABoneGoesWithIt)
{
    Figure& blow = figure("blow");
    Node& badge = blow.hang(std::make_unique<Node>(), "hand");
    // The hand stands 20 above the arm, which is 10 to the right of the figure's origin. A quarter
    // turn lays those 20 to the right: 10 + 20 = 30 across and 0 up.
    blow.showFrame(10);  // The arm has turned by 90 degrees: what was above it is on its right.
    stage.paint();
    const Vec2 at = badge.onScreen({0, 0}) - blow.onScreen({50, 50});
    EXPECT_NEAR(at.x, 30, 0.01);
    EXPECT_NEAR(at.y, 0, 0.01);
}

}
