/*
 * Plays a visitor who answers the question, and counts in paid and refused what the owner hears.
 * The waits between taps are part of what is tested, since the box must tell a deliberate tap from
 * the rest of a double click.
 */
#include "utility/CostTipMsgBox.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"

namespace {

struct CostTipMsgBoxTest : StageTest {
    void ask(int64_t cost)
    {
        CostTipMsgBox::open(
            cost, "开启5个新格子？", scene(), [this] { paid++; }, [this] { refused++; });
    }
    Visitor player{stage};
    int paid = 0, refused = 0;
};

TEST_F(CostTipMsgBoxTest, ADoubleClickPaysOnceAlsoWhenItsFirstHalfOpenedTheBox)
{
    // Where the confirm button lies once the box is open. The first tap comes before that, the
    // next 150 ms after the opening, and neither may pay.
    constexpr Vec2 confirm{410, 410};
    player.tap(confirm);
    ask(50);
    player.pass(150ms);
    tapAtOnce(confirm);
    EXPECT_EQ(paid, 0);

    player.pass(500ms);
    player.tapNamed("confirm_btn");
    player.pass(100ms);
    // The second half of a double click on the button: paid stays at 1.
    tapAtOnce(confirm);
    EXPECT_EQ(paid, 1);

    for (const char* refusal : {"cancel_btn", "backBtn"}) {
        ask(50);
        player.pass(400ms);
        player.tapNamed(refusal);
        EXPECT_FALSE(player.sees("开启"));
    }
    EXPECT_EQ(refused, 2);
    EXPECT_EQ(paid, 1);
}

TEST_F(CostTipMsgBoxTest, ItsLineStaysInTheMiddleWhateverThePrice)
{
    for (const int64_t cost : {5, 50, 999999}) {
        ask(cost);
        player.pass(400ms);
        const Rect first = player.find("@Cost")->screenBounds(), last = player.find("开启")->screenBounds();
        // The left edge of the first part plus the right edge of the last equals the stage's width
        // only if both margins are the same: on a width of 640, a line from 100 to 540 gives 640.
        EXPECT_NEAR(first.x + last.x + last.width, stage.size().width, 1) << cost;
        player.tapNamed("cancel_btn");
    }
}

TEST_F(CostTipMsgBoxTest, WhoeverIsGoneHearsNoAnswer)
{
    Node& page = scene().add<Node>();
    CostTipMsgBox::open(50, "开启", page, [this] { paid++; });
    player.pass(400ms);
    // The box stands in spite of this; its button still closes it, but the listener rests.
    page.remove();
    player.tapNamed("confirm_btn");
    EXPECT_EQ(paid, 0);
    EXPECT_FALSE(player.sees("开启"));
}

TEST_F(CostTipMsgBoxTest, AQuestionGoesWithItsReason)
{
    bool waits = true;
    CostTipMsgBox::openWhile([&] { return waits; }, 20, "立即送达", scene(), [this] { paid++; });
    player.pass(2s);
    EXPECT_TRUE(player.sees("立即送达"));
    waits = false;
    // Longer than the 100 ms between two looks at the condition.
    player.pass(200ms);
    EXPECT_FALSE(player.sees("立即送达"));
}

}
