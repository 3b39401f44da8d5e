#include "data/BannedWords.h"

#include "data/data_pingbi_pingbi.h"

#include <algorithm>

static std::string plain(std::string_view text)
{
    std::string plain(text);
    std::erase(plain, ' ');
    for (char& c : plain)
        c = c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
    return plain;
}

bool holdsBannedWord(std::string_view text)
{
    const auto holds = [own = plain(text)](const data_pingbi_pingbi& banned) {
        const std::string word = plain(banned.words);
        return !word.empty() && own.find(word) != own.npos;
    };
    return std::ranges::any_of(table<data_pingbi_pingbi>(), holds);
}
