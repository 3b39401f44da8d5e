/*
 * Judges names and said texts letter by letter after decoding them from UTF-8. A name passes two
 * gates: clean looks at blanks, unseen letters and banned words, then readable asks whether each
 * letter can be drawn. The first gate that fails decides the number that goes back.
 */
#include "server/game/Names.h"

#include "data/BannedWords.h"
#include "engine/Letters.h"
#include "engine/Utf8.h"

#include <algorithm>

namespace {

struct Range {
    char32_t first, last;
};
constexpr Range s_blanks[]{
    {' ', ' '}, {0xa0, 0xa0}, {0x1680, 0x1680}, {0x2000, 0x200a}, {0x205f, 0x205f}, {0x3000, 0x3000}};
// What can't be seen, and what turns the direction of writing round.
constexpr Range s_unseen[]{{0, 0x1f}, {0x7f, 0x9f}, {0xad, 0xad}, {0x34f, 0x34f}, {0x61c, 0x61c},
    {0x115f, 0x1160}, {0x17b4, 0x17b5}, {0x180b, 0x180f}, {0x200b, 0x200f}, {0x2028, 0x202f},
    {0x2060, 0x206f}, {0x2800, 0x2800}, {0x3164, 0x3164}, {0xe000, 0xf8ff}, {0xfe00, 0xfe0f},
    {0xfeff, 0xfeff}, {0xffa0, 0xffa0}, {0xfff0, 0xfffd}, {0xe0000, 0x10ffff}};

std::u32string lettersOf(std::string_view text)
{
    std::u32string letters;
    // Utf8::next moves at forward itself, so the loop has no step of its own.
    for (size_t at = 0; at < text.size();)
        letters += Utf8::next(text, at);
    return letters;
}

bool isIn(char32_t letter, const auto& ranges)
{
    return std::ranges::any_of(
        ranges, [letter](const Range& range) { return letter >= range.first && letter <= range.last; });
}

}

// clean has to stand first: it refuses an empty name, on which front() may not be called.
int Names::faultOf(std::string_view name)
{
    // A text key would be read, and a slot filled.
    if (!clean(name) || name.front() == '@' || name.find("#v") != name.npos || holdsBannedWord(name))
        return NotAllowed;
    return readable(name) ? 0 : Unreadable;
}

int Names::faultOfPlayers(std::string_view name)
{
    const size_t length = Utf8::count(name);
    return length >= 2 && length <= 12 ? faultOf(name) : NotAllowed;
}

bool Names::clean(std::string_view text)
{
    // Blanks are refused only at the ends, so "Li Bai" passes and " 阿苇" doesn't.
    const std::u32string letters = lettersOf(text);
    return !letters.empty() && !isIn(letters.front(), s_blanks) && !isIn(letters.back(), s_blanks)
        && std::ranges::none_of(letters, [](char32_t letter) { return isIn(letter, s_unseen); })
        && withoutBannedWords(text) == text;
}

bool Names::readable(std::string_view text)
{
    return std::ranges::all_of(lettersOf(text), hasLetter);
}
