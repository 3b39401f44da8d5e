/*
 * Checks, on a held clock, what a player is told about red packets, about events with hours of
 * their own and about stamina that grows back. Each test starts at noon on the same Friday and
 * moves the clock itself, so the times it expects are counted from there.
 */
#include "network/messages/activity.h"
#include "network/messages/card.h"
#include "network/messages/chat.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"

using namespace std::chrono_literals;

namespace {

struct HomeTest : ServerTest {
    HomeTest()
    {
        player = server->enter("摆渡人");
        std::tm noon{.tm_hour = 12, .tm_mday = 2, .tm_mon = 0, .tm_year = 126, .tm_isdst = -1};  // A Friday.
        Clock::hold(std::chrono::system_clock::from_time_t(std::mktime(&noon)));
    }
};

}

TEST_F(HomeTest, RedPacketsFallAfterEachOtherAsLongAsTheirHoursLast)
{
    Clock::pass(30min);
    struct Case {
        std::chrono::seconds passes;
        int next, left;
        int opening;  // The error; 0 for a gift, -1 when he doesn't try.
    };
    // The passes add up from 12:30, so no case stands alone. At 12:31 a packet falls with 180
    // seconds to take it; once taken, it shows -1. The one of 12:41 isn't tried, so 200 seconds
    // later its 180 are over: it shows -2 and is refused with 2113.
    for (const Case& c :
        {Case{0s, 60, 0, 2800001}, {60s, 600, 180, 0}, {1s, 599, -1, 2112}, {599s, 600, 180, -1},
            {200s, 400, -2, 2113}, {400s, 180, 180, 0}, {1s, -2, -1, 2112}, {540s, -2, -2, 2113}}) {
        Clock::pass(c.passes);
        const auto times = ask(redPacketView());
        EXPECT_EQ(times.endTime.integer(), c.next);
        EXPECT_EQ(times.residueRewardTime.integer(), c.left);
        if (c.opening < 0)
            continue;
        const auto opened = ask(redPackets());
        EXPECT_EQ(opened.errorCode, c.opening);
        EXPECT_EQ(opened.proList.empty(), c.opening != 0);
    }
}

TEST_F(HomeTest, EventsKeepTheirHoursAndDaysUnlessAnOperatorSaysOtherwise)
{
    const auto events = [this] { return ask(chat::getUnRead()).events; };
    EXPECT_EQ(events().mazeState, 0);  // He couldn't enter it.
    server->change(player, [](Role& role) { role.get<Profile>().level = 30; });
    EXPECT_EQ(events().fishOpenState, 0);
    EXPECT_EQ(events().mazeState, 1);
    server->change([](ServerSettings& settings) { settings.open["fishing"] = 1, settings.open["maze"] = 0; });
    EXPECT_EQ(events().fishOpenState, 1);
    EXPECT_EQ(events().mazeState, 0);
    server->change([](ServerSettings& settings) { settings.open.clear(); });
    // Saturday noon, when fishing is open by its own hours; at ten in the evening it is closed
    // again.
    Clock::pass(24h);
    EXPECT_EQ(events().fishOpenState, 1);
    Clock::pass(10h);
    EXPECT_EQ(events().fishOpenState, 0);
}

TEST_F(HomeTest, TellsWhenWhatGrowsWillBeFull)
{
    server->change(player, [](Role& role) { role.get<Stamina>().add(-2); });
    Clock::pass(100s);
    const auto role = ask(getPlayerInfo()).role;
    EXPECT_EQ(role.physVal, 148);
    // A point takes 360 seconds. 100 have passed, so 260 are left for the first and 620 for both.
    EXPECT_EQ(role.physValTime, (std::array{260, 620}));
    EXPECT_EQ(role.resisValTime, (std::array{0, 0}));
}
