// What a martial-art book teaches, for all who show one.
#pragma once

#include <functional>

class Game;

void openBookInfo(Game&, int book, std::function<void()> closed = {});
