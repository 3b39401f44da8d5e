// Whether tables and texts fit together: columns, ranges, pointers, pictures, and what the rules in rules/
// say. The build asks before it packs them, the client before it takes an update over.
#pragma once

#include "data/Content.h"

#include <functional>

namespace Tables {

// The columns that the content in use has, its successor must have too: the client was built for them.
std::vector<Fault> check(const Content&, const Content* inUse = nullptr);

// A rule that columns can't tell. A file of its own in rules/ makes it known.
class Rule {
public:
    // Without a row it is about all of them together.
    using Complain = std::function<void(const Row&, std::string_view column, const std::string& text)>;
    using Test = void (*)(const Sheet&, const Content&, const Complain&);

    explicit Rule(Test);  // Asked for every table.
    Rule(std::string_view table, Test);

    std::string_view table;
    Test test;
    static std::vector<const Rule*>& all();
};

// What the columns of a table promise, asked for one row of it.
using ComplainOfColumn = std::function<void(std::string_view column, const std::string& text)>;
void checkRow(const Sheet&, const Row&, const Content&, const ComplainOfColumn&);
void checkColumns(const Sheet&, const Content&, const ComplainOfColumn&);

}
