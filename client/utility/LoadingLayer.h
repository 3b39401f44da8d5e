// The one layer for everything that the player has to wait for. It takes all touches from the start and shows
// by and by that something is under way.
#pragma once

#include "engine/Geometry.h"

#include <chrono>
#include <functional>

namespace LoadingLayer {

// Gives up after twenty seconds.
void start(std::chrono::duration<float> untilSpinner = std::chrono::milliseconds(1500),
    std::function<void()> timeoutFunc = {});
void hide();
bool shown();

// For requests, which end by themselves: stays until each hold() has had its letGo(). Whoever could press
// again while one runs might pay twice.
void hold(std::chrono::duration<float> untilSpinner = std::chrono::milliseconds(1500));
void letGo();
void release();  // Goes unless a request holds it.

}
