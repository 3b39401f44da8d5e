// From the game server's welcome to home. The login's screen stays until the game is there, and can be used
// again when something fails on the way.
#pragma once

class Game;
class Scene;

void makeRole(Game&, Scene& login);  // For an account without one; then in as a new player.
void goHome(Game&, Scene& login, bool isNew);
