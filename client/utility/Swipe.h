// Lets the finger push a figure aside to bring its neighbour. What stays in place is a tap.
#pragma once

#include "engine/Node.h"

#include <functional>

struct Swipe {
    std::function<void()> tapped;
    std::function<bool(int way)> turn;  // To the neighbour before (-1) or behind (1). False: there is none.
    std::function<bool()> isHeld;  // The figure stays where it is.
    float least = 0;  // The way that turns; 0: a third of the screen.
};
void addSwipe(Node& area, Node& figure, Swipe);  // The figure stands where it will rest.
