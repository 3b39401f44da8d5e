#include "data/BannedWords.h"

#include "data/data_pingbi_pingbi.h"
#include "engine/Utf8.h"

#include <algorithm>
#include <vector>

namespace {

constexpr size_t s_letter = 3;  // Bytes of a Chinese one.

bool isLatin(char c)
{
    return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z');
}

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

// Whether what was found there belongs to a harmless word: "tmd" in "htmdoc", "操你" in "曹操你".
bool isPartOfOther(std::string_view written, const Plain& own, size_t begin, size_t end)
{
    constexpr std::string_view words[]{"曹操", "体操", "早操", "做操", "情操", "节操", "粮草", "起草", "烟草",
        "药草", "花草", "割草", "小草", "潦草"};
    const size_t first = own.from[begin], last = own.from[end - 1];
    return (isLatin(written[first]) && first > 0 && isLatin(written[first - 1]))
        || (isLatin(written[last]) && last + 1 < written.size() && isLatin(written[last + 1]))
        || (begin >= s_letter
            && std::ranges::count(words, std::string_view(own.text).substr(begin - s_letter, 2 * s_letter)));
}

// The bytes of all banned words, or of those that no harmless talk holds.
std::vector<bool> banned(std::string_view written, bool inTalk)
{
    const Plain own(written);
    std::vector<bool> banned(written.size());
    for (const data_pingbi_pingbi& row : table<data_pingbi_pingbi>()) {
        if (inTalk && row.alone)
            continue;
        const std::string& word = row.words;
        for (size_t at = own.text.find(word); at != own.text.npos; at = own.text.find(word, at + word.size()))
            if (!inTalk || !isPartOfOther(written, own, at, at + word.size()))
                for (size_t i = at; i < at + word.size(); i++)
                    banned[own.from[i]] = true;
    }
    return banned;
}

// Beside banned words there are but signs, and letters that say nothing by themselves.
bool saysNothingElse(std::string_view text, const std::vector<bool>& banned)
{
    constexpr std::string_view empty = "的了啊吧呢吗呀哦哈嘛你我他她它这那个有是真就，。！？、…～：；“”";
    for (size_t at = 0; at < text.size();) {
        const size_t begin = at;
        Utf8::next(text, at);
        const std::string_view letter = text.substr(begin, at - begin);
        if (!banned[begin] && (letter.size() == 1 ? isLatin(letter[0]) : empty.find(letter) == empty.npos))
            return false;
    }
    return true;
}

}

bool holdsBannedWord(std::string_view name)
{
    return std::ranges::count(banned(name, false), true) > 0;
}

std::string withoutBannedWords(std::string_view talk)
{
    auto found = banned(talk, false);
    if (!saysNothingElse(talk, found))
        found = banned(talk, true);
    std::string clean;
    for (size_t at = 0; at < talk.size();) {
        const size_t begin = at;
        Utf8::next(talk, at);
        clean += found[begin] ? "*" : talk.substr(begin, at - begin);
    }
    return clean;
}
