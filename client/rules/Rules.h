// The numbers of the game's arithmetic, as content/world/rules.json keeps them, or rules/drops.json beside
// it; they are built into the program. Whoever needs some of them describes them beside his code. What he
// doesn't name is skipped:
//
//     struct Drops {
//         static constexpr auto section = "drops";
//         double soul = 0;
//         void fields(auto& field) { field("hero_soul", soul); }
//     };
//     if (dice.happens(rules<Drops>().soul)) ...
#pragma once

#include "network/Message.h"

namespace Rules {

const Json& section(std::string_view name);
[[noreturn]] void unreadable(std::string_view section, const Message::Fault&);

}

template <class T> const T& rules()
{
    static const T numbers = [] {
        Message::Fault fault;
        auto read = Message::read<T>(Rules::section(T::section), Message::Reading::Exact, fault);
        if (!read)
            Rules::unreadable(T::section, fault);
        return *std::move(read);
    }();
    return numbers;
}
