#include "data/BannedWords.h"

#include "data/data_pingbi_pingbi.h"
#include "engine/Utf8.h"

#include <algorithm>
#include <vector>

namespace {

struct Plain {
    std::string text;
    std::vector<size_t> from;  // Where each byte stands in what was written.

    explicit Plain(std::string_view written)
    {
        for (size_t i = 0; i < written.size(); i++) {
            const char c = written[i];
            if (c == ' ')
                continue;
            text += c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
            from.push_back(i);
        }
    }
};

// The bytes of all banned words.
std::vector<bool> banned(std::string_view written)
{
    const Plain own(written);
    std::vector<bool> banned(written.size());
    for (const data_pingbi_pingbi& row : table<data_pingbi_pingbi>()) {
        const std::string word = Plain(row.words).text;
        for (size_t at = own.text.find(word); !word.empty() && at != own.text.npos;
             at = own.text.find(word, at + word.size()))
            for (size_t i = at; i < at + word.size(); i++)
                banned[own.from[i]] = true;
    }
    return banned;
}

}

bool holdsBannedWord(std::string_view text)
{
    const auto found = banned(text);
    return std::find(found.begin(), found.end(), true) != found.end();
}

std::string withoutBannedWords(std::string_view text)
{
    const auto found = banned(text);
    std::string clean;
    for (size_t at = 0; at < text.size();) {
        const size_t begin = at;
        Utf8::next(text, at);
        clean += found[begin] ? "*" : text.substr(begin, at - begin);
    }
    return clean;
}
