// Music, effects and voices, each played only while the player has it switched on.
#pragma once

#include <string>
#include <string_view>

namespace GameAudio {

void init();

void setSoundEnable(bool);  // Music. What plays goes on.
void setSfxEnable(bool);
void setDubEnable(bool);
bool soundOn();
bool sfxOn();
bool dubOn();

void preloadMusic(std::string_view file);
void playMusic(std::string_view file, bool loop);  // Goes on when it is asked for again.
void playMainmenuMusic(bool loop);  // By day or by night.
bool isNight();  // From seven in the evening to six.
void stopMusic(bool release);

// What plays, if anything: who interrupts it for a while gives it back.
struct Music {
    std::string file;
    bool loop = false;
};
Music music();
void giveBack(const Music&);

// A handle for Sound::stop; 0 when nothing is heard.
int playSound(std::string_view file, bool loop = false);
int palyHeroDub(std::string_view file, bool loop = false);

}
