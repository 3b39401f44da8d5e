#pragma once

#include <string_view>

namespace Names {

enum : int { Taken = 100021, NotAllowed, Unreadable, UnreadableWords };  // Rows of data_error_error.

// Which of them speaks against a name, or 0: it has to be readable for everybody, without banned words.
int faultOf(std::string_view name);
int faultOfPlayers(std::string_view name);  // Two to twelve letters.

bool clean(std::string_view text);  // What may be said where all read it.
bool readable(std::string_view text);  // Nobody sees boxes in place of letters.

}
