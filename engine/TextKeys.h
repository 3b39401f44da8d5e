// Words on the screen may be written as keys, "@OK". Whoever has the texts reads them for layouts, buttons
// and tests alike.
#pragma once

#include <string>
#include <string_view>

namespace TextKeys {

using Read = std::string (*)(std::string_view key);
void readWith(Read);

std::string read(std::string_view wordsOrKey);  // Words stay as they are.

}
