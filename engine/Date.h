// Moments as the clock on the wall shows them, given in seconds since 1970.
#pragma once

#include <ctime>
#include <string>

namespace Date {

std::tm local(std::time_t);
int day(std::time_t);  // Counted from the first of 1970.
// When the clocks of a day show so many minutes after midnight; 24 * 60 is the next midnight. Where summer
// time begins or ends, that isn't as many minutes later. What they show twice is the first time.
std::time_t moment(int day, int minutes = 0);
std::string written(std::time_t, const char* format);  // By the signs of strftime: "%Y-%m-%d %H:%M".

}
