// A tip in the lower part of the screen: what has just been won stays in sight above it.
#pragma once

#include "engine/Node.h"

#include <string_view>

void show_low_tip(std::string_view wordsOrKey, Seconds delay = 2s);
