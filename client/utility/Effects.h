// What plays: animations, particles, a card that is turned, a screen that shakes, sounds.
#pragma once

#include "engine/Figure.h"

namespace ResMgr {

// An animation that starts at once and goes when it has ended. The caller puts it into its screen:
//     add(createArma({.armaName = "shengji", .finishFunc = [this] { showPrize(); }}));
// Figures of one name share their data, which goes with the last of them: nothing has to be loaded or
// released.
struct Arma {
    std::string armaName;
    std::string frameTag = "atkEff";
    std::function<void()> frameFunc;  // At every event of that name; at the end when there is none.
    std::function<void()> finishFunc;  // What is awaited must not loop: a loop stays until it is removed.
    int playIndex = 0;  // The movement.
    bool isRetain = false;  // Stays when it has ended.
    const Node* owner = nullptr;  // Whose functions these are, if the figure may outlive him: then they rest.
};
[[nodiscard]] std::unique_ptr<Figure> createArma(Arma);

[[nodiscard]] std::unique_ptr<Figure> createParticle(std::string_view name);  // Stays until it is removed.

// Turns a card about its anchor. The function gives it its other face, halfway.
void flipCard(Node& card, std::function<void()> changeFace, Seconds half = 200ms);

void shakeScr(Node&, int64_t shakeId);  // By data_shake_shake, about its parent's corner; 0 is none.

// The folders of sounds.
inline constexpr std::string_view SFX = "sfx", BATTLE_SFX = "battlesfx", SKILL_SFX = "skill",
                                  PERSION_SFX = "person";
int playSfx(std::string_view name, std::string_view folder = SFX);  // A handle for Sound::stop, or 0.
int playVoice(std::string_view hero);  // The same, by the switch for voices. Cries of a fight are effects.
std::string getSound(std::string_view music);  // The file of a piece of music, for GameAudio::playMusic.

}
