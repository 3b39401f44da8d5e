// When what the guild does every day begins by itself, as the welfare and its setting show it.
#pragma once

#include "engine/Label.h"
#include "engine/Stage.h"

void showStart(Label&, int minutes);  // After midnight; -1: it doesn't.
std::string timeOfDay(int minutes);  // 10:30
std::string twoDigits(int number);

Size welfareWindow(size_t rows, float rowHeight);  // As high as these rows, or nearly as the screen.
