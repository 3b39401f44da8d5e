// One line on the console for what went wrong or is worth knowing.
#pragma once

#include <string_view>

void logLine(std::string_view text);
void logOnce(std::string_view text);  // The same text is written a single time.
