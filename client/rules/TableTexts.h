// Numbers and times that tables write as text.
#pragma once

#include <string>
#include <string_view>
#include <vector>

std::vector<int> numbersIn(std::string_view text);  // {5, 22, 0, 0} of "5_22:00:00", {20} of "[20]".

// How often a mission's deed has to be done: the last of its "prams".
int missionTarget(std::string_view prams);

// "%s来访" as "#v1#来访", the way fill() and readMarkup() put values in: names stay plain text there.
std::string numberedSlots(std::string_view text);
