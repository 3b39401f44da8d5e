/*
 * Lays text out in points and draws it in pixels. Setters that affect the layout call layOut(),
 * which breaks the lines, settles the letter size and marks the collected letters as stale. When
 * drawn, follow() decides whether collect() has to fetch letter pictures for the present scale,
 * arrange() turns them into quads if the look is new, and draw() hands these to the canvas page by
 * page. The order matters: collect() spoils m_look so that arrange() rebuilds m_quads, which must
 * match m_shown entry by entry.
 */
#include "engine/Label.h"

#include "engine/Pictures.h"
#include "engine/Stage.h"
#include "engine/Utf8.h"

Label::Label(std::string_view text, const TextStyle& style)
    : m_text(text)
    , m_style(style)
{
    layOut();
}

void Label::setText(std::string_view text)
{
    if (text == m_text)
        return;
    m_text = text;
    layOut();
}

void Label::setStyle(const TextStyle& style)
{
    m_style = style;
    layOut();
}

void Label::setFontSize(float size)
{
    m_style.size = size;
    layOut();
}

void Label::setColor(Color color)
{
    m_style.color = color;
    layOut();
}

void Label::setOutline(Color color, float width)
{
    m_style.outlineColor = color;
    m_style.outline = width;
    layOut();
}

void Label::setSize(Size size)
{
    m_boxed = size.width > 0;
    // Calls the base class, because this class's own setSize() would box the label and lay it out
    // again. layOut() does the same.
    Node::setSize(size);
    layOut();
}

void Label::setMostWidth(float width)
{
    if (width == m_most)
        return;
    m_most = width;
    layOut();
}

void Label::setCut(bool on)
{
    m_cut = on;
    layOut();
}

void Label::setStruck(bool on)
{
    m_struck = on;
    // The line through the text takes no room, so nothing has to be measured again.
    changed();
}

void Label::setWrapWidth(float width)
{
    m_wrap = width;
    layOut();
}

void Label::setAlign(Across across, Upright upright)
{
    m_across = across;
    m_upright = upright;
    layOut();
}

// --- Places, in points ---

static constexpr float s_readable = 18;  // On a phone, which shows 640 points across.
static constexpr char32_t s_more = U'…';

void Label::layOut()
{
    // fit() and narrow() only make letters smaller, so each layout starts again from the full
    // size.
    m_letterSize = m_style.size;
    if (m_boxed) {
        fit(size());
    } else {
        measure(m_wrap);
        // Taken before narrow() shrinks the letters, so the box keeps the height of full-sized
        // text.
        const float height = m_textSize.height;
        if (m_most > 0)
            narrow(m_most);
        Node::setSize({m_textSize.width, height});
    }
    m_stale = true;
    changed();
}

float Label::spacing() const
{
    // Six bytes that make two characters mean two letters of three bytes each in UTF-8, as Chinese
    // ones have. Other text gets no extra spacing.
    return m_text.size() == 6 && Utf8::count(m_text) == 2 ? m_style.spacing : 0;
}

// Lines are broken in units of the letter size: 100 points at size 20 are room for 5. A room of 0
// sets no limit, so only the text's own line breaks count.
void Label::measure(float room)
{
    const Font& font = Font::of(m_style);
    const float apart = spacing();
    breakLines(
        m_text, room / m_letterSize, m_lines, [&](size_t, char32_t c) { return font.advance(c) + apart; });
    float widest = 0;
    for (const TextLine& line : m_lines)
        widest = std::max(widest, line.width);
    m_textSize = {widest * m_letterSize, Font::lineHeight(m_letterSize) * float(m_lines.size())};
}

void Label::fit(Size box)
{
    constexpr float step = 0.05f;
    // The upper limit of 1 - step lets the loop run at least once. At size 16, 18 / 16 would
    // otherwise end it before anything was measured.
    const float smallest = m_cut ? std::min(1 - step, s_readable / m_style.size) : 0.6f;
    for (float part = 1; part > smallest; part -= step) {
        m_letterSize = m_style.size * part;
        // A box too low for two lines gets no wrapping. A single line is accepted below even if it
        // is taller than the box.
        measure(box.height < 2 * Font::lineHeight(m_letterSize) ? 0 : box.width);
        if (m_textSize.width <= box.width && (m_lines.size() == 1 || m_textSize.height <= box.height))
            return;
    }
    if (m_lines.size() == 1 && box.width > 0)
        narrow(box.width);
}

