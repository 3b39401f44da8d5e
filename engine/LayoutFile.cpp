/*
 * Parses themes and layouts into LayoutLine records, and stops at the first mistake with a
 * LayoutFault that carries the line's number. eachLine() hands over trimmed lines with their
 * indent, tokens() cuts them into words, applyLook() gives a line its kind and inherited
 * properties, and readProperties() checks and appends its own. That order matters: property()
 * searches from the back, so a line's own values win over those of its look. The theme must be
 * parsed before the layouts, which copy their looks from it.
 */
#include "engine/LayoutFile.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <set>

namespace {

using Names = std::set<std::string_view>;

// What a line may name without the theme's help. make() in Layout.cpp has to know a kind as well,
// or it becomes a plain node.
const Names s_kinds{
    "node", "image", "fill", "label", "button", "edit", "scroll", "bar", "figure", "row", "column", "widget"};

// struck: a line through a label, as through old prices; secret: typed letters show as dots; still: a figure
// that doesn't play; cover: a picture fills its size and is cut; cut: a name that ends with "…"
// before its letters get too small to be read.
const Names s_flags{
    "hidden", "clipped", "mirrored", "shining", "grey", "secret", "still", "cover", "struck", "cut"};

// --- What the values of properties look like ---

bool isNumber(std::string_view text)
{
    // The whole text must be a number: "12px" fails here, though from_chars alone would read 12
    // from it.
    float value = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), value);
    return fault == std::errc() && end == text.data() + text.size();
}

// Accepts terms joined by signs, with a '-' allowed in front. "100%-24" is checked as "100", then
// "24". A sign at the end, as in "30-", leaves an empty term, which is no number.
bool isLength(std::string_view text)
{
    if (text.starts_with('-'))
        text.remove_prefix(1);
    while (true) {
        const size_t end = std::min(text.find_first_of("+-"), text.size());
        std::string_view term = text.substr(0, end);
        if (term.ends_with('%'))
            term.remove_suffix(1);
        if (term != "middle" && term != "right" && term != "top" && !isNumber(term))
            return false;
        if (end == text.size())
            return true;
        text.remove_prefix(end + 1);
    }
}

// '#' with six digits, or with eight when alpha is given.
bool isColour(std::string_view text)
{
    return (text.size() == 7 || text.size() == 9) && text[0] == '#'
        && text.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string_view::npos;
}

bool isAnything(std::string_view)
{
    return true;
}

using Fits = bool (*)(std::string_view);

// Two parts, of which the second may be left out where one is enough.
template <Fits first, char between, Fits second, bool oneIsEnough = false> bool isPair(std::string_view text)
{
    // Cuts at the first mark, so the second check may take a pair itself: a shadow "#2b1216,0,-2"
    // is split into the colour and the place "0,-2".
    const size_t place = text.find(between);
    if (place == std::string_view::npos)
        return oneIsEnough && first(text);
    return first(text.substr(0, place)) && second(text.substr(place + 1));
}

// Serves labels, which take a pair, and rows, which take one word. The kind of the line isn't
// looked at here.
bool isAlign(std::string_view text)
{
    static const Names s_words{"left", "middle", "right", "top", "bottom", "start", "end", "left,top",
        "middle,top", "right,top", "left,middle", "middle,middle", "right,middle", "left,bottom",
        "middle,bottom", "right,bottom"};
    return s_words.contains(text);
}

bool isWay(std::string_view text)
{
    return text == "across" || text == "down" || text == "both";
}

// The check for a value, and the sample that the fault message shows when it fails.
struct Value {
    Fits fits;
    std::string_view example;
};
// These have to be constexpr, since s_place.fits is a template argument in the check for "shadow".
constexpr Value s_number{isNumber, "20"}, s_colour{isColour, "#5f4c36"}, s_text{isAnything, ""},
    s_place{isPair<isLength, ',', isLength>, "middle,top-12"};

// Every property that takes a value. They aren't bound to kinds: a "gap" on a label is read
// without a fault, and applyKind() passes over it.
const std::map<std::string_view, Value> s_valued{
    // Every node
    {"at", s_place},
    {"size", {isPair<isLength, 'x', isLength>, "100%-24x60"}},
    {"anchor", {isPair<isNumber, ',', isNumber>, "0.5,1"}},
    {"z", s_number},
    {"tag", s_number},
    {"guided", s_text},  // The key by which guidance finds it.
    {"scale", {isPair<isNumber, ',', isNumber, true>, "0.8"}},
    {"rotate", s_number},
    {"opacity", s_number},
    {"tint", s_colour},
    // Labels, the titles of buttons, and what is typed
    {"text", s_text},
    {"font", s_text},
    {"letters", s_number},
    {"colour", s_colour},  // Of a fill, too.
    {"outline", {isPair<isColour, ',', isNumber, true>, "#2b1216,3"}},
    {"shadow", {isPair<isColour, ',', s_place.fits, true>, "#2b1216,0,-2"}},
    {"spacing", s_number},  // Between letters, in parts of their size.
    {"wrap", s_number},  // The width at which lines break.
    {"most", s_number},  // The greatest width: longer text gets smaller letters.
    {"align", {isAlign, "left,top"}},  // Of a row: where its children stand across its way,
    {"lines", {isAlign, "middle"}},  // and along it, when it has a size.
    {"hint", s_text},
    {"limit", s_number},
    // Pictures, for buttons one a state; a bar's filling is its selected one
    {"source", s_text},
    {"pressed", s_text},
    {"disabled", s_text},
    {"selected", s_text},
    {"selectedcolour", s_colour},
    {"titleat", s_place},
    {"sound", s_text},
    {"move", s_text},  // Of a figure.
    {"gap", s_number},
    {"way", {isWay, "across, down or both"}},  // Of a scroll.
    {"class", s_text},
};

