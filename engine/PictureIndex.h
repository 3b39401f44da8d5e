// Whether a text could serve as res/frames.json: it is read, and places some pictures.
#pragma once

#include <string>

namespace Pictures {
bool isIndex(const std::string& text);
}
