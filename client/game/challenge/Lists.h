// What stands under the tabs of the challenge screen. Each list shows what DungeonModel has, and draws anew
// by itself.
#pragma once

#include "engine/Node.h"

#include <memory>

class Game;

std::unique_ptr<Node> makeEliteList(Game&, Size);
std::unique_ptr<Node> makeActivityList(Game&, Size);
std::unique_ptr<Node> makeTrueBodyList(Game&, Size);
