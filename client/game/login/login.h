// The way into the game, for those who lead to it.
#pragma once

#include <memory>
#include <string>

class Game;
class Scene;

std::unique_ptr<Scene> loginScene(Game&, const std::string& chn_flag);
