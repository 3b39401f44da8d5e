// The server's calendar: a new day begins at midnight, where the server stands.
#pragma once

#include <cstdint>
#include <string>

namespace Days {

int today();  // Counted from a day long ago.
int of(int64_t time);  // In seconds since 1970.
int week();  // It begins on Monday.
int weekday();  // 1, Monday, to 7.
int hour();  // 0 to 23.
int second();  // Since midnight.
std::string date();  // As letters tell it: "3月2日".

}
