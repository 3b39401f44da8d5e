#include "game/common.h"

#include "engine/Files.h"

#include <cstdio>
#include <filesystem>

namespace common {

namespace {

using Texts = std::unordered_map<std::string, std::string>;

Texts readTexts()
{
    Texts texts;
    std::error_code none;
    for (const auto& entry :
        std::filesystem::directory_iterator(Files::contentFolder() / "../../content/texts", none))
        if (const std::optional<Json> room = Json::parse(Files::readFile(entry).value_or("")))
            for (const auto& [key, text] : room->members())
                texts.emplace(key, text.text());
    return texts;
}

std::string written(const Json& value)
{
    if (!value)
        return "nil";
    if (value.kind() != Json::Kind::Real)
        return value.plain();
    char text[32];
    std::snprintf(text, sizeof text, "%.14g", value.number());
    return text;
}

}

std::string fillWith(std::string text, const Values& values)
{
    for (size_t i = 0; i < values.size(); i++) {
        const std::string slot = "#v" + std::to_string(i + 1) + "#", value = written(values[i]);
        for (size_t at = 0; (at = text.find(slot, at)) != std::string::npos; at += value.size())
            text.replace(at, slot.size(), value);
    }
    return text;
}

std::string languageText(std::string_view key, const Values& values)
{
    static const Texts texts = readTexts();
    std::string bare(key);
    std::erase(bare, '@');
    const auto found = texts.find(bare);
    return found == texts.end() ? std::string(key) : fillWith(found->second, values);
}

}
