/*
 * Checks that the last prize of a preview can be seen, and that a tap on it brings up its
 * description.
 */
#include "game/popups/PrizePreview.h"
#include "game/PlayerTest.h"
#include "utility/ResMgr.h"

namespace {

struct PrizePreviewTest : PlayerTest { };

}

TEST_F(PrizePreviewTest, APreviewShowsThePoolToItsLastPrizeAndTellsWhatItIs)
{
    // The fifth prize stands alone in the second row.
    openPrizes(game, {{.id = 4001}, {.id = 4002}, {.id = 4003}, {.id = 4004}, {.id = 4011, .num = 5}});
    const std::string last = ResMgr::getItemNameByType(ITEM_TYPE::daoju, 4011);
    tap(last);
    EXPECT_TRUE(player.waitFor(ResMgr::getItemDescribe(ITEM_TYPE::daoju, 4011)));
}
