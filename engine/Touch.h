// One pointer: the mouse or the first finger.
#pragma once

#include "engine/Geometry.h"

class Node;

// What a node answers when a touch begins on it.
enum class Touched {
    No,  // Not mine: whoever lies below may have it.
    Heard,  // I follow it, and so may those below.
    Claimed,  // Mine, and nobody else's but for parents that ask for it (Node::setHearsAll).
};

// Points on the screen.
struct Touch {
    Vec2 at;
    Vec2 began;
    Vec2 before;  // Where it was at the last call.
    bool dragged = false;  // Has been farther than a tap wobbles.
    bool claimed = false;  // By something in the node that hears all.

    Vec2 moved() const { return at - before; }
};

enum class Key {
    Back,
    Enter,
    Left,
    Right,
    Up,
    Down,
    Backspace,
    Delete,
    Home,
    End,
    Tab,
    Copy,
    Paste,
    Cut,
    SelectAll,
    F5
};
