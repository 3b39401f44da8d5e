// Pictures by the name that code and tables use, wherever they are stored.
#pragma once

#include "engine/Canvas.h"

#include <memory>
#include <string>
#include <string_view>

// A picture's place on its page.
struct Frame {
    // A page of the index: decoded on another thread, put on the card when it is first drawn, in the size
    // that is drawn, freed after its last use.
    class Page;
    struct Cuts {
        float left = 0, top = 0, right = 0, bottom = 0;
        bool operator==(const Cuts&) const = default;
    };

    std::shared_ptr<Page> page;
    Part part;
    Size size;  // Points.
    Cuts cuts;  // Points; zeros when the picture isn't cut into nine.
    float dense = 1;  // The page's pixels a point.

    // Pages have smaller copies, so that pictures stay smooth where they are shrunk. This is the one for
    // where it is drawn; stretched: how much longer a point of the picture is there than one of the place.
    // Waits for the page when it isn't there yet.
    Texture& texture(const Transform& place, float stretched = 1) const;
    Texture& texture() const;  // The page itself.
};

namespace Pictures {

// Reads res/frames.json again, through the search paths: after an update. The first time it happens by
// itself.
void loadIndex();
// Never fails: an unknown name gives a visible placeholder and one log line.
std::shared_ptr<const Frame> get(std::string_view name);
bool exists(std::string_view name);
std::shared_ptr<const Frame> make(const Bitmap&, float pixelsPerPoint);
// A grey copy, made once.
std::shared_ptr<const Frame> grey(std::string_view name);
std::shared_ptr<const Frame> white();  // A pixel, for what has a colour alone.
// In each turn: once a screen has opened, what it doesn't draw goes. Pages are made as large as they are
// drawn on a screen of so many pixels.
void settle(float seconds, float pixelsPerPoint);
void readAhead(bool);  // Off where most screens are never drawn: pages are then read by who draws them.
void renew();  // The card has lost them: whoever holds one draws it as before.
void forgetAll();  // With the screen that has drawn them.

Bitmap decode(std::string_view bytes);  // Empty when damaged.
std::string encodePng(const Bitmap&);

}
