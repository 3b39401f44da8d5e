// Files that people write: server.json, operators.json. A slip in one must not pass for a setting, so every
// name has to be known, every value of its kind, and the whole must make sense to the struct that describes
// it:
//
//     struct Fares {
//         int price = 5;
//         void fields(auto& field) { field("price", price); }
//         bool check(Message::Fault& fault) const
//         {
//             return Written::must(price > 0, "price", "has to be above 0", fault);
//         }
//     };
//     const auto fares = Written::read<Fares>(folder / "fares.json");
//
// A slip throws "fares.json: price has to be above 0", an Unfit with the place "price".
#pragma once

#include "network/Message.h"

#include <filesystem>

namespace Written {

std::optional<Json> json(const std::filesystem::path&);  // Nothing when there is no file.
// Whether all that was written has been understood: it has to come back when what was read is written again.
bool isWhole(const Json& written, const Json& understood, Message::Fault&);
[[noreturn]] void refuse(const std::filesystem::path&, const Message::Fault&);

template <class T> std::optional<T> read(const std::filesystem::path& file)
{
    const auto written = json(file);
    if (!written)
        return {};
    Message::Fault fault;
    auto value = Message::read<T>(*written, Message::Reading::Stored, fault);
    if (!value || !isWhole(*written, Message::write(*value), fault) || !value->check(fault))
        refuse(file, fault);
    return value;
}

// Checks the entries of a list: what is wrong with one is told with its place.
template <class T>
bool each(const std::vector<T>& list, std::string_view name, Message::Fault& fault, auto check)
{
    for (size_t i = 0; i < list.size(); i++)
        if (!check(list[i]))
            return fault.in(i) || fault.in(name);
    return true;
}

// For what a single value has to be.
inline bool must(bool holds, std::string_view name, std::string_view what, Message::Fault& fault)
{
    return holds || fault.is(what) || fault.in(name);
}

}
