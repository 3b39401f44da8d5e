/*
 * Turns a table's JSON, parsed by simdjson, into row members. The reader keeps a stack of open
 * objects, each with a place that only moves forward; a row's fields() offers its columns by name,
 * and the one that stands at the place is converted by a fillFrom and stepped over. Columns that
 * the JSON lacks keep their standard value. openRows() or openValues() must come before anything
 * is read, and a value of the wrong type throws.
 */
#include "data/Row.h"

#include <simdjson.h>

namespace Tables {
namespace {

using simdjson::dom::element;

// simdjson gives whole numbers in 64 bits. The unnamed flag matters only to texts and lists, but
// all overloads take it so that the templates below can call them alike.
void fillFrom(element value, int& member, bool)
{
    member = int(int64_t(value));
}

void fillFrom(element value, double& member, bool)
{
    member = value;
}

void fillFrom(element value, bool& member, bool)
{
    member = value;
}

// A text may be written as a whole number: 12 gives "12". 0 gives "0", or "" where zeroIsNothing.
void fillFrom(element value, std::string& member, bool zeroIsNothing)
{
    if (value.is_string())
        member = std::string_view(value);
    else if (const int64_t number = value; number || !zeroIsNothing)
        member = std::to_string(number);
    else
        member.clear();
}

// Comes as [wave, dramas] or [wave, number, dramas], the dramas always last: [2, 5, [101, 102]]
// sets number to 5, while [2, [101]] leaves it at 0.
void fillFrom(element value, Hook& hook, bool)
{
    const simdjson::dom::array parts = value;
    hook.wave = int(int64_t(parts.at(0)));
    if (parts.size() == 3)
        hook.number = int(int64_t(parts.at(1)));
    for (const element drama : simdjson::dom::array(parts.at(parts.size() - 1)))
        hook.dramas.push_back(int(int64_t(drama)));
}

// A bare value makes a list of one: 7 gives {7}. A bare 0 gives an empty list where zeroIsNothing.
// Lists in lists follow the same rule at each level, so there [0, 3] gives {{}, {3}}.
template <class T> void fillFrom(element value, Values<T>& member, bool zeroIsNothing)
{
    member.clear();  // A column's standard value gives way.
    if (value.is_array()) {
        const simdjson::dom::array entries = value;
        member.reserve(entries.size());
        for (const element entry : entries)
            fillFrom(entry, member.emplace_back(), zeroIsNothing);
    } else if (!zeroIsNothing || !value.is_int64() || int64_t(value) != 0)
        fillFrom(value, member.emplace_back(), zeroIsNothing);
}

// A column that is present always sets the optional, even if to an empty text or list; only one
// left out keeps it unset.
template <class T> void fillFrom(element value, std::optional<T>& member, bool zeroIsNothing)
{
    fillFrom(value, member.emplace(), zeroIsNothing);
}

}

struct RowReader::Json {
    // An object whose members are being read in turn.
    struct Object {
        simdjson::dom::object::iterator at, end;
        bool advanced = false;

        explicit Object(simdjson::dom::object object)
            : at(object.begin())
            , end(object.end())
        {
        }
    };

    // Its memory serves one table after the other.
    static simdjson::dom::parser& parser()
    {
        // A parsed document lives in its parser's memory, so the next parse on a thread ends the
        // document before it. Use one RowReader at a time on each thread; others have parsers of
        // their own.
        thread_local simdjson::dom::parser parser;
        return parser;
    }

    simdjson::dom::element document;
    simdjson::dom::array rows;
    std::optional<simdjson::dom::array::iterator> row;  // None before openRows().
    std::vector<Object> open;  // The innermost is the last.
};

RowReader::RowReader(const std::string& json)
    : m_json(std::make_unique<Json>())
{
    m_json->document = Json::parser().parse(json);
}

// Stands here because Json is complete only in this file, and unique_ptr needs that to delete it.
RowReader::~RowReader() = default;

size_t RowReader::openRows()
{
    m_json->rows = m_json->document["rows"];
    m_json->row = m_json->rows.begin();
    return m_json->rows.size();
}

void RowReader::openRow()
{
    // Whatever the last row left open goes, so that the new row is the only open object.
    m_json->open.clear();
    m_json->open.emplace_back(**m_json->row);
    // Moves on at once, so there may be no more calls than openRows() counted.
    ++*m_json->row;
}

void RowReader::openValues()
{
    m_json->open.emplace_back(m_json->document["values"]);
}

void RowReader::read(std::map<std::string, std::string, std::less<>>& texts)
{
    // The hint makes adding cheap when keys come sorted; in another order they still land right. A
    // key that is there already keeps its text.
    for (Json::Object& values = m_json->open.back(); values.at != values.end; ++values.at)
        texts.emplace_hint(texts.end(), values.at.key(), std::string_view(values.at.value()));
}

// Looks at the current member only, which is why fields() must offer columns in the order of the
// JSON to get by with one pass.
bool RowReader::isNext(std::string_view name) const
{
    const Json::Object& object = m_json->open.back();
    return object.at != object.end && object.at.key_equals(name);
}

void RowReader::advance()
{
    ++m_json->open.back().at;
    m_json->open.back().advanced = true;
}

// Says whether fields() must run again. After a pass that took something the place stays; after
// one that took nothing the member there is unknown and is skipped. With columns id and name,
// {"id", "x", "name"} takes three passes: id, then nothing, so x is skipped, then name.
bool RowReader::more()
{
    Json::Object& object = m_json->open.back();
    if (object.at != object.end && !std::exchange(object.advanced, false))
        ++object.at;  // Over a column that this client doesn't know.
    return object.at != object.end;
}

void RowReader::enter()
{
    m_json->open.emplace_back(m_json->open.back().at.value());
}

void RowReader::leave()
{
    // Closed first, since advance() moves the innermost object, which must now be the one that
    // holds the member.
    m_json->open.pop_back();
    advance();
}

// Defined here to keep simdjson out of the header, so a column of a new type needs a line in the
// list below, or linking fails.
template <class T> void RowReader::fill(T& member, bool zeroIsNothing)
{
    fillFrom(m_json->open.back().at.value(), member, zeroIsNothing);
    advance();
}

// Every type that a column can have.
template void RowReader::fill(int&, bool);
template void RowReader::fill(double&, bool);
template void RowReader::fill(bool&, bool);
template void RowReader::fill(std::string&, bool);
template void RowReader::fill(Values<int>&, bool);
template void RowReader::fill(Values<double>&, bool);
template void RowReader::fill(Values<std::string>&, bool);
template void RowReader::fill(Values<Hook>&, bool);
template void RowReader::fill(Values<Values<int>>&, bool);
template void RowReader::fill(Values<Values<double>>&, bool);
template void RowReader::fill(Values<Values<std::string>>&, bool);
template void RowReader::fill(Values<Values<Values<int>>>&, bool);
template void RowReader::fill(std::optional<int>&, bool);
template void RowReader::fill(std::optional<double>&, bool);
template void RowReader::fill(std::optional<std::string>&, bool);
template void RowReader::fill(std::optional<Values<int>>&, bool);
template void RowReader::fill(std::optional<Values<double>>&, bool);
template void RowReader::fill(std::optional<Values<std::string>>&, bool);
template void RowReader::fill(std::optional<Values<Values<int>>>&, bool);

}
