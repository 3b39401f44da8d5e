// Whether tables and texts fit together: columns, ranges, pointers, pictures, and the rules of single tables
// in rules/. The build asks before it packs them, the client before it takes an update over.
#pragma once

#include "data/Sheet.h"

#include <functional>
#include <set>

namespace Tables {

struct Fault {
    std::string file;  // "tables/data_item_item.json"
    int line = 0;  // 0 when no single line is at fault.
    std::string text;  // "row 3, icon: ..."
};

class Content {
public:
    void addTable(std::string name, std::string text);
    void addTexts(const std::string& room, std::string text);  // One of the files that make up data_langinfo.
    void addPictures(std::string framesJson);

    const Sheet* sheet(std::string_view name) const;
    const Row* find(std::string_view table, std::int64_t id) const;
    bool hasPicture(const std::string& name) const { return !m_pictures || m_pictures->contains(name); }

    std::map<std::string, Sheet, std::less<>> sheets;  // Interface texts are "texts/common" and so on.
    std::map<std::string, std::string, std::less<>> texts;  // All interface texts by key.
    std::vector<Fault> unreadable;

private:
    std::optional<std::set<std::string>> m_pictures;
};

// The columns that the content in use has, its successor must have too: the client was built for them.
std::vector<Fault> check(const Content&, const Content* inUse = nullptr);

// A rule that columns can't tell. A file of its own in rules/ makes it known.
class Rule {
public:
    using Complain = std::function<void(const Row&, std::string_view column, const std::string& text)>;
    using Test = void (*)(const Sheet&, const Content&, const Complain&);

    explicit Rule(Test);  // Asked for every table.
    Rule(std::string_view table, Test);

    std::string_view table;
    Test test;
    static std::vector<const Rule*>& all();
};

}