// quoted keeps a text like "hidden" apart from the flag of that name.
struct Token {
    std::string text;
    bool quoted = false;
};

// Words end at a space; a quoted text may hold spaces and may be empty. Inside quotes \n is a line
// break, and a backslash before another character gives that character, so \" doesn't end the
// text.
std::vector<Token> tokens(std::string_view text, int line)
{
    std::vector<Token> all;
    for (size_t at = 0; at < text.size();) {
        if (text[at] == ' ') {
            at++;
        } else if (text[at] == '"') {
            Token token{{}, true};
            for (at++;; at++) {
                if (at >= text.size())
                    throw LayoutFault(line, "a text lacks its closing quote");
                if (text[at] == '"')
                    break;
                if (text[at] == '\\' && at + 1 < text.size())
                    token.text += text[++at] == 'n' ? '\n' : text[at];
                else
                    token.text += text[at];
            }
            at++;
            all.push_back(std::move(token));
        } else {
            const size_t end = std::min(text.find(' ', at), text.size());
            all.push_back({std::string(text.substr(at, end - at)), false});
            at = end;
        }
    }
    return all;
}

// Appends to what applyLook() has set, starting at the word from. A flag gets an empty value, as
// its mere presence counts.
void readProperties(LayoutLine& into, const std::vector<Token>& words, size_t from)
{
    for (size_t i = from; i < words.size(); i++) {
        const std::string& name = words[i].text;
        if (words[i].quoted)
            throw LayoutFault(into.line, "\"" + name + "\" belongs to no property");
        if (s_flags.contains(name)) {
            into.properties.emplace_back(name, "");
        } else if (s_valued.contains(name)) {
            if (i + 1 == words.size())
                throw LayoutFault(into.line, "\"" + name + "\" lacks its value");
            const auto& [fits, example] = s_valued.at(name);
            // Steps over the value, so that a text which happens to be a property's name isn't
            // read as one.
            const std::string& value = words[++i].text;
            if (!fits(value))
                throw LayoutFault(into.line,
                    "\"" + name + "\" can't be \"" + value + "\"; it reads like " + std::string(example));
            into.properties.emplace_back(name, value);
        } else {
            throw LayoutFault(into.line, "there is no property \"" + name + "\"");
        }
    }
}

// Must run before readProperties(), because it replaces the properties. The theme is asked first,
// so a look named like one of the engine's kinds goes before that kind.
void applyLook(LayoutLine& line, const Theme& theme)
{
    if (const LayoutLine* look = theme.find(line.look)) {
        line.kind = look->kind;
        line.properties = look->properties;
    } else if (s_kinds.contains(line.look)) {
        line.kind = line.look;
    } else {
        throw LayoutFault(line.line, "there is no kind \"" + line.look + "\", nor does the theme know it");
    }
}

// Reads "timeline open 30 auto": name, frames and, if wanted, the word that starts it with the
// layout.
LayoutTimeline readTimeline(const std::vector<Token>& words, int line)
{
    if (words.size() < 3)
        throw LayoutFault(line, "a timeline needs a name and its length in frames");
    LayoutTimeline timeline{words[1].text};
    try {
        // stoi throws for text without a number and for one out of range; both become a fault with
        // the line's number.
        timeline.frames = std::stoi(words[2].text);
    } catch (const std::exception&) {
        throw LayoutFault(line, "\"" + words[2].text + "\" is no number of frames");
    }
    timeline.runsAtOnce = words.size() > 3 && words[3].text == "auto";
    return timeline;
}

// The first word is a node, or the function's name when the second is "call". The keys were cut at
// spaces and are joined again with single ones, for show() to read.
LayoutTimeline::Track readTrack(const std::vector<Token>& words, int line)
{
    if (words.size() < 3)
        throw LayoutFault(line, "a track needs a node, what moves, and keys");
    LayoutTimeline::Track track{words[0].text, words[1].text, {}, line};
    for (size_t i = 2; i < words.size(); i++)
        track.keys += (i > 2 ? " " : "") + words[i].text;
    return track;
}

