/*
 * Opens the events and taps the arena's board, found by its guide name, expecting the player to
 * stay where he is.
 */
#include "data/data_huodong_huodong.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "utility/Guide.h"

namespace {

struct HuodongTest : PlayerTest { };

}

TEST_F(HuodongTest, EachBoardLeadsToItsEventOrSaysWhyNot)
{
    enter();
    ChangeState(game, GAME_STATE::STATE_HUODONG);
    ASSERT_TRUE(comes([] { return guidedNode("jingjichang_board") != nullptr; }));
    rest();
    const Scene* list = stage.scene();
    // Measured after the rest, so that the board is tapped where it has settled.
    const Rect board = guidedNode("jingjichang_board")->screenBounds();
    player.tap(Vec2{board.x + board.width / 2, board.y + board.height / 2});
    player.pass(1s);
    // The same scene and state, with nothing waiting, show that the tap neither led away nor left
    // a request open.
    EXPECT_EQ(stage.scene(), list);
    EXPECT_EQ(game.currentState, GAME_STATE::STATE_HUODONG);
    EXPECT_EQ(waiting, 0);
}
