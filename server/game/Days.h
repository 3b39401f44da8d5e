// The server's calendar: a new day begins at midnight, where the server stands.
#pragma once

#include <string>

namespace Days {

int today();  // Counted from a day long ago.
int week();  // It begins on Monday.
int weekday();  // 1, Monday, to 7.
int hour();  // 0 to 23.
int second();  // Since midnight.
std::string date();  // As letters tell it: "3月2日".

}
