// Reads text with small tags: <font size="22" color="#7a1b12">, <a href="...">, and <p> or </br> for a new
// line.
#pragma once

#include "engine/RichText.h"

// Values stand where the markup says #v1#, #v2# and so on. They are taken as they are, never read as markup:
// names and other texts of players belong there. Plain: the letters whose colour no tag names.
std::vector<TextRun> readMarkup(
    std::string_view markup, const std::vector<std::string>& values = {}, Color plain = {});
