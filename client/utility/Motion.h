// Movements that all screens share.
#pragma once

#include "engine/Node.h"

void popUp(Node& window);  // Grows it into its place.
void fadeUp(Node&);  // From nothing.
void breathe(Node& figure);  // As long as it is there. It stands on its lower edge.
void promise(Node&);  // Comes and goes: this is not so yet.

// What a popup shows comes in one after the other, the button last. Until then a touch only hurries it: it
// may belong to a double click on what opened the popup.
void showOneByOne(Node& popup, const std::vector<Node*>&);
