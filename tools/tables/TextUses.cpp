/*
 * Searches code and layouts as plain text, without parsing them, for quoted "@Key" words and for
 * includes of table headers. checkTextUses walks the folder and gives each file to checkFile and
 * checkTables. These report an offset in the text through complain, which turns it into a line and
 * adds the fault to one list, so a fault doesn't stop the search.
 */
#include "TextUses.h"

#include "engine/Files.h"

using namespace Tables;

namespace {

// A text may leave out values that its place shows already.
int slotsOf(std::string_view text)
{
    // The highest slot counts, not how many there are: "#v1# of #v3#" gives 3, as the third value
    // has to be passed anyway. The search goes down from 9 and ends at 0 for a text without slots.
    int slots = 9;
    while (slots && text.find("#v" + std::to_string(slots) + "#") == std::string_view::npos)
        slots--;
    return slots;
}

// The values behind the key in show_tip_label("@Key", first, second); rest begins behind the key.
int valuesBehind(std::string_view rest)
{
    // For the rest ", name, max(a, b))" this gives 2. The comma inside max stands at depth 1 and
    // doesn't count, and the last bracket takes depth to -1, which ends the call and the loop.
    int values = 0, depth = 0;
    for (size_t i = 0; i < rest.size() && depth >= 0; i++) {
        // A string is skipped whole, so its commas and brackets don't count. A backslash takes the
        // next character with it, so an escaped quote doesn't end the string.
        if (rest[i] == '"')
            while (++i < rest.size() && rest[i] != '"')
                i += rest[i] == '\\';
        else if (std::string_view("([{").find(rest[i]) != std::string_view::npos)
            depth++;
        else if (std::string_view(")]}").find(rest[i]) != std::string_view::npos)
            depth--;
        else if (rest[i] == ',' && depth == 0)
            values++;
    }
    return values;
}

void checkFile(
    std::string_view code, const Content& content, const std::function<void(size_t, std::string)>& complain)
{
    for (size_t at = 0; (at = code.find("\"@", at)) != std::string_view::npos;) {
        const size_t start = at + 2, end = code.find('"', start);
        const std::string key(code.substr(start, end - start));
        const std::string_view before = code.substr(0, at);
        // Just a key written directly behind one of these two calls has its values counted.
        // Elsewhere it is enough that the text exists.
        const bool isFilled = before.ends_with("getLanguageString(") || before.ends_with("show_tip_label(");
        // Moves on before the continue below, since the loop has no step of its own.
        at = end + 1;
        if (key.empty()
            || !std::ranges::all_of(key, [](unsigned char c) { return std::isalnum(c) || c == '_'; }))
            continue;
        const auto text = content.texts.find(key);
        if (text == content.texts.end())
            complain(start, "there is no text @" + key);
        else if (const int slots = slotsOf(text->second), values = valuesBehind(code.substr(at));
                 isFilled && slots != values)
            complain(start,
                "@" + key + " has " + std::to_string(slots) + " slots, gets " + std::to_string(values)
                    + " values");
    }
}

// A header made for a table outlives it, and then the table is missed only while the game runs.
void checkTables(
    std::string_view code, const Content& content, const std::function<void(size_t, std::string)>& complain)
{
    const std::string_view include = "#include \"data/data_";
    for (size_t at = 0; (at = code.find(include, at)) != std::string_view::npos;) {
        // Steps back over "data_", which belongs to the table's name: "data/data_x.h" asks for the
        // table data_x.
        const size_t name = at + include.size() - 5;
        at = code.find(".h\"", name);
        const std::string table(code.substr(name, at - name));
        if (!content.sheet(table) && table != "data_langinfo")  // Its texts stand in files of their own.
            complain(name, "there is no table " + table);
    }
}

}

std::vector<Fault> checkTextUses(const std::filesystem::path& folder, const Content& content)
{
    std::vector<Fault> faults;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string name = entry.path();
        const bool isRead = name.ends_with(".cpp") || name.ends_with(".h") || name.ends_with(".layout");
        if (name.ends_with("Test.cpp") || !isRead)
            continue;
        const std::string text = Files::readFile(entry).value_or("");
        const auto complain = [&](size_t at, std::string fault) {
            // The line breaks before the place, plus one, so the first line is 1.
            faults.push_back(
                {name, int(std::count(text.begin(), text.begin() + at, '\n')) + 1, std::move(fault)});
        };
        checkFile(text, content, complain);
        checkTables(text, content, complain);
    }
    return faults;
}
