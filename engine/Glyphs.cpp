/*
 * Keeps letters drawn in their colours on shared texture pages and tells where each one lies. A
 * set for one font, size and ink looks a letter up by key; if it is new, its bitmap comes from the
 * desk or is drawn on the spot, and is then laid on the last page. Worker threads can draw ahead,
 * but they share only the desk, under its mutex. Pages, sets and age have no lock and must stay
 * with one thread. When pages run out or a texture is lost, everything goes at once and the age
 * changes, so references must not be kept across a new age.
 */
#include "engine/Glyphs.h"

#include "engine/Stage.h"
#include "engine/Utf8.h"
#include "engine/Workers.h"

#include <mutex>
#include <tuple>

namespace {

constexpr int firstPage = 512, laterPages = 1024;  // A small one is there at once when the client starts.
constexpr size_t mostPages = 8;

// A page is filled in rows of letters of about the same height.
class LetterPage {
public:
    explicit LetterPage(int size)
        : m_texture({size, size, {}})
        , m_size(size)
    {
    }
    Texture& texture() { return m_texture; }

    // Gives the upper left corner of the room found, or nothing if the page has none. Room once
    // given is not taken back.
    std::optional<std::pair<int, int>> place(int width, int height)
    {
        for (Row& row : m_rows) {
            // A row may be up to a quarter and a pixel higher than the letter, so that low letters
            // don't waste high rows: a height of 20 goes into rows of 20 to 26.
            if (row.height < height || row.height > height + height / 4 + 1 || row.right + width > m_size)
                continue;
            row.right += width;
            return std::pair(row.right - width, row.top);
        }
        if (m_bottom + height > m_size || width > m_size)
            return {};
        m_rows.push_back({m_bottom, height, width});
        m_bottom += height;
        return std::pair(0, m_rows.back().top);
    }

private:
    struct Row {
        int top, height, right;
    };
    Texture m_texture;
    int m_size;
    std::vector<Row> m_rows;
    int m_bottom = 0;
};

using Kind = std::tuple<const Font*, int, int, uint32_t, uint32_t>;

std::vector<std::unique_ptr<LetterPage>> s_pages;
std::map<Kind, Glyphs> s_letters;
unsigned s_age = 1;

// Alpha is left out: draw() doesn't use it either, so inks that differ only there share their
// letters.
uint32_t number(Color c)
{
    return uint32_t(c.r << 16 | c.g << 8 | c.b);
}

// Letters point into the pages, so neither may outlive the other.
void forgetAll()
{
    s_letters.clear();
    s_pages.clear();
    s_age++;
}

struct Drawn {
    Bitmap bitmap;
    float left = 0, top = 0;
};

// Works only on what it is given, so that workers can call it too.
Drawn draw(const Font& font, float pixels, const Glyphs::Ink& ink, char32_t c, int quarter)
{
    const Glyph glyph = font.draw(c, pixels, float(quarter) / 4, ink.outline);
    if (glyph.body.empty())
        return {};
    // A clear border, so that turned letters take nothing from their neighbours.
    const int width = glyph.width + 2, height = glyph.height + 2;
    Drawn drawn{{width, height, std::vector<uint8_t>(size_t(width * height) * 4)}, float(glyph.left - 1),
        float(glyph.top - 1)};
    // Clear pixels bear this colour as well, so that smoothing at the rim mixes in no black.
    const Color ground = ink.outline > 0 ? ink.edge : ink.body;
    const auto mix
        = [](int from, int to, int part, int whole) { return uint8_t(from + (to - from) * part / whole); };
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            uint8_t* pixel = &drawn.bitmap.rgba[size_t(y * width + x) * 4];
            pixel[0] = ground.r, pixel[1] = ground.g, pixel[2] = ground.b;
            if (x < 1 || y < 1 || x > glyph.width || y > glyph.height)
                continue;
            const size_t at = size_t((y - 1) * glyph.width + x - 1);
            // The larger of the two keeps body / all at 1 or less, so that mix() stays between
            // both colours. Body 64 of 255 goes from 0 towards 200 as far as 50.
            const int body = glyph.body[at],
                      all = glyph.wide.empty() ? body : std::max<int>(body, glyph.wide[at]);
            pixel[3] = uint8_t(all);
            if (!all)
                continue;
            pixel[0] = mix(ground.r, ink.body.r, body, all);
            pixel[1] = mix(ground.g, ink.body.g, body, all);
            pixel[2] = mix(ground.b, ink.body.b, body, all);
        }
    }
    return drawn;
}

