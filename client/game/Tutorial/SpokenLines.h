// What the guide says, in few lines. They end with a stop where they can, also if that takes another line,
// and else are about as long as each other.
#pragma once

#include <string>
#include <string_view>

struct SpokenLines {
    SpokenLines(std::string_view words, int room);  // In letters: hers are all of one width.

    std::string text;
    int count = 0, longest = 0;
    int torn = 0;  // How many end in the midst of a sentence.
};
