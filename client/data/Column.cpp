/*
 * Turns the declaration of a column, such as "[int] 1..9 -> data_b = [1]", into a Column.
 * readColumn moves one Reader from left to right, and each part that is found is taken off the
 * front, so the parts must come in the order in which it asks for them. The type is read by
 * readKind, which calls itself for lists. Anything not understood throws BadTable with the name of
 * the column.
 */
#include "data/Column.h"

#include <charconv>
#include <map>
#include <utility>

namespace Tables {
namespace {

class Reader {
public:
    explicit Reader(std::string_view text)
        : m_left(text)
    {
    }

    // Without a match only blanks are skipped, so callers can try one sign after another.
    bool take(std::string_view sign)
    {
        skipSpace();
        if (!m_left.starts_with(sign))
            return false;
        m_left.remove_prefix(sign.size());
        return true;
    }

    std::string word()
    {
        skipSpace();
        // Stops before the signs that may follow a type, so "int?" gives "int" and leaves "?" to
        // be taken.
        const size_t end = std::min(m_left.find_first_of(" |]?"), m_left.size());
        const std::string result(m_left.substr(0, end));
        m_left.remove_prefix(end);
        return result;
    }

    std::optional<double> number()
    {
        skipSpace();
        // "1..5" must not be read as "1." and ".5".
        const size_t dots = m_left.find("..");
        double value;
        const auto [end, error]
            = std::from_chars(m_left.data(), m_left.data() + std::min(dots, m_left.size()), value);
        // No number here is no error. At "-> data_b" the "-" has no digit behind it, and the arrow
        // is left for the next step.
        if (error != std::errc())
            return {};
        m_left.remove_prefix(end - m_left.data());
        return value;
    }

    std::string rest()
    {
        skipSpace();
        return std::string(std::exchange(m_left, {}));
    }

    bool atEnd()
    {
        skipSpace();
        return m_left.empty();
    }

private:
    void skipSpace() { m_left.remove_prefix(std::min(m_left.find_first_not_of(' '), m_left.size())); }

    std::string_view m_left;
};

Kind readKind(Reader& reader)
{
    Kind kind;
    if (reader.take("[")) {
        kind.basic = Kind::List;
        // Reads "[[int]]" from outside inwards: each level holds just one kind, that of all its
        // entries.
        kind.entry = {readKind(reader)};
        if (!reader.take("]"))
            throw BadTable("a list isn't closed");
    } else {
        static const std::map<std::string, Kind::Basic> names = {{"int", Kind::Int}, {"real", Kind::Real},
            {"text", Kind::Text}, {"bool", Kind::Bool}, {"picture", Kind::Picture}, {"hook", Kind::Hook}};
        const std::string word = reader.word();
        const auto found = names.find(word);
        if (found == names.end())
            throw BadTable("no such type: " + word);
        kind.basic = found->second;
    }
    while (reader.take("|")) {
        if (reader.take("0"))
            kind.instead = 0;
        else if (reader.take("1"))
            kind.instead = 1;
        else {
            const Kind::Basic other = readKind(reader).basic;
            // "[int]|int" allows an entry without its brackets. The inner kind must match, so
            // "[int]|text" throws.
            if (kind.basic == Kind::List && other == kind.entry[0].basic)
                kind.bare = true;
            else if (kind.basic == Kind::Text && other == Kind::Int)
                kind.orNumber = true;
            else
                throw BadTable("only a list's entry, a text's number, 0 or 1 may stand behind |");
        }
    }
    return kind;
}

const Kind& innermost(const Kind& kind)
{
    return kind.basic == Kind::List ? innermost(kind.entry[0]) : kind;
}

}

Column readColumn(std::string_view name, std::string_view declared)
try {
    Column column;
    column.name = name;
    column.declared = declared;
    Reader reader(declared);
    column.kind = readKind(reader);
    column.optional = reader.take("?");
    const Kind::Basic basic = innermost(column.kind).basic;
    if (basic == Kind::Picture && !reader.atEnd())
        column.picture = reader.word();
    if (const auto least = reader.number()) {
        column.least = least;
        if (!reader.take(".."))
            throw BadTable("a range is written A..B");
        // The upper end may be left out: "1.." has no most. The lower end may not, as "..5" isn't
        // read as a number and ends in the complaint below.
        column.most = reader.number();
    }
    if (reader.take("->")) {
        column.zeroPoints = !reader.take("?");
        if (reader.take("thing(")) {
            column.thing = reader.word();
            // The word ends at a blank, not at the bracket, so "thing(type)" leaves "type)" here
            // and the last letter has to go.
            column.thing.pop_back();
        } else
            column.target = reader.word();
    } else if (basic == Kind::Hook)
        column.target = "data_drama_drama";
    if (reader.take("="))
        column.standard = reader.rest();
    if (!reader.atEnd())
        throw BadTable("don't understand \"" + reader.rest() + "\"");
    return column;
} catch (const BadTable& error) {
    throw BadTable("column " + std::string(name) + ", \"" + std::string(declared) + "\": " + error.what());
}

}
