// Names and talk may not hold the words of data_pingbi_pingbi. Letter case doesn't matter, nor do blanks
// between the letters.
#pragma once

#include <string>
#include <string_view>

bool holdsBannedWord(std::string_view name);

// With a star for each letter of a banned word. Talk is long, and the letters of some words stand in harmless
// talk as well ("门外挂着灯"): those are banned only where a line says nothing else.
std::string withoutBannedWords(std::string_view talk);
