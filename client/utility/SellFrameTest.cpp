/*
 * Checks that the bar sells once for a double tap and keeps touches from what lies below. A list
 * as large as the scene records whatever reaches it.
 */
#include "utility/SellFrame.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"

namespace {

using SellFrameTest = StageTest;

TEST_F(SellFrameTest, ADoubleTapSellsOnceAndTheListBelowStaysUntouched)
{
    std::string heard;
    Node& list = scene().add<Node>();
    list.setSize(scene().size());
    list.setTouchHandler({.began = [&](const Touch&) {
        heard += "list ";
        return Touched::Claimed;
    }});
    SellFrame& bar = scene().add<SellFrame>(
        {.leftTitle = "已选择：", .rightTitle = "总价：", .sellFunc = [&] { heard += "sell "; }});
    bar.setRightNum(986400);
    Visitor player(stage);
    EXPECT_TRUE(player.sees("986400"));
    const Vec2 button = bar.find("sellBtn")->onScreen({75, 33});
    tap(button);
    pass(1);
    tap(button);
    // On the bar but beside the button: neither the sale nor the list may hear it.
    tap({200, 50});
    EXPECT_EQ(heard, "sell ");
    tap({200, 300});
    EXPECT_EQ(heard, "sell list ");
}

}
