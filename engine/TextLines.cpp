/*
 * Decides whether a line may end between two neighbouring characters.
 */
#include "engine/TextLines.h"

static bool isOneOf(char32_t c, std::u32string_view all)
{
    return all.find(c) != all.npos;
}

bool mayBreak(char32_t before, char32_t after)
{
    constexpr std::u32string_view closing = U"，。、；：？！）》」』】〕〉”’…—～·％℃!),.:;?]}%";
    constexpr std::u32string_view opening = U"（《「『【〔〈“‘￥([{#$";
    // A space isn't Latin here, so a line may begin with the "b" of "a b", but not with that of
    // "ab".
    const auto isLatin = [](char32_t c) { return c > ' ' && c < 0x2000; };
    if (after == ' ' || isOneOf(after, closing) || isOneOf(before, opening))
        return false;
    return !isLatin(before) || !isLatin(after);
}
