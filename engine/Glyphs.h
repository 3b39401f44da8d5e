// Letters that are drawn already, on pages that labels take them from. New ones are drawn once, at the size
// in pixels that the screen needs.
#pragma once

#include "engine/Canvas.h"
#include "engine/Font.h"

#include <memory>
#include <unordered_map>
#include <unordered_set>

// The letters of one font, size and ink.
class Glyphs {
public:
    struct Letter {
        Texture* page = nullptr;  // None for what has no ink.
        Rect place;  // In pixels from the letter's origin on the base line, y up.
        Part part;
    };

    // How letters stand on a page; who shows them may tint both colours.
    struct Ink {
        float outline = 0;  // Pixels.
        Color body, edge;
    };

    static Glyphs& of(const Font&, float pixels, const Ink&);
    // Grows when pages are thrown away, and with them everything that of() and get() gave.
    static unsigned age();

    const Letter& get(char32_t, int quarter = 0);  // Quarters of a pixel to the right.
    void prepare(std::string_view text);  // Lets other threads draw what is new, so that get() needn't.

    Glyphs(const Font&, float pixels, const Ink&);

private:
    struct Desk;  // Where other threads lay what they have drawn.

    const Letter& add(uint32_t key);

    const Font& m_font;
    float m_pixels;
    Ink m_ink;
    std::unordered_map<uint32_t, Letter> m_letters;
    std::unordered_set<uint32_t> m_asked;  // Of other threads.
    std::shared_ptr<Desk> m_desk;
};
