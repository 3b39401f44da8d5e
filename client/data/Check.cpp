#include "data/Check.h"

#include <algorithm>

namespace Tables {
namespace {

using Complain = std::function<void(std::string_view column, const std::string& text)>;

std::string fileOf(const std::string& sheet)
{
    return (sheet.starts_with("texts/") ? "" : "tables/") + sheet + ".json";
}

std::string describe(const Kind& kind)
{
    static const char* const names[] = {"a whole number", "a number", "a text", "true or false",
        "a picture's name", "a hook [wave, [dramas]] or [wave, number, [dramas]]", "a list"};
    return names[kind.basic] + (kind.instead ? " or " + std::to_string(*kind.instead) : std::string());
}

// One value against its column. Complaints begin with the value, so that they can be searched for.
class ValueCheck {
public:
    ValueCheck(const Column& column, const Row& row, const Content& content, const Complain& complain)
        : m_column(column)
        , m_row(row)
        , m_content(content)
        , m_complain(complain)
        , m_target(content.sheet(column.target))
    {
    }

    void check(const Value& value, const Kind& kind) const
    {
        if (kind.instead && value.kind == Value::Int && value.number == *kind.instead)
            return;
        switch (kind.basic) {
        case Kind::List:
            if (value.kind == Value::List)
                for (const Value& entry : value.entries)
                    check(entry, kind.entry[0]);
            else if (kind.bare)
                check(value, kind.entry[0]);
            else
                wrongKind(value, kind);
            return;
        case Kind::Int:
            value.kind == Value::Int ? checkNumber(value) : wrongKind(value, kind);
            return;
        case Kind::Real:
            value.kind == Value::Int || value.kind == Value::Real ? checkNumber(value)
                                                                  : wrongKind(value, kind);
            return;
        case Kind::Text:
            if (value.kind != Value::Text && !(kind.orNumber && value.kind == Value::Int))
                wrongKind(value, kind);
            return;
        case Kind::Bool:
            if (value.kind != Value::Bool)
                wrongKind(value, kind);
            return;
        case Kind::Picture:
            value.kind == Value::Text ? checkPicture(value) : wrongKind(value, kind);
            return;
        case Kind::Hook:
            checkHook(value, kind);
            return;
        }
    }

private:
    void wrongKind(const Value& value, const Kind& kind) const
    {
        complain(value.json() + " must be " + describe(kind));
    }

    void checkNumber(const Value& value) const
    {
        if ((m_column.least && value.number < *m_column.least)
            || (m_column.most && value.number > *m_column.most))
            complain(value.json() + " is out of range (" + m_column.declared + ")");
        checkPointer(value);
    }

    void checkPointer(const Value& value) const
    {
        if (m_target && !m_target->find(value.integer()) && (m_column.zeroPoints || value.number != 0))
            complain(value.json() + " has no row in " + m_target->name);
    }

    void checkPicture(const Value& value) const
    {
        std::string name = m_column.picture;
        if (name.starts_with("thing/")) {
            const std::int64_t kind = m_row["type"].integer();
            name.replace(0, 5, kind <= 4 || kind == 9 || kind == 10 ? "equip" : "items");
        }
        if (const size_t star = name.find('*'); star != std::string::npos)
            name.replace(star, 1, value.text);
        if (!m_content.hasPicture(name))
            complain("no picture " + name);
    }

    void checkHook(const Value& value, const Kind& kind) const
    {
        const size_t last = value.size() - 1;
        if (value.kind != Value::List || value.size() < 2 || value.size() > 3
            || value[last].kind != Value::List || value[0].kind != Value::Int
            || value[last - 1].kind != Value::Int)
            return wrongKind(value, kind);
        for (const Value& drama : value[last].entries)
            checkPointer(drama);
    }

    void complain(const std::string& text) const { m_complain(m_column.name, text); }

