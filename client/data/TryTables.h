// Whether this program can read tables that aren't in use yet, each as its own row type.
#pragma once

#include "data/Shelf.h"

namespace Tables {
std::string faultIn(const Source&);  // Empty when it can.
}
