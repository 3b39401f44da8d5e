/*
 * Gathers the faults of a content sheet by sheet, after those met while reading it. Each sheet has
 * its columns checked first, then is held against the sheet in use if there is one, then gives its
 * rows and at last itself to the registered rules. A complaint is only noted, so one run tells all
 * that these checks find.
 */
#include "data/Check.h"

namespace Tables {
namespace {

// The code that fills a text counts on its slots, "%s" or "#v1#".
int slotsIn(std::string_view text)
{
    int slots = 0;
    // Counts where slots begin: "#v1# and #v2#" gives 2, since the closing "#" has no "v" behind
    // it.
    for (size_t at = 0; at < text.size(); at++)
        slots += text.substr(at).starts_with("%s") || text.substr(at).starts_with("#v");
    return slots;
}

bool isEmpty(const Json& value)
{
    const std::string text = value.write();
    return text == "\"\"" || text == "{}" || text == "[]" || text == "null";
}

// Nobody gets past a list of names, levels or addresses that has become empty.
void checkValues(const Sheet& sheet, const Sheet& inUse, const ComplainOfColumn& complain)
{
    if (sheet.rows.empty() && !inUse.rows.empty())
        complain("rows", "there must be some, as in the table in use");
    // What follows is for sheets that declare no columns and aren't texts. Their values stand
    // under "text".
    if (!inUse.columns.empty() || inUse.name.starts_with("texts/"))
        return;
    for (const Row& old : inUse.rows)
        if (const Row* row = sheet.find(old["id"]);
            !isEmpty(old["text"]) && (!row || isEmpty((*row)["text"])))
            complain(old["id"].plain(), "must have a value, as in the table in use");
}

void checkSuccessor(const Sheet& sheet, const Sheet& inUse, const ComplainOfColumn& complain)
{
    // The first word of a declaration. "int 1..3" may become "int 1..5", but "int" may not become
    // "[int]" or "int?".
    const auto form
        = [](const Column& column) { return column.declared.substr(0, column.declared.find(' ')); };
    for (const Column& old : inUse.columns) {
        const Column* column = sheet.column(old.name);
        if (!column || form(*column) != form(old))
            complain(old.name, "must be " + form(old) + " as in the table in use");
    }
    // Goes by the rows in use: a new row has nothing to be compared with, and a dropped one isn't
    // complained of here.
    for (const Row& old : inUse.rows)
        if (const Row* row = sheet.find(old["id"]))
            for (const auto& [column, text] : old.members())
                if (slotsIn((*row)[column].text()) != slotsIn(text.text()))
                    complain(column,
                        "row " + old["id"].plain() + " must have the slots of \"" + text.plain() + '"');
}

}

Rule::Rule(Test test)
    : Rule("", test)
{
}

Rule::Rule(std::string_view table, Test test)
    : table(table)
    , test(test)
{
    all().push_back(this);
}

std::vector<const Rule*>& Rule::all()
{
    // Made at the first call, so a Rule that is a global in another file can register whatever the
    // order in which globals are set up. The list holds pointers, so a Rule must outlive the
    // checks.
    static std::vector<const Rule*> rules;
    return rules;
}

std::vector<Fault> check(const Content& content, const Content* inUse)
{
    std::vector<Fault> faults = content.unreadable;
    for (const auto& [name, sheet] : content.sheets) {
        const auto complainOfTable = [&](std::string_view column, const std::string& text) {
            faults.push_back({fileOf(name), 0, std::string(column) + ": " + text});
        };
        const auto complainOfRow = [&](const Row& row, std::string_view column, const std::string& text) {
            const std::string place = row ? "row " + row["id"].plain() + ", " : "";
            faults.push_back(
                {fileOf(name), row ? sheet.lineOf(row) : 0, place + std::string(column) + ": " + text});
        };

        checkColumns(sheet, content, complainOfTable);
        if (const Sheet* old = inUse ? inUse->sheet(name) : nullptr) {
            checkSuccessor(sheet, *old, complainOfTable);
            checkValues(sheet, *old, complainOfTable);
        }
        for (size_t i = 0; i < sheet.rows.size() && !sheet.columns.empty(); i++) {
            const Row& row = sheet.rows[i];
            // Equal ids are a fault too, as a search by halves needs ids that strictly rise.
            if (i && row["id"].integer() <= sheet.rows[i - 1]["id"].integer())
                complainOfRow(row, "id", "ids must rise from row to row");
            checkRow(sheet, row, content,
                [&](std::string_view column, const std::string& text) { complainOfRow(row, column, text); });
        }
        for (const Rule* rule : Rule::all())
            if (rule->table.empty() || rule->table == name)
                rule->test(sheet, content, complainOfRow);
    }
    return faults;
}

}
