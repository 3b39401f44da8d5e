/*
 * Measures letters and draws them as coverage bitmaps with FreeType, and keeps the named text
 * styles. A Font holds a list of faces in order of preference; measuring and drawing both go
 * through find, which takes the first face that has the letter. Each thread gets its own FreeType
 * handles for a face, while the file's bytes are shared where they can be mapped. Measures are in
 * parts of the font size, so one cached advance serves all sizes. Names reads the styles from a
 * file once and opens a font when a style first needs it.
 */
#include "engine/Font.h"

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Utf8.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_OUTLINE_H
#include <simdjson.h>

#include <atomic>
#include <cstring>
#include <mutex>

// --- Faces ---

// A font file. Every thread opens it for itself, since FreeType shares nothing between threads but the file's
// bytes: those are in memory once.
class Font::Face {
public:
    explicit Face(std::string path, int number = 0)
        : m_path(std::move(path))
        , m_number(number)
    {
    }

    FT_Face open() const
    {
        thread_local Library library;
        // A failed face stays in the map as null, so this thread doesn't try the file again for
        // each letter.
        const auto [known, isNew] = library.faces.try_emplace(m_id, nullptr);
        if (isNew && !open(library.handle, known->second)) {
            known->second = nullptr;
            logOnce("font " + m_path + " is missing or damaged");
        }
        return known->second;
    }

    // Debian's fonts: those that the client's own are cut from, and the source of letters that the cut left
    // out.
    static Face installed(std::string_view face)
    {
        if (face.starts_with("title"))
            return Face("/usr/share/fonts/opentype/noto/NotoSerifCJK-Bold.ttc", 2);
        if (face.starts_with("digits"))
            return Face("/usr/share/fonts/opentype/kaushanscript/KaushanScript-Regular.otf");
        return Face("/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf");
    }

private:
    bool open(FT_Library library, FT_Face& face) const
    {
        // The stream of a face that is kept open holds the mapped bytes. A memory face doesn't
        // copy them, so they must outlive every thread's faces.
        const FT_Stream file = contents(m_path);
        return file && file->base  // Not where FreeType maps no files.
            ? !FT_New_Memory_Face(library, file->base, FT_Long(file->size), m_number, &face)
            : !FT_New_Face(library, m_path.c_str(), m_number, &face);
    }

    // They stay for good: other threads may draw letters until the very end.
    static FT_Stream contents(const std::string& path)
    {
        struct Kept {
            std::mutex mutex;
            Library library;
            std::unordered_map<std::string, FT_Face> faces;
        };
        static Kept& kept = *new Kept;
        const std::lock_guard lock(kept.mutex);
        // The lock covers the opening too, since this library is shared by all threads. A failure
        // is stored as null and tried again at the next call.
        FT_Face& face = kept.faces[path];
        if (!face && FT_New_Face(kept.library.handle, path.c_str(), 0, &face))
            face = nullptr;
        return face ? face->stream : nullptr;
    }

    struct Library {
        Library() { FT_Init_FreeType(&handle); }
        ~Library() { FT_Done_FreeType(handle); }  // Closes the faces too.

        FT_Library handle = nullptr;
        std::unordered_map<int, FT_Face> faces;
    };

    static inline std::atomic<int> s_count = 0;
    std::string m_path;
    // The id is the key in each thread's map. It is never given out twice, so an entry can't be
    // mistaken for that of a later Face, even at the same address.
    int m_number, m_id = s_count++;
};

Font::Font(std::string_view face)
{
    for (const std::string_view name : {face, std::string_view("text.ttf")}) {
        if (Files::Path(name).is_absolute())
            m_faces.push_back(std::make_unique<Face>(std::string(name)));
        else if (const auto path = Files::find("res/fonts/" + std::string(name)))
            m_faces.push_back(std::make_unique<Face>(path->string()));
        else
            logOnce("res/fonts/" + std::string(name) + " is missing: an installed font stands in");
        m_faces.push_back(std::make_unique<Face>(Face::installed(name)));
    }
    // A font of digits may lack the ideograph, and the measures would then come from another face.
    const char32_t typical = face.starts_with("digits") ? U'0' : U'国';
    const Glyph letter = draw(typical, 100, 0, 0);
    if (!letter.body.empty()) {
        // Half way between the letter's top and bottom, upwards from the baseline. With top -80
        // and height 100 it is -(-160 + 100) / 200 = 0.3 of the size.
        m_middle = -float(letter.top * 2 + letter.height) / 200;
        // What the advance leaves beside the ink: an advance of 1 and a width of 92 pixels out of
        // 100 give 0.08.
        m_gap = advance(typical) - float(letter.width) / 100;
    }
}

Font::~Font() = default;

// --- Measures ---

struct Font::Found {
    FT_Face face = nullptr;
    FT_UInt glyph = 0;
};

