// The one layer for everything that the player has to wait for. It takes all touches from the start, shows by
// and by that something is under way, and gives up after twenty seconds.
#pragma once

#include "engine/Geometry.h"

#include <chrono>
#include <functional>

namespace LoadingLayer {

void start(std::chrono::duration<float> untilSpinner = std::chrono::milliseconds(1500),
    std::function<void()> timeoutFunc = {});
void hide();

}
