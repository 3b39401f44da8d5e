#include "engine/TextLines.h"

#include "engine/Utf8.h"

static bool isOneOf(char32_t c, std::u32string_view all)
{
    return all.find(c) != all.npos;
}

bool mayBreak(char32_t before, char32_t after)
{
    constexpr std::u32string_view closing = U"，。、；：？！）》」』】〕〉”’…—～·％℃!),.:;?]}%";
    constexpr std::u32string_view opening = U"（《「『【〔〈“‘￥([{#$";
    const auto isLatin = [](char32_t c) { return c > ' ' && c < 0x2000; };
    if (after == ' ' || isOneOf(after, closing) || isOneOf(before, opening))
        return false;
    return !isLatin(before) || !isLatin(after);
}

void breakLines(std::string_view text, const Font& font, float room, std::vector<TextLine>& lines)
{
    lines.clear();
    size_t begin = 0, inked = 0,
           next = 0;  // Next: where the line behind the last possible break would begin.
    float width = 0, inkedWidth = 0;
    TextLine best{};
    char32_t before = 0;
    const auto start = [&](size_t at) {
        begin = inked = next = at;
        width = inkedWidth = 0;
        before = 0;
    };
    for (size_t at = 0; at < text.size();) {
        const size_t here = at;
        const char32_t c = Utf8::next(text, at);
        if (c == '\n') {
            lines.push_back({begin, here, width});
            start(at);
            continue;
        }
        const float advance = font.advance(c);
        const bool full = room > 0 && here > begin && c != ' ' && width + advance > room + 0.001f;
        if (here > begin && (mayBreak(before, c) || (full && next == begin))) {
            best = {begin, inked, inkedWidth};
            next = here;
        }
        if (full) {
            lines.push_back(best);
            at = next;
            start(next);
            continue;
        }
        width += advance;
        if (c != ' ')
            inked = at, inkedWidth = width;
        before = c;
    }
    if (begin < text.size())
        lines.push_back({begin, text.size(), width});
}
