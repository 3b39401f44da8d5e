// How far the player is on the way to his next level, as bars show it.
#pragma once

#include <string>

class Player;

struct LevelBar {
    explicit LevelBar(const Player&);
    std::string text;  // Says so where there is no next level.
    float part;
};
