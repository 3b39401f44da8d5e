/*
 * Gathers a folder's JSON into one Content: a Sheet for each file, and beside the sheets one map
 * of all interface texts by key. A file that isn't a proper table is noted in unreadable and the
 * rest goes on. One that can't be read from disk throws BadTable out of readFolder instead, since
 * read() runs before addTable or addTexts is entered. The sets of pictures and files are filled by
 * calls of their own.
 */
#include "data/Content.h"

#include "engine/Files.h"

namespace Tables {
namespace {

std::string read(const std::filesystem::path& path)
{
    std::optional<std::string> bytes = Files::readFile(path);
    if (!bytes)
        throw BadTable("can't read " + path.string());
    return *std::move(bytes);
}

std::vector<std::filesystem::path> jsonFiles(const std::filesystem::path& folder)
{
    std::vector<std::filesystem::path> files;
    if (std::filesystem::exists(folder))
        for (const auto& entry : std::filesystem::directory_iterator(folder))
            if (entry.path().extension() == ".json")
                files.push_back(entry.path());
    // A directory is listed in no set order. Sorted, the same one of two equal text keys wins
    // every time.
    std::sort(files.begin(), files.end());
    return files;
}

}

Content Content::readFolder(const std::filesystem::path& folder)
{
    Content content;
    for (const auto& file : jsonFiles(folder / "tables"))
        content.addTable(file.stem(), read(file));
    for (const auto& file : jsonFiles(folder / "texts"))
        content.addTexts(file.stem(), read(file));
    return content;
}

void Content::addTable(const std::string& name, std::string text)
try {
    // The Sheet is built before the map is touched, so when it throws, a sheet already under this
    // name stays.
    sheets.insert_or_assign(name, Sheet(name, std::move(text)));
} catch (const BadTable& error) {
    unreadable.push_back({fileOf(name), 0, error.what()});
}

void Content::addTexts(const std::string& room, std::string text)
try {
    const std::string name = "texts/" + room;
    const Sheet& sheet = sheets.insert_or_assign(name, Sheet(name, std::move(text))).first->second;
    // The first file to bring a key keeps it: a key in both "common" and "shop" has the text of
    // "common", and the fault names the line in texts/shop.json.
    for (const Row& row : sheet.rows)
        if (!texts.try_emplace(row["id"].plain(), row["text"].text()).second)
            unreadable.push_back(
                {fileOf(name), sheet.lineOf(row), row["id"].plain() + " stands in another place too"});
} catch (const BadTable& error) {
    // The handler can't see the name from the try block, so it is put together again.
    unreadable.push_back({fileOf("texts/" + room), 0, error.what()});
}

void Content::addPictures(const std::string& frames)
{
    const std::optional<Json> index = Json::parse(frames);
    if (!index)
        throw BadTable("the index of pictures isn't well-formed JSON");
    // From here on hasPicture() goes by the set, even an empty one. A broken index has thrown
    // before this and changes nothing.
    m_pictures.emplace();
    for (const auto& [name, frame] : (*index)["frames"].members())
        m_pictures->emplace(name);
}

void Content::addFiles(const std::filesystem::path& res)
{
    m_files.emplace();
    // Names are kept relative to res with forward slashes: res/sound/a/b.mp3 becomes
    // "sound/a/b.mp3".
    for (const char* kind : {"figures", "sound"})
        if (std::filesystem::exists(res / kind))
            for (const auto& file : std::filesystem::recursive_directory_iterator(res / kind))
                m_files->insert(file.path().lexically_relative(res).generic_string());
}

const Sheet* Content::sheet(std::string_view name) const
{
    const auto found = sheets.find(name);
    return found == sheets.end() ? nullptr : &found->second;
}

const Row* Content::find(std::string_view table, int64_t id) const
{
    const Sheet* const found = sheet(table);
    return found ? found->find(id) : nullptr;
}

std::string fileOf(std::string_view sheet)
{
    // "data_item_item" gives "tables/data_item_item.json"; "texts/common" brings its folder along
    // and gives "texts/common.json".
    return (sheet.starts_with("texts/") ? "" : "tables/") + std::string(sheet) + ".json";
}

}
