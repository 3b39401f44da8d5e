/*
 * Reads the font's character map once, at the first question, into one bit for each code point up
 * to the font's highest, and answers from it ever after.
 */
#include "engine/Letters.h"

#include "engine/Files.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <vector>

static std::vector<bool> lettersOf(const Files::Path& file)
{
    std::vector<bool> letters;
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    if (FT_Init_FreeType(&library) != 0)
        return letters;
    if (FT_New_Face(library, file.c_str(), 0, &face) == 0) {
        FT_UInt glyph = 0;
        // Glyph 0 marks the end of the map.
        for (FT_ULong c = FT_Get_First_Char(face, &glyph); glyph; c = FT_Get_Next_Char(face, c, &glyph)) {
            letters.resize(std::max<size_t>(letters.size(), c + 1));
            letters[c] = true;
        }
    }
    // This frees the face too.
    FT_Done_FreeType(library);
    return letters;
}

bool hasLetter(char32_t letter)
{
    static const std::vector<bool> letters = lettersOf(Files::contentFolder() / "res/fonts/text.ttf");
    return letters.empty() || (letter < letters.size() && letters[letter]);
}
