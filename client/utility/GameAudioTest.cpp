/*
 * Checks the stored switches, the edition without voices, the title music by hour and requests
 * made while music is off. The fixture stops leftover music, writes the test files and runs init
 * before each test. Tests that change a setting behind the module's back call init again, because
 * the switches are read only there.
 */
#include "utility/GameAudio.h"

#include "constant/version.h"
#include "engine/Clock.h"
#include "engine/Settings.h"
#include "engine/Sound.h"
#include "utility/TestMusic.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

namespace {

class GameAudioTest : public testing::Test {
protected:
    GameAudioTest()
    {
        // SDL's dummy driver lets sounds start on a machine without an audio device.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Sound::stopMusic(true);  // What another test's scene plays.
        writeMusic(folder);
        GameAudio::init();
    }
    ~GameAudioTest() override { GameAudio::stopMusic(true); }

    static void setTime(int hour, int minute)
    {
        // Months count from 0 and years from 1900, so this is 5 May 2024. mktime reads it as local
        // time, as isNight does, and -1 lets it work out summer time itself; the hour holds in any
        // time zone.
        std::tm day{
            .tm_min = minute, .tm_hour = hour, .tm_mday = 5, .tm_mon = 4, .tm_year = 124, .tm_isdst = -1};
        Clock::hold(Clock::Moment(std::chrono::seconds(std::mktime(&day))));
    }

    const TestFolder folder;
};

}

TEST_F(GameAudioTest, TheFirstRunHasEverythingOn)
{
    EXPECT_TRUE(GameAudio::soundOn() && GameAudio::sfxOn() && GameAudio::dubOn());
    EXPECT_TRUE(Settings::truth("saved"));

    GameAudio::setSfxEnable(false);
    Settings::remove("enable_dub");
    GameAudio::init();
    EXPECT_FALSE(GameAudio::sfxOn());
    EXPECT_TRUE(GameAudio::dubOn());
    // Both calls use the same file, so only the switches can make one handle 0 and the other not.
    EXPECT_EQ(GameAudio::playSound("sound/title_day.mp3"), 0);
    EXPECT_NE(GameAudio::palyHeroDub("sound/title_day.mp3"), 0);
}

TEST_F(GameAudioTest, TheVietnameseEditionHasNoVoices)
{
    // The edition is a global that other tests read, so it is put back at the end; a failed EXPECT
    // doesn't stop the test before that.
    const std::string edition = std::exchange(TargetPlatForm, "Vietnam");
    GameAudio::init();
    GameAudio::setDubEnable(true);
    EXPECT_FALSE(GameAudio::dubOn());
    TargetPlatForm = edition;
}

TEST_F(GameAudioTest, TheTitleFollowsTheHour)
{
    struct Case {
        int hour, minute;
        const char* title;
    };
    // The minutes on both sides of each change.
    for (const Case& one : {Case{18, 59, "sound/title_day.mp3"}, {19, 0, "sound/title_night.mp3"},
             {5, 59, "sound/title_night.mp3"}, {6, 0, "sound/title_day.mp3"}}) {
        setTime(one.hour, one.minute);
        GameAudio::playMainmenuMusic(true);
        EXPECT_EQ(Sound::music(), one.title) << one.hour;
    }
}

TEST_F(GameAudioTest, MusicThatIsOffIsNotRemembered)
{
    GameAudio::setSoundEnable(false);
    GameAudio::playMainmenuMusic(true);
    EXPECT_EQ(Sound::music(), "");
    GameAudio::setSoundEnable(true);
    GameAudio::playMainmenuMusic(true);
    EXPECT_NE(Sound::music(), "");
}
