/*
 * Follows the mystery shop through its refreshes and sales by requests alone. The fixture gives
 * one player the level, money and single token that the tests count on. The first test uses up
 * each way to refresh in turn, so every step depends on those before it.
 */
#include "network/messages/shenmi.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

#include <algorithm>

using namespace shenmi;
using namespace std::chrono_literals;

namespace {

struct MysteryShopTest : ServerTest {
    MysteryShopTest()
    {
        player = server->enter("摆渡人");
        server->change(player, [](Role& role) {
            role.get<Profile>().level = 42;
            give(role,
                {{.id = Money::gold, .num = 2000}, {.id = Money::silver, .num = 900'000},
                    {.id = Money::soulJade, .num = 9000}, {.id = Money::spiritJade, .num = 900},
                    {.type = ITEM_TYPE::cailiao, .id = 54, .num = 1}});
        });
    }
    Goods refresh() { return ask(getData{getData::Refresh}); }
};

}

TEST_F(MysteryShopTest, RefreshesAreFreeThenForATokenThenForGoldAndFreeAgain)
{
    // Two refreshes are free, then the one token goes, and after that gold is due.
    EXPECT_EQ(ask(getData()).refresh, RefreshType::Free);
    EXPECT_EQ(refresh().count, 1);
    EXPECT_EQ(refresh().refresh, RefreshType::Token);
    EXPECT_EQ(refresh().refresh, RefreshType::Gold);
    const Goods paid = refresh();
    // A refresh costs 20, so 2000 becomes 1980. Four more leave 1900, and the refused one costs
    // nothing.
    EXPECT_EQ(paid.count, 1980);
    EXPECT_EQ(paid.paidLeft, 4);
    for (int i = 0; i < 4; i++)
        refresh();
    EXPECT_EQ(refusal(getData{getData::Refresh}), 2400005);
    EXPECT_EQ(ask(getData()).count, 1900);
    // Two hours bring back one free refresh, which goes before gold even though the paid ones are
    // used up.
    Clock::pass(2h);
    EXPECT_EQ(ask(checkTime()).count, 1);
    EXPECT_EQ(ask(getData()).refresh, RefreshType::Free);
}

TEST_F(MysteryShopTest, AGoodIsSoldUpToItsLimitAndAsLongAsItIsShown)
{
    const Goods shown = ask(getData());
    ASSERT_EQ(shown.goods.size(), 8u);
    const Good& good = shown.goods[0];
    for (int left = good.upLimit; left > 0; left--)
        EXPECT_EQ(ask(exchange{good.id}).left, left - 1);
    EXPECT_EQ(refusal(exchange{good.id}), 2400003);
    // Looks for the lowest id that isn't shown. It must still be one of the shop's goods, since an
    // unknown id, like -1 below, is refused differently.
    int hidden = 1;
    while (std::ranges::count(shown.goods, hidden, &Good::id))
        hidden++;
    EXPECT_EQ(refusal(exchange{hidden}), 2800002);
    EXPECT_EQ(refusal(exchange{-1}), Error::BadMessage);
}