template <class Handle> void eachLine(std::string_view text, Handle handle)
{
    // Empty lines are skipped but counted, so the numbers in faults match the file.
    for (int number = 1; !text.empty(); number++) {
        const size_t end = std::min(text.find('\n'), text.size());
        std::string_view line = text.substr(0, end);
        // The last line may lack its line break; the limit keeps the cut within the text.
        text.remove_prefix(std::min(end + 1, text.size()));
        // Takes off the '\r' of Windows line ends too, which would otherwise stick to the last
        // word.
        while (!line.empty() && (line.back() == ' ' || line.back() == '\r'))
            line.remove_suffix(1);
        if (line.find('\t') != std::string_view::npos)
            throw LayoutFault(number, "tabs don't indent: use four spaces");
        const size_t indent = std::min(line.find_first_not_of(' '), line.size());
        if (indent < line.size())
            handle(number, indent, line.substr(indent));
    }
}

}

// Searches from the back, so the last entry wins: with "letters 20" from the look and "letters 30"
// on the line it gives 30. Null means absent; a flag gives a pointer to an empty text.
const std::string* LayoutLine::property(std::string_view name) const
{
    for (auto it = properties.rbegin(); it != properties.rend(); ++it)
        if (it->first == name)
            return &it->second;
    return nullptr;
}

Theme Theme::parse(std::string_view text)
{
    Theme theme;
    eachLine(text, [&](int number, size_t, std::string_view line) {
        if (line.front() == '#')
            return;
        const auto words = tokens(line, number);
        if (words.size() < 3 || words[1].text != "=")
            throw LayoutFault(number, "a look reads: name = kind properties");
        LayoutLine look{{}, words[2].text, words[0].text};
        look.line = number;
        // The theme holds the looks read so far, so a look can build on one above it, but not on
        // one below.
        applyLook(look, theme);
        readProperties(look, words, 3);
        if (!theme.m_looks.try_emplace(words[0].text, std::move(look)).second)
            throw LayoutFault(number, "there is another look " + words[0].text);
    });
    return theme;
}

const LayoutLine* Theme::find(std::string_view name) const
{
    const auto found = m_looks.find(name);
    return found == m_looks.end() ? nullptr : &found->second;
}

LayoutFile parseLayout(std::string_view text, const Theme& theme)
{
    LayoutFile file;
    // Points into the tree being built. After a line at depth 1 it holds two entries, so the next
    // line may be at depth 1 or 2, while depth 3 has no parent.
    std::vector<LayoutLine*> open;  // The line at each depth.
    bool inTimeline = false;
    eachLine(text, [&](int number, size_t indent, std::string_view line) {
        // Comment lines before the root make up the file's description, without their "# "; later
        // ones are dropped. This comes before the check of the indent, so they may stand anywhere.
        if (line.front() == '#') {
            if (open.empty())
                file.about += (file.about.empty() ? "" : "\n")
                    + std::string(line.substr(std::min<size_t>(2, line.size())));
            return;
        }
        if (indent % 4)
            throw LayoutFault(number, "children are indented by four spaces");
        const auto words = tokens(line, number);
        if (!indent && words[0].text == "timeline") {
            file.timelines.push_back(readTimeline(words, number));
            inTimeline = true;
            return;
        }
        // Once a timeline has begun, each further line is a track or another timeline, so all
        // nodes must stand above the first one.
        if (inTimeline) {
            file.timelines.back().tracks.push_back(readTrack(words, number));
            return;
        }
        const size_t depth = indent / 4;
        if (depth > open.size() || (!depth && !open.empty()))
            throw LayoutFault(number, depth ? "this child has no parent" : "a layout has one root");
        LayoutLine read{{}, words[0].text};
        read.line = number;
        applyLook(read, theme);
        size_t next = 1;
        // The second word is a name unless it is quoted or a known property, so nodes can't be
        // named after properties. "button confirm? size 90x40" gives the name confirm, marked
        // optional, and its properties begin at the third word.
        if (words.size() > 1 && !words[1].quoted && !s_valued.contains(words[1].text)
            && !s_flags.contains(words[1].text)) {
            read.name = words[1].text;
            next = 2;
            if (read.name.ends_with('?')) {
                read.name.pop_back();
                read.optional = true;
            }
        }
        readProperties(read, words, next);
        if (!depth) {
            file.root = std::move(read);
            open.assign(1, &file.root);
            return;
        }
        // Drops the lines at this depth and deeper before the push_back below, which may move the
        // siblings in memory. The pointers that remain are to ancestors, which stay where they
        // are.
        open.resize(depth);
        auto& siblings = open.back()->children;
        siblings.push_back(std::move(read));
        open.push_back(&siblings.back());
    });
    if (open.empty())
        throw LayoutFault(1, "a layout needs a root");
    return file;
}
