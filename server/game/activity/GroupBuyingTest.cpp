/*
 * Tests group buying through the requests a player's page would send, with a direct hand on his
 * role for gold, deeds and bags. The fixture enters a player, gives him 1000 gold and moves the
 * clock to weekday 5, where the tests find the offers running. A recharge counted after that is
 * what lets him buy. Stock is shared with other buyers, so the tests read it from the server and
 * don't assume a number.
 */
#include "network/messages/activity/groupBuying.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

#include <algorithm>

using namespace std::chrono_literals;
using buy = tuanGouSystem::buyGoodsInfo;

namespace {

constexpr int s_invitation = 8, s_crate = 18;  // Of the second group; of the third, from VIP 5 on.

struct GroupBuyingTest : ServerTest {
    GroupBuyingTest()
    {
        player = server->enter("摆渡人");
        change([](Role& role) { role.get<Purse>().gold = 1000; });
        untilWeekday(5);
    }
    void change(const std::function<void(Role&)>& work) { server->change(player, work); }
    // Goes forward a day at least: called on a day 5, it ends a week later, on the next one. The
    // first test needs this to reach another run.
    void untilWeekday(int day)
    {
        do
            Clock::pass(24h);
        while (Days::weekday() != day);
    }
    GroupBuying offered() { return ask(tuanGouSystem::getBaseInfo()); }
};

}

TEST_F(GroupBuyingTest, WhoHasRechargedSinceItBeganCanBuyWhatThereIs)
{
    EXPECT_EQ(offered().paystatus, 0);
    EXPECT_EQ(refusal(buy{s_invitation, 1, 2}), 3700003);
    change([](Role& role) { count(role, Deed::Recharge, 60); });
    EXPECT_EQ(offered().paystatus, 1);

    const int stock = offered().groups[2].at(0).lastNum;
    // The reply tells success, group, offer and what is left; a refused order has 0 in front and
    // the error at the end. With a stock of 10, buying one leaves 9, and asking for 10 then fails
    // and still tells 9.
    const std::vector<int> bought{1, 2, s_invitation, stock - 1},
        refused{0, 2, s_invitation, stock - 1, 3700002};
    EXPECT_EQ(ask(buy{s_invitation, 1, 2}).told, bought);
    EXPECT_EQ(ask(buy{s_invitation, stock, 2}).told, refused);
    change([](Role& role) {
        // One price of 280 has gone, so the order that was too large cost nothing.
        EXPECT_EQ(role.get<Purse>().gold, 1000 - 280);
        EXPECT_EQ(held(role, 4304), 1);
    });
    struct Case {
        buy message;
        int code;
    };
    // The crate fails for want of VIP level and has a code of its own. The rest are bad messages:
    // no or negative numbers, the invitation asked of a wrong group, and an offer that doesn't
    // exist.
    for (const Case& c :
        std::initializer_list<Case>{{{s_crate, 1, 3}, 3700004}, {{s_invitation, 0, 2}, Error::BadMessage},
            {{s_invitation, -1, 2}, Error::BadMessage}, {{s_invitation, 1, 1}, Error::BadMessage},
            {{s_invitation, 1, 0}, Error::BadMessage}, {{99, 1, 4}, Error::BadMessage}})
        EXPECT_EQ(refusal(c.message), c.code) << Message::request(c.message).write();

    // The recharge belonged to the earlier run and doesn't count for this one.
    untilWeekday(5);
    EXPECT_EQ(offered().paystatus, 0) << "the next time";
}

TEST_F(GroupBuyingTest, AFullBagCostsNothingAndOthersBuyToo)
{
    change([](Role& role) { count(role, Deed::Recharge, 60), fill(role, BAG_TYPE::daoju), people(role); });
    // Adds up the offers of every group, since it isn't known which of them others will buy.
    const auto stock = [this] {
        int all = 0;
        for (const auto& [group, offers] : offered().groups)
            for (const GroupBuyGoods& goods : offers)
                all += goods.lastNum;
        return all;
    };
    const int before = stock();
    EXPECT_EQ(refusal(buy{s_invitation, 1, 2}), 800005);
    change([](Role& role) { EXPECT_EQ(role.get<Purse>().gold, 1000); });
    EXPECT_EQ(stock(), before);
    // This player has bought nothing, so a lower sum can come just from the others, as time
    // passes.
    Clock::pass(14h);
    EXPECT_LT(stock(), before);
}
