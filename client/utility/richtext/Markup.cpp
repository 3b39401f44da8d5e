/*
 * Turns markup into a flat list of runs, with the style and link that held when the text was read.
 * Reader cuts the markup at its tags: text goes through readText, fill and put, while tags change
 * m_style and m_link or add a line break. Values are filled in after a part has been cut out, so
 * nothing in them can open a tag. A Reader serves one text, as read moves its runs out at the end.
 */
#include "utility/richtext/Markup.h"

#include <charconv>

namespace {

class Reader {
public:
    Reader(const std::vector<std::string>& values, Color plain)
        : m_values(values)
        , m_plain(TextStyle().size, plain)
    {
    }
    std::vector<TextRun> read(std::string_view markup);

private:
    void readText(std::string_view);
    void startTag(std::string_view);
    void endTag(std::string_view name);
    void breakLine();
    void put(std::string_view text);
    void fill(std::string_view text, std::string& to) const;
    std::string attribute(std::string_view tag, std::string_view name) const;

    const std::vector<std::string>& m_values;
    // Stands before m_style, which is copied from it: members are initialised in the order of
    // their declaration.
    const TextStyle m_plain;
    std::vector<TextRun> m_runs;
    TextStyle m_style = m_plain;
    std::string m_link;
};

std::vector<TextRun> Reader::read(std::string_view markup)
{
    while (!markup.empty()) {
        const bool tag = markup.front() == '<';
        const size_t end = markup.find(tag ? '>' : '<');
        const std::string_view part = markup.substr(0, end);
        // The closing bracket goes with its tag, while an opening one stays for the next round. An
        // unclosed tag takes the whole rest, so the extra one must not go past the end.
        markup.remove_prefix(std::min(markup.size(), part.size() + (tag ? 1 : 0)));
        if (!tag)
            readText(part);
        else if (end == markup.npos)
            break;  // A tag that never ends shows nothing.
        else if (part.starts_with("</"))
            endTag(part.substr(2));
        else
            startTag(part.substr(1));
    }
    return std::move(m_runs);
}

// A slash is written "#8260;" in these texts: a bare one has no meaning, nor has a ">".
void Reader::readText(std::string_view text)
{
    constexpr std::string_view slash = "#8260;";
    std::string plain;
    for (size_t at = 0; at < text.size();) {
        if (text.substr(at).starts_with(slash)) {
            plain += '/';
            at += slash.size();
            continue;
        }
        if (text[at] != '/' && text[at] != '>')
            plain += text[at];
        at++;
    }
    // Filled after bare slashes are dropped, so a slash within a value stays.
    std::string filled;
    fill(plain, filled);
    put(filled);
}

void Reader::startTag(std::string_view tag)
{
    const std::string_view name = tag.substr(0, tag.find(' '));
    if (name == "p")
        breakLine();
    if (name == "a")
        m_link = attribute(tag, "href");
    if (name != "font")
        return;
    // Begins from the plain look, so a font tag inside another takes nothing over from it.
    m_style = m_plain;
    // Texts come from servers too, and letters as large as a house take seconds to draw.
    constexpr float largest = 200;
    const std::string size = attribute(tag, "size"), color = attribute(tag, "color");
    // What is no number reads as 0 and leaves the plain size, as "z" does; "1e9" ends at the
    // largest.
    const float points = std::round(std::strtof(size.c_str(), nullptr));
    if (points > 0)
        m_style.size = std::min(points, largest);
    uint32_t rgb = 0;
    const char *digits = color.c_str() + color.starts_with('#'), *end = color.c_str() + color.size();
    // Six hex digits or nothing: "#7a1b12" gives its colour, "#fff" or "red" leaves the plain one.
    if (end - digits == 6 && std::from_chars(digits, end, rgb, 16).ptr == end)
        m_style.color = Color::hex(rgb);
}

void Reader::endTag(std::string_view name)
{
    // Whatever tag ends, the look goes back to plain, but a link stays open past the end of other
    // tags.
    m_style = m_plain;
    if (name == "a")
        m_link.clear();
    if (name == "br")
        breakLine();
}

// Paragraphs that open the text begin on its first line.
void Reader::breakLine()
{
    if (!m_runs.empty())
        put("\n");
}

void Reader::put(std::string_view text)
{
    if (!text.empty())
        m_runs.push_back({std::string(text), m_style, m_link});
}

// Goes through the text once and doesn't read again what it put in, so a value that holds "#v2#"
// shows just that. Numbers start at 1; one without a value stays as written, as "#v3#" does with
// two values.
void Reader::fill(std::string_view text, std::string& to) const
{
    while (!text.empty()) {
        size_t number = 0;
        const char* end = text.data() + text.size();
        const char* behind = text.starts_with("#v") ? std::from_chars(text.data() + 2, end, number).ptr : end;
        if (behind != end && *behind == '#' && number >= 1 && number <= m_values.size()) {
            to += m_values[number - 1];
            text.remove_prefix(size_t(behind + 1 - text.data()));
        } else {
            to += text.front();
            text.remove_prefix(1);
        }
    }
}

// With or without quotes of either kind.
std::string Reader::attribute(std::string_view tag, std::string_view name) const
{
    std::string value;
    // The space in front keeps "size" from matching the tail of a longer name.
    const size_t at = tag.find(" " + std::string(name) + "=");
    if (at == tag.npos)
        return value;
    tag.remove_prefix(at + name.size() + 2);
    const bool quoted = tag.starts_with('"') || tag.starts_with('\'');
    const char last = quoted ? tag.front() : ' ';
    tag.remove_prefix(quoted);
    // Cut first and filled after, so quotes or spaces in a value can't end the attribute.
    fill(tag.substr(0, tag.find(last)), value);
    return value;
}

}

std::vector<TextRun> readMarkup(std::string_view markup, const std::vector<std::string>& values, Color plain)
{
    return Reader(values, plain).read(markup);
}
