// All tables and texts together, as the check and the look-up read them.
#pragma once

#include "data/Sheet.h"

#include <filesystem>
#include <map>
#include <set>

namespace Tables {

struct Fault {
    std::string file;  // "tables/data_item_item.json"
    int line = 0;  // 0 when no single line is at fault.
    std::string text;  // "row 3, icon: ..."
};

class Content {
public:
    static Content readFolder(const std::filesystem::path&);  // With tables/ and texts/ in it.

    void addTable(const std::string& name, std::string text);
    void addTexts(const std::string& room, std::string text);  // One of the files that make up data_langinfo.
    // What is made apart from tables; without it everything counts as there.
    void addPictures(const std::string& frames);  // res/frames.json
    void addFiles(const std::filesystem::path& res);  // Figures and sounds.

    const Sheet* sheet(std::string_view name) const;
    const Row* find(std::string_view table, int64_t id) const;
    bool hasPicture(const std::string& name) const { return !m_pictures || m_pictures->contains(name); }
    bool hasFile(const std::string& name) const { return !m_files || m_files->contains(name); }

    std::map<std::string, Sheet, std::less<>> sheets;  // Interface texts are "texts/common" and so on.
    std::map<std::string, std::string, std::less<>> texts;  // All interface texts by key.
    std::vector<Fault> unreadable;

private:
    std::optional<std::set<std::string>> m_pictures, m_files;
};

std::string fileOf(std::string_view sheet);

}
