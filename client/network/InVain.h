// What the player's press would undo if it came to nothing. The next action takes it along, and calls it when
// the server refuses or never hears of it.
#pragma once

#include <functional>

inline std::function<void()> ifInVain;
