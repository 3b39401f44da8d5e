// A player who has tapped waits for the answer before he does anything else. Where no layer makes him, as in
// tests, the visitor is told here whether one is awaited.
#pragma once

#include <functional>

struct Patience {
    static inline std::function<bool()> waits;
};