    const Column& m_column;
    const Row& m_row;
    const Content& m_content;
    const Complain& m_complain;
    const Sheet* m_target;
};

// What a player can have is named by a kind and an id. A hero's soul and a pet's pieces bear the whole's id.
void checkThing(const Value& kind, const Value& id, const Content& content,
    const std::function<void(const std::string&)>& complain)
{
    if (id.kind == Value::List) {
        for (size_t i = 0; i < id.size(); i++)
            checkThing(kind.kind == Value::List ? kind[i] : kind, id[i], content, complain);
        return;
    }
    const std::int64_t number = kind.integer();
    const auto mustBeIn = [&](std::string_view table) {
        if (content.sheet(table) && !content.find(table, id.integer()))
            complain(
                id.json() + " of kind " + std::to_string(number) + " has no row in " + std::string(table));
    };
    if (number == 5 || number == 8)
        mustBeIn("data_card_card");
    if (number == 13 || number == 14)
        mustBeIn("data_pet_pet");
    if (number != 8 && number != 14)
        mustBeIn("data_item_item");
}

void checkColumns(const Sheet& sheet, const Content& content, const Complain& complain)
{
    for (const Column& column : sheet.columns) {
        if (!column.target.empty() && !content.sheet(column.target))
            complain(column.name, "there is no table " + column.target);
        if (!column.standard.empty())
            ValueCheck(column, {}, content, complain).check(Value::read(column.standard), column.kind);
    }
}

void checkRow(const Sheet& sheet, const Row& row, const Content& content, const Complain& complain)
{
    for (const std::string& key : row.keys)
        if (!sheet.column(key))
            complain(key, "the table has no such column");
    for (const Column& column : sheet.columns) {
        const Value& value = row[column.name];
        if (value)
            ValueCheck(column, row, content, complain).check(value, column.kind);
        else if (!column.optional && column.standard.empty())
            complain(column.name, "is missing (" + column.declared + ")");
        if (value && !column.thing.empty())
            checkThing(row[column.thing], value, content,
                [&](const std::string& text) { complain(column.name, text); });
    }
}

void checkSuccessor(const Sheet& sheet, const Sheet& inUse, const Complain& complain)
{
    const auto form
        = [](const Column& column) { return column.declared.substr(0, column.declared.find(' ')); };
    for (const Column& old : inUse.columns) {
        const Column* column = sheet.column(old.name);
        if (!column || form(*column) != form(old))
            complain(old.name, "must be " + form(old) + " as in the table in use");
    }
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
    static std::vector<const Rule*> rules;
    return rules;
}

void Content::addTable(std::string name, std::string text)
try {
    sheets.insert_or_assign(name, Sheet(name, std::move(text)));
} catch (const BadTable& error) {
    unreadable.push_back({fileOf(name), 0, error.what()});
}

void Content::addTexts(const std::string& room, std::string text)
try {
    const std::string name = "texts/" + room;
    const Sheet& sheet = sheets.insert_or_assign(name, Sheet(name, std::move(text))).first->second;
    for (const Row& row : sheet.rows)
        if (!texts.try_emplace(row["id"].text, row["text"].text).second)
            unreadable.push_back(
                {fileOf(name), sheet.lineOf(row), row["id"].text + " stands in another place too"});
} catch (const BadTable& error) {
    unreadable.push_back({"texts/" + room + ".json", 0, error.what()});
}

void Content::addPictures(std::string framesJson)
{
    const Value frames = Value::read(framesJson);
    m_pictures.emplace(frames["frames"].keys.begin(), frames["frames"].keys.end());
}

const Sheet* Content::sheet(std::string_view name) const
{
    const auto found = sheets.find(name);
    return found == sheets.end() ? nullptr : &found->second;
}

const Row* Content::find(std::string_view table, std::int64_t id) const
{
    const Sheet* const found = sheet(table);
    return found ? found->find(id) : nullptr;
}

std::vector<Fault> check(const Content& content, const Content* inUse)
{
    std::vector<Fault> faults = content.unreadable;
    for (const auto& [name, sheet] : content.sheets) {
        const std::string file = fileOf(name);
        const auto complainOfTable = [&](std::string_view column, const std::string& text) {
            faults.push_back({file, 0, std::string(column) + ": " + text});
        };
        const auto complainOfRow = [&](const Row& row, std::string_view column, const std::string& text) {
            faults.push_back({file, sheet.lineOf(row),
                "row " + row["id"].json() + ", " + std::string(column) + ": " + text});
        };

        checkColumns(sheet, content, complainOfTable);
        if (const Sheet* old = inUse ? inUse->sheet(name) : nullptr)
            checkSuccessor(sheet, *old, complainOfTable);
        for (const Row& row : sheet.rows) {
            const Complain complain
                = [&](std::string_view column, const std::string& text) { complainOfRow(row, column, text); };
            if (sheet.columns.empty())
                continue;
            if (&row != &sheet.rows.front() && row["id"].integer() <= (&row)[-1]["id"].integer())
                complain("id", "ids must rise from row to row");
            checkRow(sheet, row, content, complain);
        }
        for (const Rule* rule : Rule::all())
            if (rule->table.empty() || rule->table == name)
                rule->test(sheet, content, complainOfRow);
    }
    return faults;
}

}
