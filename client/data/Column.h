// A column of a data table as the table declares it ("[int]? 1..5 -> data_item_item"). ARCHITECTURE.md tells
// the grammar.
#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Tables {

struct BadTable : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct Kind {
    enum Basic { Int, Real, Text, Bool, Picture, Hook, List };

    Basic basic = Int;
    std::vector<Kind> entry;  // What a list holds; one kind.
    bool bare = false;  // A list of one entry may be written as that entry.
    bool orNumber = false;  // A text may be written as a number.
    std::optional<int> instead;  // What may stand for the value: 0 for none, 1 for the player's own.
};

struct Column {
    std::string name;
    std::string declared;
    Kind kind;
    bool optional = false;
    std::optional<double> least, most;
    std::string target;  // The table whose ids the values are.
    std::string thing;  // Or the column with the kind of the things, which decides on their table.
    bool zeroPoints = true;  // False when 0 stands for no row.
    std::string picture = "*";
    std::string standard;  // What a row holds that lacks the column, as JSON.
};

Column readColumn(std::string_view name, std::string_view declared);

}
