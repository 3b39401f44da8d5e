/*
 * Looks up interface texts by key, and joins the files of a folder into the one "values" object
 * that settings are read from.
 */
#include "data/data_langinfo.h"

#include "engine/Files.h"
#include "engine/Json.h"

const std::string* data_langinfo::find(std::string_view key) const
{
    const auto found = texts.find(key);
    return found == texts.end() ? nullptr : &found->second;
}

std::string data_langinfo::join(const std::filesystem::path& folder)
{
    Json texts = Json::object();
    // A file that can't be parsed is passed over.
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (const std::optional<Json> room = Json::parse(Files::readFile(entry).value_or("")))
            for (const auto& [key, text] : room->members())
                texts.set(key, text);
    return Json::object({{"values", texts}}).write();
}
