/*
 * Paints the bench's pictures and its page of letters from formulas and the battle's own labels,
 * and tells in which folder they lie. The first call of assetFolder() settles that folder for the
 * whole run. A folder named by ASSETS is taken as it stands; the one beside the program is filled
 * when its font.fnt can't be read. That list is written after all the pictures, so its presence
 * stands for a finished set, and this order must stay.
 */
#include "Assets.h"

#include "Battle.h"

#include "engine/Files.h"
#include "engine/Font.h"
#include "engine/Pictures.h"
#include "engine/Utf8.h"

#include <SDL.h>

#include <set>

namespace {

struct Tone {
    float red, green, blue, alpha;
};

// Asks paint for each pixel, row by row from y = 0. Parts outside 0 to 1 are clamped, and
// fractions are cut off: 0.5 becomes 127.
template <class Paint> void makePicture(const Files::Path& file, int width, int height, Paint paint)
{
    Bitmap bitmap{width, height, {}};
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) {
            const Tone tone = paint(x, y);
            for (const float part : {tone.red, tone.green, tone.blue, tone.alpha})
                bitmap.rgba.push_back(uint8_t(255 * std::clamp(part, 0.f, 1.f)));
        }
    Files::writeFile(file, Pictures::encodePng(bitmap));
}

// Grainy, so that it packs no better than a painted atlas.
Tone atlasTone(int x, int y, int cells)
{
    // With 8 cells in a row, x = 300 and y = 130 give cell 2 + 8 * 1 = 10, u = 44 and v = 2, which
    // lies on the dark edge.
    const int cell = x / 128 + cells * (y / 128), u = x % 128, v = y % 128;
    // Unsigned numbers wrap, so the grain is the same in every run. Its top three bits add at most
    // 7 / 255.
    const uint32_t mixed = (uint32_t(x) * 73856093u ^ uint32_t(y) * 19349663u) * 2654435761u;
    const float edge = u < 3 || v < 3 ? 0.3f : 1, grain = float(mixed >> 29) / 255;
    return {edge * (0.4f + 0.6f * float(cell * 37 % 64) / 64 + grain), edge * (float(v) / 128 + grain),
        edge * float(u) / 128, u > 120 ? 0.f : 1.f};
}

// White letters with a black outline, on one page with a list of where they stand.
void makeLetters(const Files::Path& folder)
{
    constexpr int width = 512, height = 256, size = 20, outline = 2;
    // A set, so that a letter found in several labels takes its place on the page once.
    std::set<char32_t> used;
    for (const Battle::Label& label : Battle().labels)
        for (size_t at = 0; at < label.text.size();)
            used.insert(Utf8::next(label.text, at));
    for (const char digit : std::string_view("0123456789"))
        used.insert(char32_t(digit));

    const Font font(referenceFont);
    const int base = int(std::lround(Font::lineHeight(size) / 2 + font.middle() * size)) + referenceLead;
    Bitmap page{width, height, std::vector<uint8_t>(width * height * 4)};
    std::string list;
    int x = 1, y = 1, tallest = 0;
    for (const char32_t c : used) {
        const Glyph glyph = font.draw(c, size, 0, outline);
        // Begins a new row below the tallest glyph of this one. At x = 500 a glyph 12 wide already
        // moves down, as 512 >= 512.
        if (x + glyph.width >= width)
            x = 1, y += tallest + 1, tallest = 0;
        for (int row = 0; row < glyph.height; row++)
            for (int column = 0; column < glyph.width; column++) {
                const size_t from = size_t(row * glyph.width + column);
                // The colour is the body's share of the whole cover: body 100 under wide 200 gives
                // grey 127 with alpha 200, and the outline alone gives black. Where nothing
                // covers, the division by zero is avoided.
                const int body = glyph.body[from], all = std::max(body, int(glyph.wide[from]));
                uint8_t* pixel = &page.rgba[size_t((y + row) * width + x + column) * 4];
                pixel[0] = pixel[1] = pixel[2] = uint8_t(all ? body * 255 / all : 0);
                pixel[3] = uint8_t(all);
            }
        char line[200];
        std::snprintf(line, sizeof line,
            "char id=%d x=%d y=%d width=%d height=%d xoffset=%d yoffset=%d xadvance=%.2f\n", int(c), x, y,
            glyph.width, glyph.height, glyph.left, base + glyph.top, double(font.advance(c)) * size);
        list += line;
        x += glyph.width + 1;
        tallest = std::max(tallest, glyph.height);
    }
    Files::writeFile(folder / "font.png", Pictures::encodePng(page));
    Files::writeFile(folder / "font.fnt", list);
}

void make(const Files::Path& folder)
{
    for (int k = 0; k < Battle::backs; k++)
        makePicture(
            folder / ("back" + std::to_string(k) + ".png"), Battle::width, Battle::height, [k](int x, int y) {
                const float down = float(y), n = float(k);
                const float cloud = std::max(0.f, std::sin(float(x) * 0.01f * n + down * 0.013f + n)) * 0.6f;
                return Tone{0.3f + 0.1f * n, 0.5f + 0.3f * std::sin(down * 0.01f + n), 0.6f - 0.1f * n,
                    k ? cloud : 1};
            });
    makePicture(folder / "atlas.png", 1024, 1024, [](int x, int y) { return atlasTone(x, y, 8); });
    makePicture(folder / "atlas2048.png", 2048, 2048, [](int x, int y) { return atlasTone(x, y, 16); });
    makePicture(folder / "spark.png", 32, 32, [](int x, int y) {
        // The centre lies between the four middle pixels. Halfway out alpha is 0.25, and the
        // corners, at d = 1.37, stay clear.
        const float d = std::hypot(float(x) - 15.5f, float(y) - 15.5f) / 16;
        return Tone{1, 1, 1, d < 1 ? (1 - d) * (1 - d) : 0};
    });
    makeLetters(folder);
}

}

const Files::Path& assetFolder()
{
    static const Files::Path folder = [] {
        if (const char* given = std::getenv("ASSETS"))
            return Files::Path(given);
        // SDL may return null here, and otherwise hands over memory that must be freed, after the
        // path has copied it.
        char* program = SDL_GetBasePath();
        const Files::Path own = Files::Path(program ? program : ".") / "bench-assets";
        SDL_free(program);
        if (!Files::readFile(own / "font.fnt"))
            make(own);
        return own;
    }();
    return folder;
}
