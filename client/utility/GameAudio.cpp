/*
 * Keeps three switches in memory beside their stored copies, and starts music, effects and voices
 * only where the matching switch is on. They begin as off, so init has to load them before
 * anything is to be heard. The name and loop flag of the last music started are kept too:
 * playMusic knows a repeated request by them, and music() hands them out for giveBack.
 */
#include "utility/GameAudio.h"

#include "constant/SoundSettings.h"
#include "constant/version.h"
#include "data/data_channelid.h"
#include "engine/Clock.h"
#include "engine/Settings.h"
#include "engine/Sound.h"

#include <ctime>

namespace GameAudio {

namespace {

bool s_soundOn = false, s_sfxOn = false, s_dubOn = false;
std::string s_curMusicName;
bool s_curMusicIsLoop = false;

bool hasVoices()
{
    return TargetPlatForm != settings<data_channelid>().PLATFORMS.VN;
}

bool store(std::string_view key, bool on)
{
    Settings::set(key, on);
    Settings::flush();
    return on;
}

}

void init()
{
    // The save mark is written along with the three switches, so the next start keeps what the
    // player chose.
    if (!Settings::truth(GAME_SETTING::HAS_SAVE))
        for (const std::string_view key : {GAME_SETTING::HAS_SAVE, GAME_SETTING::ENABLE_SFX,
                 GAME_SETTING::ENABLE_MUSIC, GAME_SETTING::ENABLE_DUB})
            store(key, true);
    s_soundOn = Settings::truth(GAME_SETTING::ENABLE_MUSIC);
    s_sfxOn = Settings::truth(GAME_SETTING::ENABLE_SFX);
    // A save without a voice key counts as on, unlike the other two switches.
    s_dubOn = hasVoices() && Settings::truth(GAME_SETTING::ENABLE_DUB, true);
    s_curMusicName.clear();
    s_curMusicIsLoop = false;
}

void setSoundEnable(bool on)
{
    s_soundOn = store(GAME_SETTING::ENABLE_MUSIC, on);
}

void setSfxEnable(bool on)
{
    s_sfxOn = store(GAME_SETTING::ENABLE_SFX, on);
}

void setDubEnable(bool on)
{
    if (hasVoices())
        s_dubOn = store(GAME_SETTING::ENABLE_DUB, on);
}

bool soundOn()
{
    return s_soundOn;
}

bool sfxOn()
{
    return s_sfxOn;
}

bool dubOn()
{
    return s_dubOn;
}

void preloadMusic(std::string_view file)
{
    Sound::loadMusic(file);
}

void playMusic(std::string_view file, bool loop)
{
    // With music off nothing is noted as current. Otherwise the same request, made after switching
    // it on, would pass for a repeat and stay silent.
    if (!s_soundOn || (file == s_curMusicName && loop == s_curMusicIsLoop))
        return;
    s_curMusicName = file;
    s_curMusicIsLoop = loop;
    Sound::playMusic(file, loop);
}

void playMainmenuMusic(bool loop)
{
    playMusic(isNight() ? GAME_SOUND::title_night : GAME_SOUND::title_day, loop);
}

bool isNight()
{
    const std::time_t now = Clock::seconds();
    const int hour = std::localtime(&now)->tm_hour;
    // Whole hours are compared: 18:59 is still day, 19:00 and 5:59 are night.
    return hour > 18 || hour < 6;
}

void stopMusic(bool release)
{
    if (Sound::music().empty())
        return;
    // Forgotten, so that the same file can be started again.
    s_curMusicName.clear();
    Sound::stopMusic(release);
}

Music music()
{
    return Sound::music().empty() ? Music() : Music{s_curMusicName, s_curMusicIsLoop};
}

void giveBack(const Music& before)
{
    if (before.file.empty())
        stopMusic(false);
    else
        playMusic(before.file, before.loop);
}

int playSound(std::string_view file, bool loop)
{
    return s_sfxOn ? Sound::play(file, loop) : 0;
}

int palyHeroDub(std::string_view file, bool loop)
{
    return s_dubOn ? Sound::play(file, loop) : 0;
}

}
