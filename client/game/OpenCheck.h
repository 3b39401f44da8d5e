// Which features are open for a player, by his level and VIP level.
#pragma once

#include "constant/OpenCheckType.h"
#include "game/Player.h"

#include <functional>
#include <string>
#include <vector>

struct data_open_open;

namespace OpenCheck {

struct Answer {
    bool open = true;
    std::string prompt;  // What is said as long as it's closed.
};
Answer getOpenLevelById(OPENCHECK_TYPE, const PlayerRole&);
// Does it, or tells why not yet.
void runFuncByOpenCheck(OPENCHECK_TYPE, const PlayerRole&, const std::function<void()>& openFunc);

// What has opened on the way from one level to another, in the order of the levels.
std::vector<OPENCHECK_TYPE> checkIsOpenNewFuncByLevel(int beforeLevel, int curLevel, const Player&);

const data_open_open* find(OPENCHECK_TYPE);

// Somebody of a store tries the game before it is sold there.
bool isExamined(const Player&);

}
