/*
 * Tests music and effects with files of pure silence, written into a folder that lasts for one
 * test. Two times run side by side: Clock is held and moves on by Clock::pass(), while the device
 * plays in real time. So the tests step the clock between equal effects, but wait with soon() for
 * whatever has to end.
 */
#include "engine/Sound.h"

#include "engine/Clock.h"
#include "engine/TestFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <thread>

using namespace std::chrono_literals;

namespace {

// A sound device that plays into nothing, in real time.
class SoundTest : public testing::Test {
protected:
    SoundTest()
    {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Clock::hold(Clock::Moment());
        Files::addSearchPath(folder);
        Files::writeFile(folder / "short.wav", silence(0.1));
        Files::writeFile(folder / "long.wav", silence(60));
    }

    static std::string silence(double seconds)
    {
        // One byte per sample, 8000 a second: 0.1 s gives 800 bytes of data and 836 as the RIFF
        // size, which leaves out its own first 8 bytes. 128 is the middle of unsigned 8-bit
        // samples, so it is silence.
        const uint32_t size = uint32_t(seconds * 8000);
        const auto word = [](uint32_t value) { return std::string(reinterpret_cast<char*>(&value), 4); };
        return "RIFF" + word(size + 36) + "WAVEfmt " + word(16) + word(0x00010001) + word(8000) + word(8000)
            + word(0x00080001) + "data" + word(size) + std::string(size, char(128));
    }
    static bool soon(const std::function<bool()>& done)  // On a busy machine the device plays slowly.
    {
        for (int i = 0; i < 12'000 && !done(); i++)
            std::this_thread::sleep_for(5ms);
        return done();
    }

    const TestFolder folder;
};

}

TEST_F(SoundTest, EqualEffectsDontPileUp)
{
    const int first = Sound::play("long.wav");
    EXPECT_NE(first, 0);
    EXPECT_EQ(Sound::play("long.wav"), 0);
    Clock::pass(41ms);
    const int second = Sound::play("long.wav"), other = Sound::play("short.wav");
    Clock::pass(41ms);
    const int third = Sound::play("long.wav", true);
    Clock::pass(41ms);
    // Refused for number and not for haste: 41 ms have passed, but first, second and third are
    // still playing.
    EXPECT_EQ(Sound::play("long.wav"), 0);

    Sound::stop(first);
    EXPECT_TRUE(soon([&] { return !Sound::playing(first) && !Sound::playing(other); }));
    EXPECT_TRUE(Sound::playing(second) && Sound::playing(third));
    const int fourth = Sound::play("long.wav");
    EXPECT_NE(fourth, 0);

    for (const int handle : {second, third, fourth})
        Sound::stop(handle);
    EXPECT_TRUE(
        soon([&] { return !Sound::playing(second) && !Sound::playing(third) && !Sound::playing(fourth); }));
}

TEST_F(SoundTest, AMissingFileIsSilent)
{
    const int handle = Sound::play("none.mp3");
    EXPECT_TRUE(soon([&] { return !Sound::playing(handle); }));
    Sound::playMusic("none.mp3", true);
    EXPECT_TRUE(soon([&] { return Sound::music().empty(); }));
}

TEST_F(SoundTest, TheLastMusicAskedForPlays)
{
    Sound::playMusic("long.wav", true);
    Sound::playMusic("none.mp3", true);
    Sound::playMusic("short.wav", false);
    EXPECT_EQ(Sound::music(), "short.wav");
    EXPECT_TRUE(soon([&] { return Sound::music().empty(); }));
}
