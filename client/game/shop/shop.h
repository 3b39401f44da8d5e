// What is sold for money and gold.
#pragma once

#include <functional>

class Game;

void openRecharge(Game&, std::function<void()> closed = {});  // Where gold is bought.
