// Names and talk may not hold the words of data_pingbi_pingbi. Letter case doesn't matter, nor do blanks
// between the letters.
#pragma once

#include <string>
#include <string_view>

bool holdsBannedWord(std::string_view text);
std::string withoutBannedWords(std::string_view text);  // With a star for each of their letters.
