// The line-up, for those who lead to it.
#pragma once

#include "network/messages/Ids.h"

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

// Lets the player choose what comes to a place of his line-up, and puts it there. FormationModel tells what
// has changed.
struct LineUpChoice {
    std::optional<int> pos = {};  // The place, from 1. Without it a hero takes the next free one.
    int subpos = 0;  // 0 the hero, 1 to 4 equipment, 5 and 6 books, 7 to 14 true qi, 15 a pet.
};
void openPicker(Game&, const LineUpChoice&, std::function<void()> closed = {});
