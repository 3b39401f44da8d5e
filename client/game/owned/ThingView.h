// What a window about one thing is opened on: an own one by its id, another player's by where it hangs in his
// line-up.
#pragma once

#include "network/messages/fmt.h"

#include <functional>

struct ThingView {
    ObjectId id = 0;
    std::shared_ptr<const Formation> lineUp = {};  // Another player's,
    int pos = 0, subpos = 0;  // and where in it.
    std::function<void()> change = {};  // With it the window has a button that leads to others for its place.
};
