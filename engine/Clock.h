// The time of day and a clock that never jumps. Tests stop both and move them by hand.
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>

namespace Clock {

using Moment = std::chrono::system_clock::time_point;

Moment now();  // What the device's clock shows.
int64_t seconds();  // The same, since 1970.
double steady();  // Seconds since the start, for deadlines.

// From here on time passes only by pass(). Servers and screens of a test share it.
void hold(Moment);
void pass(std::chrono::duration<double>);
bool held();

// On this thread it is that moment, to the end of the scope. So a server works at its own time, and catches
// up with what happened before.
class At {
public:
    explicit At(Moment);
    ~At();
    At(const At&) = delete;
    At& operator=(const At&) = delete;

private:
    std::optional<Moment> m_before;
};

}
