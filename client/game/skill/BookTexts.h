// What a book unlocks on its way up, as the windows about books write it.
#pragma once

#include <string>
#include <vector>

struct Unlock {
    std::string nature, value;  // "法防", "+5%"
    int level = 0;  // At which it comes.
    bool open = false;
};
std::vector<Unlock> unlocksOf(int book, int level);
