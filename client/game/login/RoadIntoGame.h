// From the game server's welcome to home. The login's screen stays until the game is there, and can be used
// again when something fails on the way.
#pragma once

#include <optional>

class Game;
class Json;
class Scene;

// For an account without a role: what happened before, then who he is, then in as a new player.
void tellPrologue(Game&, Scene& login, const std::optional<Json>& fight);
void goHome(Game&, Scene& login, bool isNew);
