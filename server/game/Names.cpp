#include "server/game/Names.h"

#include "data/data_pingbi_pingbi.h"

#include <algorithm>

namespace Names {

bool allowed(std::string_view name)
{
    const auto startsLetter = [](char byte) { return (byte & 0xc0) != 0x80; };  // In UTF-8.
    const auto letters = std::ranges::count_if(name, startsLetter);
    const bool printable = std::ranges::none_of(name, [](char byte) { return byte >= 0 && byte < ' '; });
    const auto holds = [name](const auto& banned) { return name.find(banned.words) != name.npos; };
    return letters >= 2 && letters <= 12 && printable
        && std::ranges::none_of(table<data_pingbi_pingbi>(), holds);
}

}