// Small letters are better than those under a neighbour; names rather end early.
void Label::narrow(float room)
{
    if (m_textSize.width <= room)
        return;
    m_letterSize *= room / m_textSize.width;
    // Cut text stops shrinking at the readable size, or at its own size if that is smaller.
    if (m_cut)
        m_letterSize = std::max(m_letterSize, std::min(s_readable, m_style.size));
    measure(0);
    if (!m_cut || m_lines.size() > 1 || m_textSize.width <= room + 0.01f)
        return;
    // Room for the dots is set aside first. Take ten letters of width 1 at size 20, a room of 100
    // and dots as wide as a letter: shrinking to 10 is held at 18, which makes 180. The dots take
    // 18, the remaining 82 hold four letters, and the text ends up 90 wide.
    const float more = Font::of(m_style).advance(s_more) * m_letterSize;
    // At least 1, since 0 would mean no limit at all.
    measure(std::max(1.f, room - more));
    // The text stays whole in m_text. isCut() sees that the one line left ends before it does, and
    // collect() then adds the dots.
    m_lines.resize(1);
    m_lines[0].width += more / m_letterSize;
    m_textSize = {m_lines[0].width * m_letterSize, Font::lineHeight(m_letterSize)};
}

float Label::fullWidth() const
{
    // spacing() is above 0 only for texts of two letters, hence the 2.
    return Font::of(m_style).width(m_text, m_style.size) + 2 * spacing() * m_style.size;
}

// Points count upwards from the lower left corner, so Bottom is 0. Text larger than the label
// gives negative offsets and sticks out.
Rect Label::written() const
{
    const float wide = size().width - m_textSize.width, high = size().height - m_textSize.height;
    const float x = m_across == Across::Left ? 0 : m_across == Across::Middle ? wide / 2 : wide;
    const float y = m_upright == Upright::Bottom ? 0 : m_upright == Upright::Middle ? high / 2 : high;
    return {x, y, m_textSize.width, m_textSize.height};
}

// --- Letters, in pixels ---

namespace {

// A layer without letters is skipped.
struct Layer {
    Glyphs* letters = nullptr;
    Color color;
    Vec2 shift;
};

// Digits stand closer to Chinese letters than these do to each other.
bool isMixed(std::string_view text)
{
    // In UTF-8 all bytes of a character beyond ASCII are 0x80 or more, so nothing has to be
    // decoded.
    return std::ranges::any_of(text, [](char c) { return c >= '0' && c <= '9'; })
        && std::ranges::any_of(text, [](char c) { return uint8_t(c) >= 0x80; });
}

// From below: shadow, outline, letters.
std::array<Layer, 3> layersOf(std::string_view text, const TextStyle& style, float letterSize, float scale)
{
    const Font& font = Font::of(style);
    const float pixels = letterSize * scale, outline = style.outline * scale;
    const Color letters = style.color, edge = style.outlineColor;
    std::array<Layer, 3> layers;
    if (style.shadow != Vec2{})
        layers[0] = {&Glyphs::of(font, pixels, {outline}), style.shadowColor, style.shadow * scale};
    if (outline <= 0) {
        layers[2] = {&Glyphs::of(font, pixels, {}), letters};
        return layers;
    }
    // Outlines that reach into neighbours have to lie below all letters. Others share one picture with their
    // letter, in colours that are parts of the brighter one, so that black outlines serve letters of every
    // colour.
    constexpr float touching = 0.5f;
    const float gap = font.gap() * letterSize * (isMixed(text) ? 0.5f : 1);
    if (style.outline > gap + touching) {
        layers[1] = {&Glyphs::of(font, pixels, {outline}), edge};
        layers[2] = {&Glyphs::of(font, pixels, {}), letters};
        return layers;
    }
    const Color tint{
        std::max(letters.r, edge.r), std::max(letters.g, edge.g), std::max(letters.b, edge.b), letters.a};
    // Gives the share that yields c again once multiplied by the tint. For letters of 200 and an
    // edge of 100 the tint is 200 and the shares are 255 and 127. A tint of 0 means that both are
    // 0, so any share will do.
    const auto part = [](uint8_t c, uint8_t of) { return uint8_t(of ? c * 255 / of : 255); };
    const auto under = [&](Color c) {
        return Color{part(c.r, tint.r), part(c.g, tint.g), part(c.b, tint.b)};
    };
    layers[2] = {&Glyphs::of(font, pixels, {outline, under(letters), under(edge)}), tint};
    return layers;
}

}

void prepareLetters(std::string_view text, const TextStyle& style)
{
    // The scale comes from the stage's screen, so without a stage there is nothing to prepare for.
    // The full style size is used; letters that the layout made smaller are fetched in collect().
    if (Stage::exists())
        for (const Layer& layer : layersOf(text, style, style.size, Stage::get().screen().pixelsPerPoint()))
            if (layer.letters)
                layer.letters->prepare(text);
}

void Label::onEnter()
{
    prepareLetters(m_text, m_style);
}

void Label::collect(float scale)
{
    m_scale = scale;
    // Noted before letters are fetched: should pages be thrown away meanwhile, follow() sees
    // another age and collects again.
    m_age = Glyphs::age();
    m_stale = false;
    m_shown.clear();
    m_look.opacity = -1;  // Like no other: the letters have to be arranged.
    for (const Layer& layer : layersOf(m_text, m_style, m_letterSize, scale))
        if (layer.letters)
            collect(*layer.letters, layer.color, layer.shift);
}

