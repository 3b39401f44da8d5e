// Movements that all screens share.
#pragma once

#include "engine/Node.h"

void popUp(Node& window);  // Grows it into its place.
void fadeUp(Node&);  // From nothing.
void breathe(Node& figure);  // As long as it is there. It stands on its lower edge.
