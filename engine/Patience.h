// A player sees that an answer is awaited, and waits for it before he does anything else. Whoever knows tells
// the visitor here.
#pragma once

#include <functional>

struct Patience {
    static inline std::function<bool()> waits;
};