void Label::collect(Glyphs& letters, Color color, Vec2 shift)
{
    const Font& font = Font::of(m_style);
    const float size = m_letterSize * m_scale, lineHeight = Font::lineHeight(m_letterSize), apart = spacing();
    const float top = written().top();
    for (size_t i = 0; i < m_lines.size(); i++) {
        const TextLine& line = m_lines[i];
        // Each line is aligned by its own width, not by that of the widest.
        const float room = Node::size().width - line.width * m_letterSize;
        const float left = m_across == Across::Left ? 0 : m_across == Across::Middle ? room / 2 : room;
        const float base = top - (float(i) + 0.5f) * lineHeight - font.middle() * m_letterSize;
        // Half of the extra spacing goes before the first letter, so that the text stays in the
        // middle of its width.
        float x = std::round((left + apart * m_letterSize / 2) * m_scale + shift.x);
        const float y = std::round(base * m_scale + shift.y);
        const auto put = [&](char32_t c) {
            const float advance = font.advance(c);
            // Wide letters stand on whole pixels, narrow ones on quarters: there the difference shows.
            const float place = advance > 0.9f ? std::floor(x + 0.5f) : std::floor(x * 4 + 0.5f) / 4;
            const float pixel = std::floor(place);
            // The second argument is the quarter, 0 to 3. A narrow letter at x = 10.6 is placed at
            // 10.5, which is pixel 10 and quarter 2.
            const Glyphs::Letter& letter = letters.get(c, int((place - pixel) * 4));
            if (letter.page) {
                const Rect& r = letter.place;
                m_shown.push_back(
                    {letter.page, color, {pixel + r.x, y + r.y, r.width, r.height}, letter.part});
            }
            // x itself is not rounded, so the errors of single letters don't add up along the
            // line.
            x += (advance + apart) * size;
        };
        for (size_t at = line.begin; at < line.end;)
            put(Utf8::next(m_text, at));
        if (isCut())
            put(s_more);
    }
}

// While a scale moves, letters are stretched; once it rests they are drawn for it.
void Label::follow(float scale, const Canvas& canvas)
{
    const auto same = [](float a, float b) { return std::abs(a - b) <= 0.001f * b; };
    // At a first draw with scale 3 on a screen of 1 pixel a point, the letters are collected for 1
    // and stretched. The next draw sees 3 again and collects for 3.
    const bool resting = same(scale, m_seenScale);
    m_seenScale = scale;
    if (m_scale <= 0)
        m_scale = canvas.pixelsPerPoint();
    if (!same(scale, m_scale)) {
        if (resting)
            return collect(scale);
        changed();
    }
    if (m_stale || m_age != Glyphs::age())
        collect(m_scale);
}

// Most text stands still, so where its letters were in the last frame is remembered.
void Label::arrange(const Look& look)
{
    m_look = look;
    const Transform& t = look.place;
    // The places in m_shown are already in pixels of m_scale, so that factor has to come out of
    // the transform.
    Transform place{t.a / m_scale, t.b / m_scale, t.c / m_scale, t.d / m_scale, t.x, t.y};
    // Letters that are neither turned nor stretched stay sharp.
    const auto near = [](float a, float b) { return std::abs(a - b) < 0.002f; };
    // d is -1 for upright text because the label counts upwards and the screen downwards.
    if (near(place.a, 1) && near(place.b, 0) && near(place.c, 0) && near(place.d, -1))
        place = {1, 0, 0, -1, std::round(t.x), std::round(t.y)};
    m_quads.resize(m_shown.size());
    for (size_t i = 0; i < m_shown.size(); i++)
        m_quads[i].set(place, m_shown[i].place, look.color(m_shown[i].color), m_shown[i].part);
}

void Label::strike(Canvas& canvas, const Look& look) const
{
    const float thick = std::max(1.5f, m_letterSize / 12), beyond = m_letterSize / 8;
    const Rect text = written();
    canvas.quad(Pictures::white()->texture(), Blend::Normal, look.place,
        {text.x - beyond, (size().height - thick) / 2, text.width + 2 * beyond, thick},
        look.color(m_style.color), {0.5f, 0.5f, 0.5f, 0.5f});
}

void Label::draw(Canvas& canvas, const Look& look)
{
    if (m_text.empty())
        return;
    const Transform& t = look.place;
    // Takes the longer of the two transformed axes, so turning a label leaves its scale as it is.
    follow(std::sqrt(std::max(t.a * t.a + t.b * t.b, t.c * t.c + t.d * t.d)), canvas);
    if (look != m_look)
        arrange(look);
    // Only neighbours with the same page are joined. Sorting by page would save calls but could
    // put outlines above letters.
    for (size_t from = 0, to = 0; from < m_shown.size(); from = to) {
        Texture* page = m_shown[from].page;
        while (to < m_shown.size() && m_shown[to].page == page)
            to++;
        std::copy_n(&m_quads[from], to - from, canvas.quads(*page, Blend::Normal, to - from));
    }
    if (m_struck)
        strike(canvas, look);
}
