/*
 * Holds the clock at a chosen time, sends the app to the background and reads from the fake phone
 * how many seconds each reminder is to wait. Coming back must cancel them and do nothing else.
 */
#include "app/MyApp.h"

#include "engine/StageTest.h"
#include "sdk/CSDKShell.h"
#include "sdk/FakePhone.h"

namespace {

class MyAppTest : public StageTest {
protected:
    // Runs after the members are built, so it replaces the bridge that MyApp's constructor chose.
    MyAppTest() { CSDKShell::choose("ios", &phone); }
    ~MyAppTest() override { CSDKShell::choose(""); }

    // Times of day, by the clock on the wall.
    static Clock::Moment today(int hour, int minute, int second)
    {
        // The 10th of January 2026: years count from 1900 and the month is left at 0. With -1
        // mktime() finds out about summer time itself.
        std::tm moment{.tm_sec = second,
            .tm_min = minute,
            .tm_hour = hour,
            .tm_mday = 10,
            .tm_year = 126,
            .tm_isdst = -1};
        return Clock::Moment::clock::from_time_t(std::mktime(&moment));
    }
    std::vector<int64_t> remindersAt(Clock::Moment now)
    {
        Clock::hold(now);
        phone.calls.clear();
        app.onGameEnterBackground();
        std::vector<int64_t> waits;
        for (const NativeHost::Call& call : phone.calls)
            if (call.method == "AddNotification")
                waits.push_back(call.arguments["dt"].integer());
        return waits;
    }

    MyApp app;
    FakePhone phone;
};

}

TEST_F(MyAppTest, RemindsOfTheNextHoursWhileThePlayerIsAway)
{
    constexpr int64_t hour = 3600, day = 24 * hour;
    // From 15:00:20 these reach 11:59:20 tomorrow, 17:59:20 and 20:58:20 today.
    EXPECT_EQ(
        remindersAt(today(15, 0, 20)), (std::vector<int64_t>{21 * hour - 60, 3 * hour - 60, 6 * hour - 120}));
    EXPECT_EQ(remindersAt(today(17, 59, 20))[1], day) << "the moment itself is over";
    EXPECT_EQ(phone.calls[0].method, "CancelAllNotifications");

    phone.calls.clear();
    app.onGameEnterForeground();
    EXPECT_EQ(phone.count("CancelAllNotifications"), 1);
    EXPECT_EQ(phone.calls.size(), 1u);
}
