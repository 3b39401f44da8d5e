// Where text breaks into lines: between Chinese characters and Latin words, and so that no line begins with a
// closing mark or ends with an opening one.
#pragma once

#include "engine/Utf8.h"

#include <vector>

struct TextLine {
    size_t begin, end;  // Bytes.
    float width;
};

bool mayBreak(char32_t before, char32_t after);

// A room of 0 breaks at line ends alone. A line takes at least one character. Advance is given a character's
// place and the character, and answers in the measure of the room.
template <class Advance>
void breakLines(std::string_view text, float room, std::vector<TextLine>& lines, Advance advance)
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
        const float step = advance(here, c);
        const bool full = room > 0 && here > begin && c != ' ' && width + step > room + 0.001f;
        if (room > 0 && here > begin && (mayBreak(before, c) || (full && next == begin))) {
            best = {begin, inked, inkedWidth};
            next = here;
        }
        if (full) {
            lines.push_back(best);
            at = next;
            start(next);
            continue;
        }
        width += step;
        if (c != ' ')
            inked = at, inkedWidth = width;
        before = c;
    }
    if (begin < text.size())
        lines.push_back({begin, text.size(), width});
}
