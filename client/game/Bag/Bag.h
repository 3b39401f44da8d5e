// What the owner of a gift may choose from, for all who show one.
#pragma once

#include <functional>

class Game;

void openGiftChoice(Game&, int gift, std::function<void()> closed = {});
