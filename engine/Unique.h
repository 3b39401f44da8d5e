// What files make known by a constant of their own, each under its name. A name that two of them take stops
// the program at its start; otherwise one would win without a word.
//
//     addUnique(screens(), state, open, "screens for state");
#pragma once

#include <string>
#include <string_view>

[[noreturn]] void stopAtDouble(std::string_view kind, const std::string& name);

template <class Map, class Name>
void addUnique(Map& known, const Name& name, typename Map::mapped_type entry, std::string_view kind)
{
    if (known.try_emplace(typename Map::key_type(name), std::move(entry)).second)
        return;
    if constexpr (requires { std::string(name); })
        stopAtDouble(kind, std::string(name));
    else
        stopAtDouble(kind, std::to_string(int(name)));
}
