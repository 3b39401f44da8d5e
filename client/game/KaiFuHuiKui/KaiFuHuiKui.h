// The carnivals of seven days.
#pragma once

#include "constant/Activities.h"

#include <functional>

class Game;

void openCarnival(Game&, KUANGHUAN_TYPE, std::function<void()> closed = {});
