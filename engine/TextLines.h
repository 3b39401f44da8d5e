// Where text breaks into lines: between Chinese characters and Latin words, and so that no line begins with a
// closing mark or ends with an opening one.
#pragma once

#include "engine/Font.h"

struct TextLine {
    size_t begin, end;  // Bytes.
    float width;  // At size 1.
};

bool mayBreak(char32_t before, char32_t after);

// Room is given at size 1 as well; 0 breaks at line ends alone. A line takes at least one character.
void breakLines(std::string_view text, const Font&, float room, std::vector<TextLine>& lines);
