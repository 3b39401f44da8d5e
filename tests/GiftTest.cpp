/*
 * Plays one sample through as a player does, by reading the stage and tapping words on it. Each
 * step waits for the text that the one before must bring, so their order matters.
 */
#include "engine/Sample.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"

namespace {

struct GiftTest : StageTest {
    void tap(std::string_view text)
    {
        player.pass(500ms);  // Nobody clicks while a box is still growing.
        EXPECT_TRUE(player.tap(text)) << text;
    }
    bool comes(std::string_view text)
    {
        return StageTest::comes([&] { return player.sees(text); }, 16ms);
    }

    Visitor player{stage};
};

TEST_F(GiftTest, AFullBagIsExtendedForGoldAndThenTheGiftIsLookedThrough)
{
    Sample::all().at("Opening a gift")(scene());
    ASSERT_TRUE(comes("12860"));
    ASSERT_TRUE(comes("@Use"));

    tap("@Use");
    ASSERT_TRUE(comes("扩展空间"));
    tap("扩展空间");
    tap("@Confirm");
    // 12860 less 20: the extension has been paid, and the same button now opens the gift.
    ASSERT_TRUE(comes("12840"));

    tap("@Use");
    ASSERT_TRUE(comes("获得奖励"));
    player.pass(1s);
    player.drag({320, 480}, {0, 200});
    tap("桂花糕");
    player.pass(500ms);
    stage.key(Key::Back);
    tap("@OK");

    player.pass(1s);
    EXPECT_FALSE(player.sees("获得奖励"));
    EXPECT_TRUE(player.sees("@Use"));
}

}
