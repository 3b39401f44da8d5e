#pragma once

#include <string_view>

namespace Names {

enum : int { Taken = 100021, NotAllowed = 100022 };  // Rows of data_error_error.

// Two to twelve letters that can be seen, and no banned words.
bool allowed(std::string_view name);
bool clean(std::string_view text);  // The same of any text, however long.

}
