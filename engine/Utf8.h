// Characters of UTF-8 text.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

namespace Utf8 {

// The replacement character of Unicode.
constexpr char32_t damaged = 0xfffd;

// The character at a place, which moves behind it. Every damaged byte counts as one.
inline char32_t next(std::string_view text, size_t& at)
{
    // Past the end stands 0, which continues no character, so one that is cut off counts as
    // damaged.
    const auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0u; };
    const uint32_t first = byte(at);
    if (first < 0x80)
        return at++, first;
    // A stray continuing byte such as 0x80 also gets 2 here and is refused below.
    const size_t length = first >= 0xf0 ? 4 : first >= 0xe0 ? 3 : 2;
    // Keeps the payload bits: for 0xe4 the length is 3 and the mask 0x0f, which leaves 4.
    char32_t c = first & (0xffu >> (length + 1));
    for (size_t i = 1; i < length; i++) {
        if ((byte(at + i) & 0xc0) != 0x80)
            return at++, damaged;
        c = c << 6 | (byte(at + i) & 0x3f);
    }
    // The least value that needs each length. 0xc0 0x80 would give 0, less than 0x80, and is
    // refused like surrogates and values beyond Unicode.
    constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
    if (first < 0xc0 || first >= 0xf8 || c < least[length] || c > 0x10ffff || (c & ~0x7ffu) == 0xd800)
        return at++, damaged;
    at += length;
    return c;
}

inline size_t count(std::string_view text)
{
    size_t n = 0;
    for (size_t at = 0; at < text.size(); n++)
        next(text, at);
    return n;
}

// Never cuts a character in two; a shorter text comes back whole.
inline std::string_view first(std::string_view text, size_t characters)
{
    size_t at = 0;
    while (characters-- > 0 && at < text.size())
        next(text, at);
    return text.substr(0, at);
}

// Where the character before a place begins.
inline size_t before(std::string_view text, size_t place)
{
    // Walks from the start, so damaged bytes are parted just as next() parts them. Place 0 gives
    // 0.
    size_t begin = 0;
    for (size_t at = 0; at < place;) {
        begin = at;
        next(text, at);
    }
    return begin;
}

}
