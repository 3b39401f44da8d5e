// Developers can let the time of all game servers run ahead of the real one. It never goes back.
#pragma once

#include "server/World.h"

#include <chrono>

std::chrono::seconds ahead(World&);
void goAhead(World&, std::chrono::seconds);
