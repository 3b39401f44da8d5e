/*
 * Checks how far the clock may be from the last noted change, and what the server does beyond
 * that. The fixture enters a player, which notes the time, and the tests then move the clock with
 * Clock::hold, counted from that moment.
 */
#include "network/messages/activity/monthCard.h"
#include "network/messages/developer.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Days.h"
#include "server/game/iap/Recharge.h"

using namespace std::chrono_literals;
using std::chrono::days;

struct MachineClockTest : ServerTest {
    MachineClockTest()
    {
        // Without this the second server would be built while the first still lived.
        server.reset();
        server = std::make_unique<Server>(Server::Place{.folder = folder, .doubtsClock = true});
        player = server->enter(
            "摆渡人", [](Role& role) { role.get<Recharges>().cardEnds = Days::today() + 28; });
    }
    const Clock::Moment now = Clock::now();
};

TEST_F(MachineClockTest, FarFromTheLastChangeNothingIsWorkedOut)
{
    for (const auto wrong : {-days(365 * 23), -days(400), -days(8), days(21), days(3650)}) {
        Clock::hold(now + wrong);
        EXPECT_EQ(refusal(monthCard::getData()), Error::LoginOver) << wrong.count();
        EXPECT_EQ(refusal(login::login{.acc = player.account}), Error::LoginOver) << wrong.count();
        // The doubted requests noted nothing, so with the right date everything goes on and the
        // card still has its 28 days.
        Clock::hold(now);
        EXPECT_EQ(ask(monthCard::getData()).days, 28) << wrong.count();
    }
    // 19 days ahead is just within the 20 allowed, the 21 above just beyond.
    for (const auto usual : {-days(1), days(1), days(19)}) {
        Clock::hold(now + usual);
        EXPECT_FALSE(server->doubt()) << usual.count();
    }
}

TEST_F(MachineClockTest, WhoeverSaysThatTheDateIsRightGoesOn)
{
    Clock::hold(now + days(30));
    EXPECT_EQ(server->doubt(), now);
    server->noteTime();
    EXPECT_FALSE(server->doubt());
    server.reset();
    EXPECT_FALSE(Server::doubt(folder));
    // The note now lies 30 days ahead, so the former date is the doubtful one.
    Clock::hold(now);
    EXPECT_EQ(Server::doubt(folder), now + days(30));
}

TEST_F(MachineClockTest, WhatDevelopersLetPassIsNoWrongClock)
{
    server->change([this](ServerSettings& settings) {
        settings.developers = {player.account};
        settings.servers.clear();  // Nobody else lives through that month.
    });
    // 2678400 seconds are 31 days, more than the 20 allowed; but the server notes the machine's
    // time, without what a world is ahead.
    ask(passTime{.seconds = 31 * 24 * 60 * 60});
    EXPECT_FALSE(server->doubt());
    server->change(player, [](Role& role) { role.get<Recharges>().cardEnds++; });
    EXPECT_FALSE(server->doubt());
}
