// Checks the data tables, looks rows up, and writes their row types for C++.
#include "RowTypes.h"
#include "TextUses.h"
#include "data/Check.h"
#include "engine/Files.h"

#include <iostream>

using namespace Tables;

namespace {

const char usage[]
    = R"(tables check                     whether tables and texts fit together, and what they name has been made
tables check CONTENT [FRAMES]    the same of another folder; FRAMES is the res/frames.json made for it
tables show ID|WORD [TABLE]      the rows with this id, or with the word in one of their texts
tables code TABLES HEADERS       writes the C++ types of the rows
)";

// Used for a plain "tables check", and only when the file exists.
const char made[] = "build/content/res/frames.json";

// A fault that many rows share is told a few times only.
void printFaults(const std::vector<Fault>& faults)
{
    const int enough = 5;
    std::map<std::string, int> seen;
    for (const Fault& fault : faults) {
        // Rows differ in what stands before the comma, so the sort is the file with the part from
        // there to the colon: "id 7, price: too high" and "id 8, price: too low" are both "
        // price". Without a comma, find() + 1 wraps to 0 and the sort begins at the start of the
        // text.
        const size_t column = fault.text.find(", ") + 1;
        const std::string sort = fault.file + fault.text.substr(column, fault.text.find(':') - column);
        // Counts on past the limit, so that eight alike print five lines and then "3 more like
        // these".
        if (++seen[sort] <= enough)
            std::cout << fault.file << ':' << (fault.line ? std::to_string(fault.line) + ": " : " ")
                      << fault.text << '\n';
    }
    for (const auto& [sort, count] : seen)
        if (count > enough)
            std::cout << sort << ": " << count - enough << " more like these\n";
}

int checkFolder(const std::string& folder, const std::filesystem::path& frames)
{
    Content content = Content::readFolder(folder);
    // Pictures and files have to be in the content before check() looks at it.
    if (!frames.empty()) {
        content.addPictures(Files::readFile(frames).value_or(""));
        content.addFiles(frames.parent_path());
    }
    std::vector<Fault> faults = check(content);
    // Also true when there are no sheets at all, so an empty or mistaken folder doesn't pass as
    // faultless.
    if (std::ranges::all_of(content.sheets, [](const auto& sheet) { return sheet.second.columns.empty(); }))
        faults.push_back({"tables", 0, "there is no table in this folder"});
    // These faults name files within the folder. Those of checkTextUses carry their path already,
    // so they are added only after this loop.
    for (Fault& fault : faults)
        fault.file = folder + '/' + fault.file;
    const std::filesystem::path own = folder;
    // For "content" these are client and server beside it and content/layouts. One that doesn't
    // exist is passed over, so a folder with tables alone can be checked.
    for (const auto& users : {own.parent_path() / "client", own.parent_path() / "server", own / "layouts"})
        if (std::filesystem::exists(users))
            std::ranges::move(checkTextUses(users, content), std::back_inserter(faults));

    size_t tables = 0, rows = 0;
    for (const auto& [name, sheet] : content.sheets) {
        // Settings, which have no columns, count neither as tables nor with rows.
        tables += !sheet.columns.empty();
        rows += sheet.columns.empty() ? 0 : sheet.rows.size();
    }
    std::cout << tables << " tables with " << rows << " rows, " << content.texts.size()
              << " texts: " << faults.size() << " faults\n";
    printFaults(faults);
    return faults.empty() ? 0 : 1;
}

// The id has to match whole, but a text only has to contain the word: "12" doesn't find the id
// 123, yet finds a text with 123 in it.
bool matches(const Row& row, std::string_view wanted)
{
    if (row["id"].plain() == wanted)
        return true;
    for (const auto& [column, value] : row.members())
        if (value.text().find(wanted) != std::string_view::npos)
            return true;
    return false;
}

// The table may be given by a part of its name. The empty default is part of every name, so
// without it all sheets are searched.
int show(const std::string& wanted, std::string_view table)
{
    const Content content = Content::readFolder("content");
    int found = 0;
    for (const auto& [name, sheet] : content.sheets)
        for (const Row& row : sheet.rows)
            if (name.find(table) != std::string::npos && matches(row, wanted)) {
                std::cout << name << ' ' << row.write() << '\n';
                found++;
            }
    return found ? 0 : 1;
}

}

int main(int count, char** arguments)
try {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    // Without the made file this falls through to the next line, which checks "content" without
    // pictures.
    if (words == std::vector<std::string>{"check"} && std::filesystem::exists(made))
        return checkFolder("content", made);
    if (!words.empty() && words[0] == "check" && words.size() <= 3)
        return checkFolder(words.size() > 1 ? words[1] : "content", words.size() > 2 ? words[2] : "");
    if (!words.empty() && words[0] == "show" && (words.size() == 2 || words.size() == 3))
        return show(words[1], words.size() == 3 ? words[2] : "");
    if (!words.empty() && words[0] == "code" && words.size() == 3)
        return writeRowTypes(words[1], words[2]);
    std::cerr << usage;
    return 2;
} catch (const BadTable& error) {
    // Ends with 2, as wrong usage does; 1 is kept for faults found and for a search without a
    // result.
    std::cerr << error.what() << '\n';
    return 2;
}
