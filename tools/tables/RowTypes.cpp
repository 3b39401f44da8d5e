/*
 * Turns the JSON file of each table into a header with a C++ struct, whose fields() hands the name
 * and the member of each column to a visitor. A table with columns gets a row type from rowType,
 * one without gets a type for its settings from settingsType, and both gather their lines in
 * Members. writeRowTypes also writes AllTables.h, which names the row types together, and a fixed
 * number of sources with the template instantiations for them. What is written depends on the
 * sorted file names, so unchanged tables give unchanged text, and write() then leaves the files
 * alone.
 */
#include "RowTypes.h"

#include "data/Content.h"
#include "engine/Files.h"

#include <iostream>

using namespace Tables;

namespace {

// Calls itself for lists: a list of lists of whole numbers gives Values<Values<int>>. A List
// therefore has to have its entry's kind in entry[0].
std::string typeOf(const Kind& kind)
{
    switch (kind.basic) {
    case Kind::Int:
        return "int";
    case Kind::Real:
        return "double";
    case Kind::Bool:
        return "bool";
    case Kind::Text:
    case Kind::Picture:
        return "std::string";
    case Kind::Hook:
        return "Hook";
    case Kind::List:
        return "Values<" + typeOf(kind.entry[0]) + ">";
    }
    return "";
}

// Only the member is renamed. A column "class" is held in class_, while fields() still passes the
// name "class".
std::string memberName(const std::string& column)
{
    static const std::set<std::string> keywords = {"and", "auto", "bool", "break", "case", "catch", "char",
        "class", "const", "continue", "default", "delete", "do", "double", "else", "enum", "explicit",
        "export", "extern", "false", "float", "for", "friend", "goto", "if", "inline", "int", "long",
        "namespace", "new", "not", "operator", "or", "private", "protected", "public", "register", "requires",
        "return", "short", "signed", "sizeof", "static", "struct", "switch", "template", "this", "throw",
        "true", "try", "typedef", "union", "unsigned", "using", "virtual", "void", "volatile", "while"};
    return keywords.contains(column) ? column + "_" : column;
}

// Looks into lists as well: one whose entries take 0 for nothing counts like such an entry.
bool zeroIsNothing(const Kind& kind)
{
    return kind.instead == 0 || (!kind.entry.empty() && zeroIsNothing(kind.entry[0]));
}

// JSON writes values as C++ does, but for lists and the 0 that stands for nothing.
std::string initialOf(const Column& column)
{
    std::string value = column.standard;
    if (value == "0" && zeroIsNothing(column.kind))
        return "{}";
    // A standard of [1,[2,3]] becomes {1,{2,3}}.
    for (char& c : value)
        c = c == '[' ? '{' : c == ']' ? '}' : c;
    return value.empty() ? "{}" : value;
}

// Both strings grow together, one line each for a member, so a member can't be declared and then
// be forgotten in fields().
struct Members {
    std::string declared, read;

    // For example, "int", "class", "0" and ".orZero" add "int class_ = 0;" to the declarations and
    // field.orZero("class", this->class_); to fields().
    void add(const std::string& type, const std::string& name, const std::string& initial,
        std::string_view how = "")
    {
        const std::string member = memberName(name);
        declared += "    " + type + " " + member + " = " + initial + ";\n";
        // Said with "this", since a column may be called "field" too.
        read += "        field" + std::string(how) + "(\"" + name + "\", this->" + member + ");\n";
    }

    // fields() is written as a template, so one list of members serves different visitors. Such a
    // visitor must be callable with a name and a member, and have orZero where a column uses it.
    std::string type(const std::string& name) const
    {
        return "struct " + name + " {\n" + declared + "\n    void fields(auto& field)\n    {\n" + read
            + "    }\n};\n";
    }
};

std::string rowType(const Sheet& sheet)
{
    Members members;
    for (const Column& column : sheet.columns) {
        const std::string type = typeOf(column.kind);
        members.add(column.optional ? "std::optional<" + type + ">" : type, column.name, initialOf(column),
            zeroIsNothing(column.kind) ? ".orZero" : "");
    }
    return members.type(sheet.name);
}

// Tables without rows hold settings by name, or groups of them.
std::string settingsType(const std::string& name, const Json& values)
{
    // Structs of the groups. They stand before the struct that holds them, since C++ needs a
    // member's type complete.
    std::string groups;
    Members members;
    for (const auto& [key, value] : values.members())
        if (value.kind() == Json::Kind::Object) {
            // In a table data_x, {"a": {"b": 1}} gives a struct data_x_a with an int b, then
            // data_x with a member a of that type. Groups within groups lengthen the name in the
            // same way.
            const std::string group = name + "_" + std::string(key);
            groups += settingsType(group, value);
            members.add(group, std::string(key), "{}");
        } else
            members.add(value.kind() == Json::Kind::Bool  ? "bool"
                    : value.kind() == Json::Kind::Integer ? "int"
                                                          : "std::string",
                std::string(key), "{}");
    return groups + members.type(name);
}

// An unchanged header keeps its time, so that nothing is compiled again.
void write(const std::filesystem::path& path, const std::string& text)
{
    if (Files::readFile(path) != text && !Files::writeFile(path, text))
        throw BadTable("can't write " + path.string());
}

}

int writeRowTypes(const std::filesystem::path& tables, const std::filesystem::path& headers)
{
    std::string includes, names;
    std::array<std::string, 12> sources;  // Some tables each: a new column compiles few others again.
    // A directory is walked in no set order. Sorted paths keep the order in AllTables.h and in the
    // sources the same from run to run.
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(tables))
        files.insert(entry.path());
    for (const auto& file : files) {
        const std::string name = file.stem();
        const Json table = Json::parse(Files::readFile(file).value_or("")).value_or(Json());
        const Sheet sheet(name, Files::readFile(file).value_or(""));
        const std::string type = sheet.columns.empty() ? settingsType(name, table["values"]) : rowType(sheet);
        write(headers / (name + ".h"),
            "// Made from content/tables/" + name + ".json: " + table["about"].plain()
                + "\n#pragma once\n\n#include \"data/Table.h\"\n\n" + type
                + "\ntemplate <> inline constexpr std::string_view tableName<" + name + "> = \"" + name
                + "\";\n");
        includes += "#include \"data/" + name + ".h\"\n";
        if (!sheet.columns.empty()) {
            // The hash of its name places a table, so a new one doesn't push others into another
            // source, as counting them off would.
            std::string& source = sources[std::hash<std::string>()(name) % sources.size()];
            source += "#include \"data/" + name + ".h\"\n";
            source += "template std::unique_ptr<const Tables::Loaded> Tables::readTable<" + name
                + ">(const std::string&);\ntemplate std::shared_ptr<const void> Tables::makeUnknown<" + name
                + ">(const void*, int64_t);\n";
            // Settings have a header and stand among the includes, but not in the tuple, which is
            // for row types alone.
            names += (names.empty() ? "" : ", ") + name;
        }
    }
    write(headers / "AllTables.h",
        "// All row types, for who deals with every table.\n#pragma once\n\n" + includes
            + "\n#include <tuple>\n\nusing AllTables = std::tuple<" + names + ">;\n");
    // Sources without a table are written too: the set of files stays fixed, and one that has lost
    // its last table keeps no stale instantiation.
    for (size_t i = 0; i < sources.size(); i++)
        write(headers / ("tables_" + std::to_string(i) + ".cpp"),
            "#include \"data/ReadTable.h\"\n" + sources[i]);
    return 0;
}
