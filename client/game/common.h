// Small functions that every screen uses, above all the texts that players read.
#pragma once

#include "engine/Json.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace login {
struct GameServer;
}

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

std::string trim(std::string_view);

bool getLanguageChineseType();  // Whether numbers and layouts are the Chinese ones.
std::string getLanguageCoin(double price);  // What the recharge screens show.

std::string getLoginUrl();  // Scheme, host and port.
login::GameServer* getServerInfoByIdx(
    std::vector<login::GameServer>&, int idx);  // Notes its place in the list.

// Saved files that nobody may change: a mark, then the values beside a digest that the key goes into.
bool isEncodedContents(std::string_view contents);
std::optional<Json> decode(std::string_view contents, std::string_view key);

}
