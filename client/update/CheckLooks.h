// Whether the layouts, the theme and the index of pictures in an update folder can take the place of those
// that the client came with: its classes ask for their nodes by name.
#pragma once

#include "engine/Files.h"

#include <string>

std::string faultInLooks(const Files::Path& updates);  // Empty when they can.
