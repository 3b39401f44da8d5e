#pragma once

#include <string_view>

namespace Names {

enum : int { Taken = 100021, NotAllowed = 100022 };  // Rows of data_error_error.

// Two to twelve letters, none of the words that may not be used.
bool allowed(std::string_view name);

}
