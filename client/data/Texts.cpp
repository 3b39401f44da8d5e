/*
 * Builds the texts that players read: languageText finds a key's text in data_langinfo, and
 * fillWith puts the values into its numbered slots.
 */
#include "data/Texts.h"

#include "data/data_langinfo.h"

#include <cstdio>

namespace common {

namespace {

std::string written(const Json& value)
{
    if (!value)
        return "nil";
    if (value.kind() != Json::Kind::Real)
        return value.plain();
    // Fourteen digits hide rounding, so 0.1 + 0.2 is written as 0.3.
    char text[32];
    std::snprintf(text, sizeof text, "%.14g", value.number());
    return text;
}

}

std::string fillWith(std::string text, const Values& values)
{
    for (size_t i = 0; i < values.size(); i++) {
        const std::string slot = "#v" + std::to_string(i + 1) + "#", value = written(values[i]);
        // Goes on behind the inserted value; a value that contains its own slot would otherwise be
        // replaced forever.
        for (size_t at = 0; (at = text.find(slot, at)) != std::string::npos; at += value.size())
            text.replace(at, slot.size(), value);
    }
    return text;
}

std::string languageText(std::string_view key, const Values& values)
{
    std::string bare(key);
    std::erase(bare, '@');
    const std::string* text = settings<data_langinfo>().find(bare);
    return text ? fillWith(*text, values) : std::string(key);
}

std::string wordsOf(std::string_view wordsOrKey)
{
    return wordsOrKey.starts_with('@') ? languageText(wordsOrKey, {}) : std::string(wordsOrKey);
}

}
