// Asks somebody to be the player's friend, in words of his own. Top lists, guilds and searches lead here.
#pragma once

#include <string>

class Game;

void askFriendship(Game&, const std::string& account);
