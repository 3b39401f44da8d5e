/*
 * Keeps a JSON document on disk so that a failed write or a damaged file costs as little as
 * possible. save writes the file through writeSaved, by way of a second name, and then renews the
 * copy; load checks both through read and falls back on the copy. The digest that save puts in
 * front is the one that read compares, so both must form it alike.
 */
#include "engine/SaveFile.h"

#include "engine/Coding.h"
#include "engine/Log.h"

#include <fstream>

#if __has_include(<unistd.h>)
#include <fcntl.h>
#include <unistd.h>
#endif

namespace fs = std::filesystem;

namespace {

Files::Path with(Files::Path path, std::string_view ending)
{
    return path += ending;
}

}

bool settle([[maybe_unused]] const Files::Path& place)
{
#if __has_include(<unistd.h>)
    // Reading rights are enough for fsync, and folders can be opened in no other way.
    const int file = open(place.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0)
        return false;
    const bool settled = fsync(file) == 0;
    close(file);
    return settled;
#else
    return true;
#endif
}

bool writeSaved(const Files::Path& path, std::string_view bytes)
{
    std::error_code error;
    fs::create_directories(path.parent_path(), error);
    const Files::Path unfinished = with(path, ".new");
    std::ofstream file(unfinished, std::ios::binary);
    // Before the first byte is written, so that the content is at no time open to others.
    fs::permissions(unfinished, fs::perms::owner_read | fs::perms::owner_write, error);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    file.close();
    // The bytes must be on the disk before the new name is, or a power cut could leave the name on
    // an incomplete file.
    if (file && settle(unfinished)) {
        fs::rename(unfinished, path, error);
        if (!error) {
            // The renaming is an entry in the folder, which has to reach the disk as well.
            settle(path.parent_path());
            return true;
        }
    }
    fs::remove(unfinished, error);
    return false;
}

std::string SaveFile::digest(std::string_view document) const
{
    return m_key.empty() ? std::string() : Coding::md5(m_key + std::string(document)) + "\n";
}

std::optional<Json> SaveFile::read(const Files::Path& path) const
{
    const std::string text = Files::readFile(path).value_or("");
    // Digests are equally long for all documents, so that of an empty one tells where the document
    // begins. A shorter text leaves an empty document.
    const std::string_view document = std::string_view(text).substr(std::min(text.size(), digest("").size()));
    std::optional<Json> json = Json::parse(document);
    if (json && json->kind() == Json::Kind::Object && text == digest(document) + std::string(document))
        return json;
    return {};
}

Json SaveFile::load(Recall recall)
{
    const Files::Path path = Files::writableFolder() / m_name;
    m_damage = Damage::None;
    std::error_code error;
    // Read before anything is saved, because save replaces the copy.
    auto copy = read(with(path, ".copy"));
    // A missing file is no damage: it counts as an empty document, into which recall may still
    // bring back what the copy has.
    if (auto json = fs::exists(path, error) ? read(path) : Json::object()) {
        if (recall && copy && recall(*json, *copy)) {
            m_damage = Damage::Recalled;
            logLine(m_name + " lacks what its copy has: it is taken from there");
            save(*json);
        }
        return std::move(*json);
    }
    const Files::Path damaged = with(path, ".damaged");
    fs::rename(path, damaged, error);
    m_damage = copy ? Damage::Mended : Damage::Lost;
    logLine(m_name + " is damaged" + (error ? "" : " and now called " + damaged.filename().string())
        + (copy ? ": its copy takes its place" : ": it is begun anew"));
    if (!copy)
        return Json::object();
    // Writes the file anew under its own name; the document is handed out even if that fails.
    save(*copy);
    return std::move(*copy);
}

bool SaveFile::save(const Json& document) const
{
    const Files::Path path = Files::writableFolder() / m_name;
    const std::string text = document.write();
    if (!writeSaved(path, digest(text) + text)) {
        logLine(m_name + " can't be written");
        return false;
    }
    // Only the file itself has to outlive the power. But a full disk leaves the copy as it was.
    std::error_code error;
    const Files::Path copy = with(path, ".copy"), unfinished = with(copy, ".new");
    // The copy too is replaced by renaming, so a copying that breaks off leaves the former one
    // whole.
    if (fs::copy_file(path, unfinished, fs::copy_options::overwrite_existing, error))
        fs::rename(unfinished, copy, error);
    if (error)
        fs::remove(unfinished, error);
    return true;
}
