#include "data/Check.h"

#include <algorithm>
#include <limits>

namespace Tables {
namespace {

std::string describe(const Kind& kind)
{
    static const char* const names[] = {"a whole number", "a number", "a text", "true or false",
        "a picture's name", "a hook [wave, [dramas]] or [wave, number, [dramas]]", "a list"};
    return names[kind.basic] + (kind.instead ? " or " + std::to_string(*kind.instead) : std::string());
}

// One value against its column. Complaints begin with the value, so that they can be searched for.
class ValueCheck {
public:
    ValueCheck(const Column& column, const Content& content, const Rule::Complain& complain)
        : m_column(column)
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
            if (value.kind != Value::Text)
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
    const Content& m_content;
    const Rule::Complain& m_complain;
    const Sheet* m_target;
};

void checkColumns(const Sheet& sheet, const Content& content, const Rule::Complain& complain)
{
    for (const Column& column : sheet.columns) {
        if (!column.target.empty() && !content.sheet(column.target))
            complain(column.name, "there is no table " + column.target);
        if (!column.standard.empty())
            ValueCheck(column, content, complain).check(Value::read(column.standard), column.kind);
    }
}

void checkRow(const Sheet& sheet, const Row& row, const Content& content, const Rule::Complain& complain)
{
    for (const std::string& key : row.keys)
        if (!sheet.column(key))
            complain(key, "the table has no such column");
    for (const Column& column : sheet.columns) {
        if (const Value& value = row[column.name])
            ValueCheck(column, content, complain).check(value, column.kind);
        else if (!column.optional && column.standard.empty())
            complain(column.name, "is missing (" + column.declared + ")");
    }
}

void checkSuccessor(const Sheet& sheet, const Sheet& inUse, const Rule::Complain& complain)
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
    unreadable.push_back({"tables/" + name + ".json", 0, error.what()});
}

void Content::addTexts(std::string room, std::string text)
try {
    const Value all = Value::read(text);
    for (size_t i = 0; i < all.size(); i++)
        if (!texts.try_emplace(all.keys[i], all.entries[i].text).second)
            unreadable.push_back(
                {"texts/" + room + ".json", 0, all.keys[i] + " stands in another file or line too"});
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
        const std::string file = "tables/" + name + ".json";
        const auto complain = [&](std::string_view column, const std::string& text) {
            faults.push_back({file, 0, std::string(column) + ": " + text});
        };
        checkColumns(sheet, content, complain);
        if (const Sheet* old = inUse ? inUse->sheet(name) : nullptr)
            checkSuccessor(sheet, *old, complain);

        std::int64_t before = std::numeric_limits<std::int64_t>::min();
        for (const Row& row : sheet.rows) {
            const std::int64_t id = row["id"].integer();
            const Rule::Complain complainOfRow = [&](std::string_view column, const std::string& text) {
                faults.push_back({file, sheet.lineOf(row),
                    "row " + std::to_string(id) + ", " + std::string(column) + ": " + text});
            };
            if (id <= before)
                complainOfRow("id", "ids must rise from row to row");
            before = id;
            checkRow(sheet, row, content, complainOfRow);
            for (const Rule* rule : Rule::all())
                if (rule->table == name)
                    rule->test(row, content, complainOfRow);
        }
    }
    return faults;
}

}
