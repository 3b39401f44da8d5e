/*
 * Reads each JSON file of a content folder whole and hands it to a Content under its bare file
 * name; a missing tables folder throws, a missing texts folder is passed over.
 */
#include "data/ContentFolder.h"

#include <fstream>
#include <sstream>

namespace Tables {

std::string readFile(const std::filesystem::path& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw BadTable("can't read " + path.string());
    // Stream buffer iterators skip no white space, so the text keeps its line breaks, by which
    // Sheet tells lines.
    return std::string(std::istreambuf_iterator(file), {});
}

Content readContentFolder(const std::filesystem::path& folder)
{
    Content content;
    for (const auto& entry : std::filesystem::directory_iterator(folder / "tables"))
        if (entry.path().extension() == ".json")
            content.addTable(entry.path().stem(), readFile(entry));
    if (std::filesystem::exists(folder / "texts"))
        for (const auto& entry : std::filesystem::directory_iterator(folder / "texts"))
            if (entry.path().extension() == ".json")
                content.addTexts(entry.path().stem(), readFile(entry));
    return content;
}

}
