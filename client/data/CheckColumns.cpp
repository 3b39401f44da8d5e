/*
 * Holds the columns of a table and the values of its rows against what the columns declare.
 * checkColumns looks at the declarations themselves, including their standard values; checkRow
 * then passes each value of a row to a ValueCheck, which walks down into lists and ends at single
 * numbers, texts, pictures or hooks. Columns that name things a player can have go through
 * checkThing as well. Nothing stops at a fault: each goes to the caller's complain function.
 */
#include "data/Check.h"

namespace Tables {
namespace {

std::string describe(const Kind& kind)
{
    static const char* const names[] = {"a whole number", "a number", "a text", "true or false",
        "a picture's name", "a hook [wave, [dramas]] or [wave, number, [dramas]]", "a list"};
    // The words are picked by the number of the kind, so they must keep the order of Kind::Basic.
    // "int|0" reads "a whole number or 0".
    return names[kind.basic] + (kind.instead ? " or " + std::to_string(*kind.instead) : std::string());
}

// One value against its column. Complaints begin with the value, so that they can be searched for.
class ValueCheck {
public:
    // Most of this is held by reference, so a ValueCheck must not outlive the statement that makes
    // it.
    ValueCheck(const Column& column, const Row& row, const Content& content, const ComplainOfColumn& complain)
        : m_column(column)
        , m_row(row)
        , m_content(content)
        , m_complain(complain)
        , m_target(content.sheet(column.target))
    {
    }

    void check(const Json& value, const Kind& kind) const
    {
        const Json::Kind is = value.kind();
        const bool isInteger = is == Json::Kind::Integer;
        // The number behind "|" passes before all else, so neither range nor target applies to it.
        // In "[[int]|0] 0..9" the value [0,[1]] passes: 0 by this line, 1 as an entry in range.
        if (kind.instead && isInteger && value.integer() == *kind.instead)
            return;
        const auto must = [&](bool fits) {
            if (!fits)
                complain(value.write() + " must be " + describe(kind));
            return fits;
        };
        switch (kind.basic) {
        case Kind::List:
            // With "[int]|int" a plain 1 is checked like the entry of [1]. Without the "|int" it
            // must be a list.
            if (kind.bare && is != Json::Kind::List)
                check(value, kind.entry[0]);
            else if (must(is == Json::Kind::List))
                for (const Json& entry : value)
                    check(entry, kind.entry[0]);
            return;
        case Kind::Int:
        case Kind::Real:
            // A real may be written without a fraction, as 3, but an int may not be 3.5.
            if (must(isInteger || (kind.basic == Kind::Real && is == Json::Kind::Real)))
                checkNumber(value);
            return;
        case Kind::Text:
            must(is == Json::Kind::Text || (kind.orNumber && isInteger));
            return;
        case Kind::Bool:
            must(is == Json::Kind::Bool);
            return;
        case Kind::Picture:
            if (must(is == Json::Kind::Text))
                checkPicture(value);
            return;
        case Kind::Hook:
            // The dramas are the last entry in both forms, so [1,[5]] and [1,2,[5]] both look for
            // row 5.
            if (must(isHook(value)))
                for (const Json& drama : value[value.size() - 1])
                    checkPointer(drama);
            return;
        }
    }

private:
    static bool isHook(const Json& value)
    {
        const size_t size = value.size();
        return (size == 2 || size == 3) && value[0].kind() == Json::Kind::Integer
            && value[size - 2].kind() == Json::Kind::Integer && value[size - 1].kind() == Json::Kind::List;
    }

    void checkNumber(const Json& value) const
    {
        // In a list the range holds for each number, not for the length.
        if ((m_column.least && value.number() < *m_column.least)
            || (m_column.most && value.number() > *m_column.most))
            complain(value.write() + " is out of range (" + m_column.declared + ")");
        checkPointer(value);
    }

    void checkPointer(const Json& id) const
    {
        // A target table that doesn't exist is told once by checkColumns, so it is passed over
        // here instead of at each row. Declared with "->?", 0 points nowhere and passes; with "->"
        // it needs a row.
        if (m_target && !m_target->find(id.integer()) && (m_column.zeroPoints || id.integer() != 0))
            complain(id.write() + " has no row in " + m_target->name);
    }