Font::Found Font::find(char32_t c) const
{
    Found box;
    for (const auto& file : m_faces) {
        const FT_Face face = file->open();
        if (!face)
            continue;
        // FreeType returns 0 for a letter that the face lacks; glyph 0 is the face's own sign for
        // a missing one.
        if (const FT_UInt glyph = FT_Get_Char_Index(face, c))
            return {face, glyph};
        if (!box.face)
            box.face = face;  // Its empty box stands for letters that no face has.
    }
    // The face is null only when none could be opened, which callers must check.
    return box;
}

static bool isInvisible(char32_t c)
{
    // Control characters, zero-width and direction marks, variation selectors and the byte order
    // mark: they take no room and must not show up as empty boxes.
    return c < 0x20 || (c >= 0x200b && c <= 0x200f) || (c >= 0xfe00 && c <= 0xfe0f) || c == 0xfeff;
}

float Font::measure(char32_t c) const
{
    const Found found = find(c);
    FT_Fixed units = 0;
    // Unscaled advances are in the font's design units, so no size has to be set first. An advance
    // of 500 in an em of 1000 units gives 0.5.
    if (isInvisible(c) || !found.face || FT_Get_Advance(found.face, found.glyph, FT_LOAD_NO_SCALE, &units))
        return 0;
    return float(units) / float(found.face->units_per_EM);
}

float Font::advance(char32_t c) const
{
    // Blocks of 256 letters are made when first needed, so a text in one script fills few of them.
    // U+56FD, for example, is slot 0xfd of block 0x56.
    auto& block = m_advances[std::min<size_t>(c >> 8, m_advances.size() - 1)];
    if (!block) {
        block = std::make_unique<Advances>();
        // -1 marks a letter not yet measured; 0 wouldn't do, as it is the true advance of
        // invisible ones.
        block->fill(-1);
    }
    float& known = (*block)[c & 0xff];
    if (known < 0)
        known = measure(c);
    return known;
}

float Font::width(std::string_view text, float size) const
{
    float sum = 0;
    // Utf8::next moves the position on; the loop has no other step.
    for (size_t at = 0; at < text.size();)
        sum += advance(Utf8::next(text, at));
    return sum * size;
}

// --- Drawing ---

// Adds an outline, round at the corners: a pixel that is covered in part moves the edge by that part.
static void widen(Glyph& glyph, float radius)
{
    constexpr int step = 16;  // Pixels that are worked on at once.
    // Low enough that adding the largest gain, 255, leaves -257, which never beats the 0 that the
    // target starts with.
    constexpr int16_t nothing = -512;
    const int border = int(std::ceil(radius));
    const int across = glyph.width + 2 * border, down = glyph.height + 2 * border;
    // Rows are rounded up to whole steps, and the source has a further border on each side, so
    // shifted reads stay inside it. Width 10 and radius 1.5 give border 2, across 14, stride 16
    // and fromStride 20.
    const int stride = (across + step - 1) / step * step, fromStride = stride + 2 * border;
    std::vector<int16_t> from(size_t(fromStride * (down + 2 * border)), nothing),
        to(size_t(stride * down), 0);
    std::vector<uint8_t> body(size_t(across * down), 0);
    for (int y = 0; y < glyph.height; y++) {
        for (int x = 0; x < glyph.width; x++) {
            const uint8_t covered = glyph.body[size_t(y * glyph.width + x)];
            body[size_t((y + border) * across + x + border)] = covered;
            // Empty pixels must keep the low value: entered as 0, they would gain up to 255 and
            // fill the whole picture.
            if (covered)
                from[size_t((y + 2 * border) * fromStride + x + 2 * border)] = covered;
        }
    }
    for (int dy = -border; dy <= border; dy++) {
        for (int dx = -border; dx <= border; dx++) {
            // From 1 upwards the offset is fully inside the radius; at -1 or below even a full
            // pixel would add nothing. With radius 1.5, an offset of 2 gives -0.5, so more is -127
            // and a full pixel leaves 255 - 127 = 128 there.
            const float inside = radius - std::hypot(float(dx), float(dy));
            if (inside <= -1)
                continue;
            const auto more = int16_t(std::min(inside, 1.f) * 255);
            for (int y = 0; y < down; y++) {
                const int16_t* in = &from[size_t((y + dy + border) * fromStride + dx + border)];
                int16_t* out = &to[size_t(y * stride)];
                for (int x = 0; x < stride; x += step)
                    for (int i = 0; i < step; i++)
                        out[x + i] = std::max(out[x + i], int16_t(in[x + i] + more));
            }
        }
    }
    glyph.body = std::move(body);
    glyph.wide.resize(size_t(across * down));
    // Drops the padding of the rows and caps the sums, which can reach 510.
    for (int y = 0; y < down; y++)
        for (int x = 0; x < across; x++)
            glyph.wide[size_t(y * across + x)] = uint8_t(std::min<int16_t>(to[size_t(y * stride + x)], 255));
    // The picture grew by the border on each side, so its corner moves back by as much and the
    // letter stays in place.
    glyph.left -= border, glyph.top -= border;
    glyph.width = across, glyph.height = down;
}

