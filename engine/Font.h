// Fonts by the names that code and tables use, and how text looks.
#pragma once

#include "engine/Geometry.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Font;

// Sizes are points: of the square that a Chinese letter fills.
struct TextStyle {
    TextStyle(float letterSize = 24, Color letters = {})
        : size(letterSize)
        , color(letters)
    {
    }
    // The look that goes with a name: "fonts/font_red.fnt" and its like bring size, colour and outline.
    static TextStyle named(std::string_view font);

    const Font* font = nullptr;  // That of running text unless set.
    float size;
    Color color;
    float spacing = 0;  // Two Chinese letters alone stand apart by this part of their size.
    float outline = 0;  // How far it reaches beyond the letters; drawn under them.
    Color outlineColor{0, 0, 0, 255};
    Vec2 shadow;  // To the right and up; none at 0, 0.
    Color shadowColor{0, 0, 0, 255};
};

// What one letter covers, 0 to 255 a pixel.
struct Glyph {
    // Pixels from the letter's origin on the base line to the upper left corner, y down.
    int left = 0, top = 0;
    int width = 0, height = 0;
    std::vector<uint8_t> body;
    std::vector<uint8_t> wide;  // Body and outline together.
};

class Font {
public:
    explicit Font(std::string_view face);  // A file of res/fonts, or any with its whole path.
    ~Font();
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;
    // Never fails: what can't be opened is shown in another face, with one log line.
    static const Font& named(std::string_view name);
    static const Font& text();  // That of running text.
    static const Font& of(const TextStyle& style) { return style.font ? *style.font : text(); }

    float advance(char32_t) const;  // At size 1, whatever the window's size.
    float width(std::string_view text, float size) const;
    static float lineHeight(float size) { return std::round(size * 1.2f); }
    float middle() const { return m_middle; }  // Of a typical letter above the base line, at size 1.
    float gap() const { return m_gap; }  // Between two typical letters, at size 1.

    // Draws a letter, on any thread. Shift moves it to the right by a part of a pixel.
    Glyph draw(char32_t, float pixels, float shift, float outline) const;

private:
    class Face;
    struct Found;
    Found find(char32_t) const;
    float measure(char32_t) const;

    std::vector<std::unique_ptr<const Face>> m_faces;  // The first that has a letter draws it.
    using Advances = std::array<float, 256>;
    mutable std::array<std::unique_ptr<Advances>, 0x1100> m_advances;
    float m_middle = 0.35f, m_gap = 0;
};
