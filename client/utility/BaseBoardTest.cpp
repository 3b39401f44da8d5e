/*
 * Checks which touches boards let through. A node as large as the scene lies below and counts what
 * reaches it: a plain board lets touches beside it pass, a masked one none.
 */
#include "utility/BaseBoard.h"
#include "engine/StageTest.h"

namespace {

struct BaseBoardTest : StageTest {
    BaseBoardTest()
    {
        Node& below = scene().add<Node>();
        below.setSize(scene().size());
        below.setTouchHandler({.began = [this](const Touch&) {
            reached++;
            return Touched::Claimed;
        }});
    }
    int reached = 0;
};

TEST_F(BaseBoardTest, ABoardTakesItsOwnTouchesAndWithAMaskAllOthersToo)
{
    const Vec2 onBoard{320, 480}, beside{320, 40};
    BaseBoard& open = scene().add<BaseBoard>("侠客");
    tap(onBoard);
    EXPECT_EQ(reached, 0);
    tap(beside);
    EXPECT_EQ(reached, 1);
    open.remove();

    // A watch on the popup's life tells that it is gone without touching the removed node.
    const auto popup = scene().add<BasePopUpLayer>(Size{300, 300}).life().watch();
    tap(onBoard);
    tap(beside);
    EXPECT_EQ(reached, 1);
    stage.key(Key::Back);
    EXPECT_TRUE(popup.expired());
}

}