Glyph Font::draw(char32_t c, float pixels, float shift, float outline) const
{
    const Found found = find(c);
    // Sizes are in 64ths, and at 72 dots per inch a point is a pixel: 12.5 pixels become 800. The
    // size is set at each call, since a thread's face serves all sizes. Bitmaps inside the font
    // are refused because the next step needs an outline.
    if (isInvisible(c) || !found.face || FT_Set_Char_Size(found.face, 0, FT_F26Dot6(pixels * 64), 72, 72)
        || FT_Load_Glyph(found.face, found.glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP))
        return {};
    const FT_GlyphSlot slot = found.face->glyph;
    // Moved before rendering, so that a part of a pixel, such as 0.25 or 16 units, changes the
    // coverage at the edges.
    FT_Outline_Translate(&slot->outline, FT_Pos(shift * 64), 0);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL))
        return {};
    const FT_Bitmap& drawn = slot->bitmap;
    // FreeType counts the top upwards from the baseline, Glyph counts downwards.
    Glyph glyph{slot->bitmap_left, -slot->bitmap_top, int(drawn.width), int(drawn.rows)};
    glyph.body.resize(size_t(drawn.width) * drawn.rows);
    // Copied row by row, since FreeType's rows may be longer than the width, while those of a
    // Glyph are packed.
    for (unsigned y = 0; y < drawn.rows; y++)
        std::memcpy(
            &glyph.body[size_t(y) * drawn.width], drawn.buffer + ptrdiff_t(y) * drawn.pitch, drawn.width);
    // A space has no pixels and so gets no outline.
    if (outline > 0 && !glyph.body.empty())
        widen(glyph, outline);
    return glyph;
}

// --- Names ---

static Color colorOf(std::string_view text)
{
    // The comparison counts as 1 or 0, which skips the sign if there is one: "#ff8000" and
    // "ff8000" both give 0xff8000. Text that isn't hexadecimal gives 0.
    return Color::hex(
        uint32_t(std::strtoul(std::string(text.substr(text.starts_with('#'))).c_str(), nullptr, 16)));
}

namespace {

// The fonts of the process; they are opened when they are first asked for, and stay.
class Names {
public:
    Names()
    {
        simdjson::dom::parser parser;
        simdjson::dom::object all;
        const auto file = Files::read("res/fonts/fonts.json");
        // A file whose top level isn't an object counts as damaged too.
        m_read = file && !parser.parse(*file).get(all);
        if (!m_read)
            logLine("res/fonts/fonts.json is missing or damaged: all text looks alike");
        else
            for (const auto& [name, look] : all)
                m_looks.emplace(name, read(look));
    }

    const TextStyle& find(std::string_view name)
    {
        auto known = m_looks.find(name);
        if (known == m_looks.end()) {
            if (m_read)
                logLine("font " + std::string(name) + " is unknown");
            // The unknown name is kept with the default look, so it is logged only once. After a
            // failed read nothing is logged here, as the constructor has already done so.
            known = m_looks.emplace(name, Look{}).first;
        }
        Look& look = known->second;
        // Opened at first use, so styles that are never asked for cost no font.
        if (!look.style.font)
            look.style.font = &open(look.face);
        return look.style;
    }

private:
    struct Look {
        std::string face = "text.ttf";
        TextStyle style;
    };

    static Look read(const simdjson::dom::element& from)
    {
        Look look;
        std::string_view face, fill, edge;
        double size = 0, outline = 0;
        // The view points into the parser's memory, which ends with the constructor, so the text
        // is copied. A field that is absent or of the wrong type leaves the default.
        if (!from["face"].get(face))
            look.face = face;
        if (!from["size"].get(size))
            look.style.size = float(size);
        if (!from["fill"].get(fill))
            look.style.color = colorOf(fill);
        // An array of colour and width, such as ["#000000", 2]. Errors pass along the chain, so a
        // missing array or half of one means no outline.
        if (!from["outline"].at(0).get(edge) && !from["outline"].at(1).get(outline)) {
            look.style.outlineColor = colorOf(edge);
            look.style.outline = float(outline);
        }
        return look;
    }

    const Font& open(const std::string& face)
    {
        // Styles with the same face share one font, and with it the cached advances.
        auto& font = m_fonts[face];
        if (!font)
            font = std::make_unique<Font>(face);
        return *font;
    }

    std::map<std::string, std::unique_ptr<const Font>> m_fonts;
    std::map<std::string, Look, std::less<>> m_looks;
    bool m_read = false;
};

}

TextStyle TextStyle::named(std::string_view font)
{
    static Names& names = *new Names;  // For good: other threads may draw letters until the very end.
    return names.find(font);
}

const Font& Font::named(std::string_view name)
{
    // The style is a temporary copy, but the font it points to belongs to Names and stays.
    return *TextStyle::named(name).font;
}

const Font& Font::text()
{
    // Looked up by name once; later calls return the same font.
    static const Font& running = named("fonts/FZCuYuan-M03S.ttf");
    return running;
}
