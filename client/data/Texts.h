// The texts that players read, with values in their slots. Client and server write them alike.
#pragma once

#include "engine/Json.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace common {

using Values = std::vector<Json>;
std::string fillWith(std::string text, const Values&);
std::string languageText(std::string_view key, const Values&);

inline Json valueOf(Json value)
{
    return value;
}
template <class T> Json valueOf(const std::optional<T>& value)
{
    return value ? Json(*value) : Json();
}

// Puts the values into "#v1#", "#v2#" and so on.
std::string fill(std::string text, const auto&... values)
{
    return fillWith(std::move(text), {valueOf(values)...});
}

// The text of a key ("@OK"), its slots filled. A key without a text shows itself.
std::string getLanguageString(std::string_view key, const auto&... values)
{
    return languageText(key, {valueOf(values)...});
}

// What a widget is given to show: words as they are, a key by its text.
std::string wordsOf(std::string_view wordsOrKey);

}
