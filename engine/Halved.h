// A bitmap half as wide and high. What can't be seen lends no colour to what can.
#pragma once

#include "engine/Canvas.h"

Bitmap halved(const Bitmap&);
