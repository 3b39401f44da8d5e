// The server's calendar: a new day begins at midnight, where the server stands.
#pragma once

#include <cstdint>
#include <string>

namespace Days {

int today();  // Counted from a day long ago.
int of(int64_t time);  // In seconds since 1970.
int ago(int day);  // 0 for days to come.
int week();  // It begins on Monday.
int weekday();  // 1, Monday, to 7.
int hour();  // 0 to 23.
int second();  // Since midnight.
constexpr int64_t length = 24 * 60 * 60;
int64_t clock();  // What the clock on the wall shows, in seconds since 1970.
std::string date();  // As letters tell it: "3月2日".

}
