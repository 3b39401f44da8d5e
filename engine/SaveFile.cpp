#include "engine/SaveFile.h"

#include "engine/Coding.h"
#include "engine/Files.h"
#include "engine/Log.h"

std::string SaveFile::digest(std::string_view document) const
{
    return m_key.empty() ? std::string() : Coding::md5(m_key + std::string(document)) + "\n";
}

Json SaveFile::load() const
{
    const Files::Path path = Files::writableFolder() / m_name;
    if (!std::filesystem::exists(path))
        return Json::object();
    const std::string text = Files::readFile(path).value_or("");
    const std::string_view document = std::string_view(text).substr(std::min(text.size(), digest("").size()));
    std::optional<Json> json = Json::parse(document);
    if (json && json->kind() == Json::Kind::Object && text == digest(document) + std::string(document))
        return std::move(*json);
    logLine(m_name + " is damaged: it is begun anew");
    return Json::object();
}

bool SaveFile::save(const Json& document) const
{
    const std::string text = document.write();
    if (Files::writeFile(Files::writableFolder() / m_name, digest(text) + text))
        return true;
    logLine(m_name + " can't be written");
    return false;
}
