/*
 * Plays the login against a server in the same process, with the clock held thirty days before the
 * time at which the player was entered. The tests tap one of the two answers, or make a callback
 * fail, and then look at what the player sees, whether the server still doubts and how many logins
 * it has received.
 */
#include "game/DateQuestion.h"

#include "app/Login.h"
#include "app/MyApp.h"
#include "engine/Settings.h"
#include "engine/StageTest.h"
#include "network/Servers.h"
#include "network/messages/login.h"
#include "network/messages/usr.h"
#include "server/Server.h"
#include "server/game/Player.h"

namespace {

// At the login of a client whose clock has gone wrong since he played.
struct DateQuestionTest : StageTest {
    DateQuestionTest()
    {
        Servers::setLocal([this] { return server.address(); });
        // The player has to be entered before the clock is held, so that the last change lies at
        // the right time and the login at a wrong one.
        const Server::Player made = server.enter("摆渡人");
        Settings::set("accid", made.account);
        Settings::set("secret", made.secret);
        Clock::hold(right - std::chrono::days(30));
        stage.replace(loginScreen()({}));
    }
    ~DateQuestionTest() override { Servers::setLocal({}); }

    // The timer runs only if the loop still does. After an earlier quit() the loop returns first,
    // goesOn stays false and the result is true.
    bool ends()  // The program.
    {
        bool goesOn = false;
        scene().after(0s, [&] { stage.quit(), goesOn = true; });
        stage.loop();
        return !goesOn;
    }

    const Clock::Moment right = Clock::now();
    MyApp app;
    Server server{{.doubtsClock = true}};
    // Declared after the server, so it is destroyed first and its callbacks never outlive what
    // they call.
    DateQuestion question{[this] { return server.doubt(); }, [this] { server.noteTime(); }};
    Visitor player{stage};
};

}

TEST_F(DateQuestionTest, WhoSaysThatTheDateIsRightIsAskedOnce)
{
    ASSERT_TRUE(player.waitFor("@DateRight"));
    EXPECT_EQ(server.received<login::login>(), 0);
    player.tap("@DateRight");
    EXPECT_TRUE(player.waitFor("青蓑渡"));
    stage.replace(loginScreen()({}));
    EXPECT_TRUE(player.waitFor("青蓑渡"));
    EXPECT_FALSE(player.sees("@DateRight"));
}

TEST_F(DateQuestionTest, WhoPutsTheClockRightGoesOn)
{
    ASSERT_TRUE(player.waitFor("@DateWrong"));
    Clock::hold(right);
    player.tap("@DateWrong");
    EXPECT_TRUE(player.waitFor("青蓑渡"));
    EXPECT_FALSE(ends());
}

TEST_F(DateQuestionTest, WhoHasSetAnotherWrongDateIsAskedAboutThatOne)
{
    ASSERT_TRUE(player.waitFor("@DateRight"));
    // The box was opened with the date thirty days back. The clock now shows another one, so the
    // tap notes nothing and a new box asks about the later date.
    Clock::hold(right + std::chrono::days(365));
    player.tap("@DateRight");
    EXPECT_TRUE(server.doubt());
    EXPECT_TRUE(player.waitFor("@DateRight"));
    EXPECT_EQ(server.received<login::login>(), 0);
}

TEST_F(DateQuestionTest, WhoLeavesToDoSoFindsAllAsItWas)
{
    ASSERT_TRUE(player.waitFor("@DateWrong"));
    player.tap("@DateWrong");
    EXPECT_TRUE(ends());
    EXPECT_TRUE(server.doubt());
    EXPECT_EQ(server.received<login::login>(), 0);
}

TEST_F(DateQuestionTest, WhoseAccountsCantBeReadLearnsItFromTheLogin)
{
    // Its callbacks take the place of the fixture's, because the last one constructed fills the
    // statics.
    const DateQuestion broken(
        []() -> std::optional<Clock::Moment> { throw std::runtime_error("accounts.db is damaged"); }, {});
    EXPECT_TRUE(comes([this] { return server.received<login::login>() == 1; }, 16ms));
}

TEST_F(DateQuestionTest, WhatCantBeNotedIsAskedAgainAndAFullDiskNamed)
{
    const DateQuestion full(
        [this] { return std::optional(right); }, [] { throw std::runtime_error("disk is full"); });
    ASSERT_TRUE(player.waitFor("@DateRight"));
    Files::setWritableFolder("/proc/full");
    player.tap("@DateRight");
    EXPECT_TRUE(player.waitFor("@xiebujin"));
    EXPECT_TRUE(player.sees("@DateRight"));
    Files::setWritableFolder(folder);
}