    void checkPicture(const Json& value) const
    {
        if (value.text().empty())
            return;
        std::string name = m_column.picture;
        if (name.starts_with("thing/")) {
            const int64_t kind = m_row["type"].integer();
            // The numbers are those of ITEM_TYPE. Only "thing" is replaced and the slash stays:
            // kind 2 looks in equip/, 15 in hero/ and 7 in items/.
            const bool worn = kind <= 4 || kind == 9 || kind == 10, trueBody = kind == 15;
            name.replace(0, 5, worn ? "equip" : trueBody ? "hero" : "items");
        }
        if (const size_t star = name.find('*'); star != std::string::npos)
            name.replace(star, 1, value.text());
        if (!m_content.hasPicture(name))
            complain("no picture " + name);
    }

    void complain(const std::string& text) const { m_complain(m_column.name, text); }

    const Column& m_column;
    const Row& m_row;
    const Content& m_content;
    const ComplainOfColumn& m_complain;
    const Sheet* m_target;
};

// What a player can have is named by a kind and an id. A hero's soul and a pet's pieces bear the whole's id.
void checkThing(const Json& kind, const Json& id, const Content& content,
    const std::function<void(const std::string&)>& complain)
{
    if (id.kind() == Json::Kind::List) {
        // Lists are paired by place: kinds [7,8] with ids [1,2] ask for 7 with 1 and 8 with 2. A
        // single kind holds for all ids.
        for (size_t i = 0; i < id.size(); i++)
            checkThing(kind.kind() == Json::Kind::List ? kind[i] : kind, id[i], content, complain);
        return;
    }
    const int64_t number = kind.integer();
    const auto mustBeIn = [&](std::string_view table) {
        // A table that the content doesn't have at all is passed over.
        if (content.sheet(table) && !content.find(table, id.integer()))
            complain(id.write() + " of kind " + kind.write() + " has no row in " + std::string(table));
    };
    if (number == 5 || number == 8)
        mustBeIn("data_card_card");
    if (number == 13 || number == 14)
        mustBeIn("data_pet_pet");
    // The conditions overlap on purpose. Kind 5 needs a row in both data_card_card and
    // data_item_item, and 13 in both data_pet_pet and data_item_item, while 8 and 14 need no item.
    if (number != 8 && number != 14)
        mustBeIn("data_item_item");
}

}

void checkColumns(const Sheet& sheet, const Content& content, const ComplainOfColumn& complain)
{
    for (const Column& column : sheet.columns) {
        if (!column.target.empty() && !content.sheet(column.target))
            complain(column.name, "there is no table " + column.target);
        if (!column.thing.empty() && !sheet.column(column.thing))
            complain(column.name, "there is no column " + column.thing);
        if (column.standard.empty())
            continue;
        // A standard value belongs to no row, so an empty one is handed over; it lives until the
        // end of this statement, as long as the ValueCheck that refers to it.
        if (const std::optional<Json> standard = Json::parse(column.standard))
            ValueCheck(column, {}, content, complain).check(*standard, column.kind);
        else
            complain(column.name, "its standard value isn't well-formed JSON");
    }
}

void checkRow(const Sheet& sheet, const Row& row, const Content& content, const ComplainOfColumn& complain)
{
    for (const auto& [name, value] : row.members())
        if (!sheet.column(name))
            complain(name, "the table has no such column");
    for (const Column& column : sheet.columns) {
        const Json& value = row[column.name];
        // A missing value is fine if the column is optional or has a standard value, which
        // checkColumns has already looked at.
        if (value)
            ValueCheck(column, row, content, complain).check(value, column.kind);
        else if (!column.optional && column.standard.empty())
            complain(column.name, "is missing (" + column.declared + ")");
        if (value && !column.thing.empty())
            checkThing(row[column.thing], value, content,
                [&](const std::string& text) { complain(column.name, text); });
    }
}

}
