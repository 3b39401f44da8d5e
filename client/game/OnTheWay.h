// Whether the player has left for another screen that waits for its answer. Until then he sees the old one.
#pragma once

class Game;

bool isOnTheWay(Game&);
