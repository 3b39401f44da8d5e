/*
 * Opens the box on a test stage and handles it as a player would, with taps, drags and the back
 * key. The fixture counts confirmations, so a test can tell a box that closed once from one that
 * confirmed twice or too early.
 */
#include "game/popups/RewardMsgBox.h"

#include "engine/StageTest.h"
#include "engine/Visitor.h"
#include "game/Game.h"
#include "network/messages/Reward.h"

namespace {

struct RewardMsgBoxTest : StageTest {
    void open(int count)
    {
        std::vector<RewardEntry> things;
        for (int i = 1; i <= count; i++)
            things.push_back({.id = 1, .name = "第" + std::to_string(i) + "件", .describe = "来历"});
        RewardMsgBox::open(game, {.cellDatas = things, .confirmFunc = [this] { confirmed++; }});
        player.pass(1s);
    }
    void doubleClick(std::string_view text)
    {
        // The place is looked up once, as the first tap may already take the button away.
        const Vec2 at = player.find(text)->screenBounds().middle();
        tapAtOnce(at);
        tapAtOnce(at);
        player.pass(100ms);
    }

    Game game;
    Visitor player{stage};
    int confirmed = 0;
};

TEST_F(RewardMsgBoxTest, TenThingsAreSeenAtOnceAndMoreScrollIntoView)
{
    // The counts lie around the edges: one thing, a full row, the first of a second row, the first
    // of a third, and many.
    for (const int count : {1, 5, 6, 11, 40}) {
        open(count);
        for (int i = 1; i <= std::min(count, 10); i++)
            EXPECT_TRUE(player.sees("第" + std::to_string(i) + "件")) << i << " of " << count;
        const std::string last = "第" + std::to_string(count) + "件";
        EXPECT_EQ(player.sees(last), count <= 10);
        // Forty things make 8 rows of 130, 1040 in all. With two rows in sight 780 are left to
        // scroll, and five drags of 200 are enough for that.
        for (int i = 0; i < 5; i++)
            player.drag({320, 480}, {0, 200});
        player.pass(1s);
        EXPECT_TRUE(player.sees(last)) << count;
        player.tap("@OK");
    }
}

TEST_F(RewardMsgBoxTest, ATappedThingOpensItsInformationAndTheBoxBelowWaits)
{
    open(11);
    player.drag({320, 480}, {0, 200});
    player.pass(1s);
    player.tap("第11件");
    player.pass(300ms);
    ASSERT_TRUE(player.sees("来历"));
    stage.key(Key::Back);
    player.pass(300ms);
    EXPECT_FALSE(player.sees("来历"));
    EXPECT_TRUE(player.sees("第11件"));
    // The back key closed only the information on top, not the box.
    EXPECT_EQ(confirmed, 0);

    doubleClick("@OK");
    EXPECT_FALSE(player.sees("@GetRewards"));
    // Both clicks hit the button, yet the box confirms once.
    EXPECT_EQ(confirmed, 1);
}

TEST_F(RewardMsgBoxTest, TheSecondClickOnWhatOpenedTheBoxDoesNotCloseIt)
{
    RewardMsgBox::open(game, std::vector<RewardTriple>{{.id = 1}, {.id = 2}});
    player.pass(50ms);
    const Node* button = scene().find("confirmBtn");
    ASSERT_TRUE(button);
    // 50 ms after the opening this tap must do nothing; the one 600 ms later closes the box.
    tapAtOnce(button->screenBounds().middle());
    player.pass(600ms);
    EXPECT_TRUE(player.tap("@OK"));
    EXPECT_FALSE(player.sees("@GetRewards"));
}

}
