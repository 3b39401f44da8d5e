/*
 * Reads JSON files that people write and turns their slips into an Unfit that names the place.
 * json() parses a file; only when that fails does Proofreader walk through the text to find the
 * line. isWhole() compares what was written with what was understood, so that nothing is dropped
 * unnoticed. Slips from either way end in refuse(), which throws.
 */
#include "server/Written.h"

#include "engine/Files.h"
#include "server/Unfit.h"

#include <algorithm>
#include <stdexcept>

namespace {

// Finds where a text stops being JSON.
class Proofreader {
public:
    explicit Proofreader(std::string_view text)
        : m_text(text)
    {
    }
    // Called once parsing has failed. For {"a": 1 "b": 2} the walk stops behind the 1 and tells
    // that a comma or } should stand before "b": 2}. If the walk finds nothing to name, the text
    // is said to have odd signs.
    std::string fault()
    {
        if (value() && next() != '\0')
            expect("nothing more");
        // next() has skipped line ends by now, so a comma missing at the end of a line is told
        // with the line of the following sign.
        const auto line = 1 + std::ranges::count(m_text.substr(0, m_at), '\n');
        return "line " + std::to_string(line)
            + " is no JSON: " + (m_missing.empty() ? "odd signs" : m_missing);
    }

private:
    // Skips white space and shows the next sign without taking it. '\0' stands for the end of the
    // text.
    char next()
    {
        m_at = std::min(m_text.find_first_not_of(" \t\r\n", m_at), m_text.size());
        return m_at < m_text.size() ? m_text[m_at] : '\0';
    }
    bool expect(std::string_view what)
    {
        // Quotes the rest of the line. Without another line end the length becomes huge, and
        // substr cuts it to what is there.
        m_missing = std::string(what) + " should stand before \""
            + std::string(m_text.substr(m_at, m_text.find_first_of("\r\n", m_at) - m_at)) + '"';
        // Never true, so that a check can be written as "found || expect(...)".
        return false;
    }
    bool value()
    {
        const char first = next();
        if (first == '{')
            return values('}', [this] {
                // ++m_at steps over the colon; being above 0, it also lets the chain go on to the
                // value.
                return (next() == '"' || expect("a name in quotes")) && word()
                    && (next() == ':' || expect("a colon")) && ++m_at && value();
            });
        if (first == '[')
            return values(']', [this] { return value(); });
        return word();
    }
    // Reads a list or an object from its opening sign to its end; one reads a single entry. The
    // returned ++m_at steps over the closing sign and counts as true.
    bool values(char end, const auto& one)
    {
        m_at++;
        if (next() == end)
            return ++m_at;
        while (one()) {
            if (next() == end)
                return ++m_at;
            if (next() != ',')
                return expect(std::string("a comma or ") + end);
            // After a comma another entry has to follow, so {"a": 1,} fails with a name in quotes
            // expected before the }.
            m_at++;
        }
        return false;
    }
    bool word()  // A text, a number, true, false or null.
    {
        size_t end = m_at;
        if (next() == '"') {
            // A backslash takes the sign after it along, so \" doesn't end the text.
            for (end = m_at + 1; end < m_text.size() && m_text[end] != '"'; end++)
                end += m_text[end] == '\\';
            end++;
        } else {
            end = m_text.find_first_of(" \t\r\n,:]}", m_at);
        }
        // A text without its closing quote runs beyond the end and is cut back here; then parsing
        // it fails.
        end = std::min(end, m_text.size());
        // The parser itself judges each single piece, so the rules for numbers and escapes aren't
        // repeated here.
        if (!Json::parse(m_text.substr(m_at, end - m_at)))
            return expect("a value");
        m_at = end;
        return true;
    }

    std::string_view m_text;
    size_t m_at = 0;
    std::string m_missing;
};

// 8001 and "8001", 1 and true: people mix them, as servers do.
bool sameValue(const Json& written, const Json& understood)
{
    // A written true, false or null has to come back as exactly that: true for a price isn't taken
    // for 1.
    if (written.kind() == Json::Kind::Bool || written.kind() == Json::Kind::None)
        return written == understood;
    // A flag may be written as 1 or 0. A 2 is told as a slip, even if it was read as true.
    if (understood.kind() == Json::Kind::Bool)
        return written.plain() == (understood.truth() ? "1" : "0");
    return written.plain() == understood.plain();
}

}

std::optional<Json> Written::json(const std::filesystem::path& file)
{
    auto text = Files::readFile(file);
    if (!text) {
        std::error_code error;
        // Only a file that surely isn't there counts as none. When even that can't be found out,
        // the file is treated as closed to this user.
        if (!std::filesystem::exists(file, error) && !error)
            return {};
        throw Unfit(Unfit::Why::Closed, file, file.filename().string() + ": can't be read by this user");
    }
    constexpr std::string_view s_mark = "\xEF\xBB\xBF";  // Some editors begin their files with it, unseen.
    if (text->starts_with(s_mark))
        text->erase(0, s_mark.size());
    auto json = Json::parse(*text);
    if (!json) {
        Message::Fault fault;
        fault.is(Proofreader(*text).fault());
        refuse(file, fault);
    }
    return json;
}

// Walks through both side by side. On a slip, each level adds its own name or index on the way
// back, so the place is put together from the inside out.
bool Written::isWhole(const Json& written, const Json& understood, Message::Fault& fault)
{
    if (written.kind() == Json::Kind::Object && understood.kind() == Json::Kind::Object) {
        for (const auto& [name, value] : written.members()) {
            if (!understood.has(name))
                return fault.is("is unknown") || fault.in(name);
            // Looking up a name gives one entry only; with two of the same name, the other one
            // lies at another address.
            if (&written[name] != &value)
                return fault.is("is there twice") || fault.in(name);
            if (!isWhole(value, understood[name], fault))
                return fault.in(name);
        }
        return true;
    }
    if (written.kind() == Json::Kind::List && written.size() == understood.size()) {
        for (size_t i = 0; i < written.size(); i++)
            if (!isWhole(written[i], understood[i], fault))
                return fault.in(i);
        return true;
    }
    return sameValue(written, understood) || fault.is("has to be written as " + understood.write());
}

void Written::refuse(const std::filesystem::path& file, const Message::Fault& fault)
{
    constexpr std::string_view s_line = " line ";
    const std::string& text = fault.text();
    const size_t place = text.starts_with(s_line) ? s_line.size() : 0;
    throw Unfit(Unfit::Why::Slip, file,
        file.filename().string() + (text.starts_with(' ') ? ":" : ": ") + text,
        text.substr(place, text.find(' ', place) - place));
}
