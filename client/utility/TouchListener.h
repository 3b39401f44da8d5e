// Turns an ordinary node into a button: the callback decides what a press looks like, this decides when one
// counts, and lets it be heard as buttons are.
#pragma once

#include "engine/Node.h"

#include <functional>

enum class EventType { began, ended, cancel };

using TouchCallback = std::function<void(Node&, EventType)>;

void addTouchListener(Node&, TouchCallback);

// The usual look: the node shrinks while it is pressed. A node with a list around it still lets that scroll.
void addPressListener(Node&, std::function<void()> pressed);
