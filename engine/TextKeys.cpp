/*
 * Hands words beginning with "@" to the reader set last; without one, they come back unchanged.
 */
#include "engine/TextKeys.h"

static TextKeys::Read s_read = nullptr;

void TextKeys::readWith(Read read)
{
    s_read = read;
}

std::string TextKeys::read(std::string_view words)
{
    return words.starts_with('@') && s_read ? s_read(words) : std::string(words);
}
