// The time of day and a clock that never jumps. Tests stop both and move them by hand.
#pragma once

#include <chrono>

namespace Clock {

using Moment = std::chrono::system_clock::time_point;

Moment now();  // What the device's clock shows.
double steady();  // Seconds since the start, for deadlines.

// From here on time passes only by pass(). Servers and screens of a test share it.
void hold(Moment);
void pass(std::chrono::duration<double>);
bool held();

}
