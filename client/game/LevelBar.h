// How far the player is on the way to his next level, as bars show it.
#pragma once

#include <cstdint>
#include <string>

class Player;

struct LevelBar {
    explicit LevelBar(const Player&);
    LevelBar(int level, int64_t exp, int64_t needed);
    std::string text;  // Says so where there is no next level.
    float part;
};
