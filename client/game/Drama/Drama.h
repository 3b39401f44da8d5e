// The story that is told before a field or stage is entered for the first time. What comes then comes in any
// case, also when the story can't be told:
//
//     runDramaBefSub(m_game, field, [this] { enter(); });
#pragma once

#include <functional>

class Game;

void runDramaBefSub(Game&, int field, std::function<void()> then);
void runDramaBefNpc(Game&, int stage, std::function<void()> then);