// Finds room on the pages and lays the letter there.
Glyphs::Letter keep(const Drawn& drawn)
{
    const int width = drawn.bitmap.width, height = drawn.bitmap.height;
    // What is larger than a later page would never find a place, and the loop below would not end.
    if (drawn.bitmap.empty() || width > laterPages || height > laterPages)
        return {};
    std::optional<std::pair<int, int>> place;
    if (!s_pages.empty())
        place = s_pages.back()->place(width, height);
    // Takes two turns at most: a letter of 600 pixels doesn't fit the small first page, but does
    // fit the next.
    while (!place) {
        // True just once as the ninth page is added; until the posted call runs, further pages may
        // still follow.
        if (s_pages.size() == mostPages && Stage::exists())
            Stage::get().post(
                forgetAll);  // In the next frame: in this one, pages are still being drawn from.
        s_pages.push_back(std::make_unique<LetterPage>(s_pages.empty() ? firstPage : laterPages));
        place = s_pages.back()->place(width, height);
    }
    Texture& page = s_pages.back()->texture();
    page.update(place->first, place->second, drawn.bitmap);
    const auto part = [&](int pixel) { return float(pixel) / float(page.width()); };
    // Bitmaps count y downwards, places upwards: top -20 and height 24 put the lower edge at 20 -
    // 24 = -4.
    return {&page, {drawn.left, -drawn.top - float(height), float(width), float(height)},
        {part(place->first), part(place->second), part(place->first + width), part(place->second + height)}};
}

}

// Held jointly by the set and its jobs, so a worker can still lay letters down after forgetAll()
// has ended the set.
struct Glyphs::Desk {
    std::mutex mutex;
    std::unordered_map<uint32_t, Drawn> drawn;
};

// Asking may itself throw everything away, so ask before taking references, not after.
unsigned Glyphs::age()
{
    if (!s_pages.empty() && s_pages.front()->texture().lost())
        forgetAll();
    return s_age;
}

Glyphs& Glyphs::of(const Font& font, float pixels, const Ink& ink)
{
    // Steps of 1/64 pixel let nearly equal sizes share a set: 24.004 and 24 both give 1536. The
    // first caller's exact size is the one drawn.
    const Kind kind{&font, int(std::lround(pixels * 64)), int(std::lround(ink.outline * 64)),
        number(ink.body), number(ink.edge)};
    return s_letters.try_emplace(kind, font, pixels, ink).first->second;
}

Glyphs::Glyphs(const Font& font, float pixels, const Ink& ink)
    : m_font(font)
    , m_pixels(pixels)
    , m_ink(ink)
    , m_desk(std::make_shared<Desk>())
{
}

const Glyphs::Letter& Glyphs::get(char32_t c, int quarter)
{
    // The two low bits hold the quarter, which must be 0 to 3: letter 65 at quarter 2 gives 262,
    // and add() takes both apart again.
    const uint32_t key = uint32_t(c) << 2 | uint32_t(quarter);
    const auto known = m_letters.find(key);
    return known != m_letters.end() ? known->second : add(key);
}

const Glyphs::Letter& Glyphs::add(uint32_t key)
{
    Drawn drawn;
    {
        const std::lock_guard lock(m_desk->mutex);
        if (auto ready = m_desk->drawn.extract(key))
            drawn = std::move(ready.mapped());
    }
    if (drawn.bitmap.empty())  // Nobody has drawn it yet.
        drawn = draw(m_font, m_pixels, m_ink, key >> 2, int(key & 3));
    // Letters without ink are kept too, so that they aren't drawn at each call. The reference
    // holds while the map grows.
    return m_letters.emplace(key, keep(drawn)).first->second;
}

void Glyphs::prepare(std::string_view text)
{
    std::vector<uint32_t> unknown;
    for (size_t at = 0; at < text.size();) {
        const uint32_t key = uint32_t(Utf8::next(text, at)) << 2;
        // What has been asked for once isn't sent again, even if it isn't ready yet. Only quarter
        // 0 is drawn ahead.
        if (!m_letters.contains(key) && m_asked.insert(key).second)
            unknown.push_back(key);
    }
    if (unknown.empty())
        return;
    Workers::run(
        [unknown = std::move(unknown), desk = m_desk, &font = m_font, pixels = m_pixels, ink = m_ink] {
            for (const uint32_t key : unknown) {
                // Drawn outside the lock, so that add() waits for no more than a move. The font
                // must outlive the job.
                Drawn drawn = draw(font, pixels, ink, key >> 2, 0);
                const std::lock_guard lock(desk->mutex);
                desk->drawn.emplace(key, std::move(drawn));
            }
        });
}
