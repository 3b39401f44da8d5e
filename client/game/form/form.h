// What the line-up is told by those who open it. What is left out stays as the player left it.
#pragma once

#include <optional>

struct LineUpView {
    std::optional<int> type = {};  // The view, from 1.
    std::optional<int> pos = {};  // The slot, from 1.
};
