// Short messages that come and go by themselves.
#pragma once

#include "data/Texts.h"
#include "engine/Image.h"

#include <string>
#include <string_view>

// Rises from the middle of the screen and fades.
class TipLabel : public Image {
public:
    explicit TipLabel(std::string_view text, Seconds delayTime = 2s);
};

// Grows, stays and shrinks away. The caller places it.
class NormalBanner : public Node {
public:
    struct Params {
        std::string tipContext;
        Seconds delayTime = 1500ms;
    };
    explicit NormalBanner(const Params&);
};

// Behind a door whose window doesn't exist yet: says so, and that it has closed.
void tellClosed(const std::function<void()>& closed);

// The tip over whatever scene is shown: what every short message of the client goes through.
//     show_tip_label("@PrestigeNotEnough");        show_tip_label("@NeedLevel", goods.level);
void show_tip_label(std::string_view wordsOrKey, Seconds delay = 2s);
template <class First, class... Others>
void show_tip_label(std::string_view key, const First& value, const Others&... values) requires(
    !std::convertible_to<First, Seconds>)
{
    show_tip_label(common::getLanguageString(key, value, values...));
}
