#pragma once

#include <string_view>

namespace Names {

// Two to twelve letters, none of the words that may not be used.
bool allowed(std::string_view name);

}
