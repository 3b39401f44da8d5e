// The line-up, for those who lead to it.
#pragma once

#include <functional>
#include <optional>
#include <string>

class Game;

// What the own line-up is told. What is left out stays as the player left it.
struct LineUpView {
    std::optional<int> type = {};  // The view, from 1.
    std::optional<int> pos = {};  // The slot, from 1.
};

// Another player's, over whatever is open.
void openLineUp(Game&, const std::string& account, std::function<void()> closed = {});
