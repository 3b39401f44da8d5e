/*
 * Edits one line of UTF-8 text. Typing, keys and touches end in replaceMarked(), which changes the
 * text, or in moveCaret(), and both end in show(), which lays out everything that is seen anew.
 * Caret and mark are byte offsets into m_text and must lie between whole characters. What an input
 * method hasn't finished is kept apart in m_composed and only drawn at the caret. The Stage knows
 * who has the focus, so the box asks it and keeps no flag of its own.
 */
#include "engine/EditBox.h"

#include "engine/Utf8.h"

namespace {

constexpr float margin = 10, caretWidth = 2;
constexpr Color selectionColor = Color::hex(0xd9ab4a, 130);

std::string withoutLineEnds(std::string_view text)
{
    std::string clean(text);
    // Bytes of longer UTF-8 characters are all above 0x7f, so these stay whole. Tabs go as well.
    std::erase_if(clean, [](char c) { return uint8_t(c) < ' ' || c == 0x7f; });
    return clean;
}

}

EditBox::EditBox(Size size, std::string_view picture)
    : m_view(add<Node>())
    , m_selection(m_view.add<Fill>(selectionColor))
    , m_underline(m_view.add<Fill>(Color{}))
    , m_label(m_view.add<Label>())
    , m_placeholder(m_view.add<Label>())
    , m_line(m_view.add<Fill>(Color{}))
{
    if (!picture.empty())
        m_frame = &add(std::make_unique<Image>(picture), -1);
    m_view.setClipped(true);
    m_label.setAnchor(0, 0.5f);
    m_placeholder.setAnchor(0, 0.5f);
    m_placeholder.setOpacity(0.6f);
    m_line.hide();
    setTouchable(true);
    setStyle(TextStyle(22));
    setSize(size);
}

void EditBox::setText(std::string_view text)
{
    m_text = withoutLineEnds(text);
    if (m_limit)
        m_text = Utf8::first(m_text, m_limit);
    m_composed.clear();
    // The old offsets may lie beyond the new text or inside a character.
    m_caret = m_mark = m_text.size();
    show();
}

void EditBox::setPlaceholder(std::string_view text)
{
    m_placeholder.setText(text);
}

void EditBox::setSecret(bool on)
{
    m_secret = on;
    show();
}

void EditBox::setStyle(const TextStyle& style)
{
    m_label.setStyle(style);
    m_placeholder.setStyle(style);
    m_line.setColor(style.color);
    m_underline.setColor(style.color);
    show();
}

void EditBox::setSize(Size size)
{
    Node::setSize(size);
    if (m_frame)
        m_frame->setSize(size);
    m_view.setPosition(margin, 0);
    m_view.setSize(std::max(0.f, size.width - 2 * margin), size.height);
    show();
}

// --- Focus ---

void EditBox::focus()
{
    // Without this, each touch in a focused box would emit began again.
    if (focused())
        return;
    Stage::get().focus(this);
    show();
    began.emit();
}

// Only gives the focus back; the rest, with the signal, is done in focusLost().
void EditBox::blur()
{
    if (focused())
        Stage::get().focus(nullptr);
}

void EditBox::focusLost()
{
    // Unfinished text is dropped, not taken over.
    m_composed.clear();
    m_mark = m_caret;
    show();
    ended.emit();
}

void EditBox::pressed(Vec2 at)
{
    if (!holds(at))
        blur();
}

Touched EditBox::touchBegan(const Touch& touch)
{
    focus();
    moveCaret(caretAt(touch.at), false);
    return Touched::Claimed;
}

void EditBox::touchMoved(const Touch& touch)
{
    // The mark stays where the touch began, so dragging marks the text in between.
    if (touch.dragged && focused())
        moveCaret(caretAt(touch.at), true);
}

// --- Typing ---

void EditBox::typed(std::string_view text)
{
    m_composed.clear();
    replaceMarked(text);
}

void EditBox::composing(std::string_view text, int cursor)
{
    // Marked text goes as soon as composing starts, as it would with typing, and listeners hear of
    // that change.
    if (!text.empty() && m_caret != m_mark)
        replaceMarked({});
    m_composed = text;
    m_composedCaret = cursor;
    show();
}

bool EditBox::editKey(Key key, bool shift)
{
    if (!m_composed.empty())
        return true;  // The input method's business.
    const Span span = marked();
    // Empty for secret text, so Copy leaves the clipboard alone and Cut also removes nothing.
    const std::string selected = m_secret ? "" : m_text.substr(span.begin, span.end - span.begin);
    Screen& screen = Stage::get().screen();
    switch (key) {
    case Key::Left:
        // With something marked, the arrow only drops the mark and goes to its edge; Right does
        // the same at the other end.
        moveCaret(m_caret != m_mark && !shift ? span.begin : Utf8::before(m_text, m_caret), shift);
        return true;
    case Key::Right: {
        size_t next = m_caret;
        if (next < m_text.size())
            Utf8::next(m_text, next);
        moveCaret(m_caret != m_mark && !shift ? span.end : next, shift);
        return true;
    }
    case Key::Home:
    case Key::End:
        moveCaret(key == Key::Home ? 0 : m_text.size(), shift);
        return true;
    case Key::SelectAll:
        m_mark = 0;
        moveCaret(m_text.size(), true);
        return true;
    case Key::Backspace:
    case Key::Delete:
        // With nothing marked, the neighbouring character is marked first, as by an arrow with
        // shift. At the edge of the text nothing gets marked, and replaceMarked() then changes
        // nothing.
        if (m_caret == m_mark)
            editKey(key == Key::Backspace ? Key::Left : Key::Right, true);
        replaceMarked({});
        return true;
    case Key::Copy:
    case Key::Cut:
        if (!selected.empty())
            screen.setClipboard(selected);
        if (key == Key::Cut && !selected.empty())
            replaceMarked({});
        return true;
    case Key::Paste:
        replaceMarked(screen.clipboard());
        return true;
    case Key::Enter:
        // Before the signal, so that listeners find the box already without focus.
        blur();
        returned.emit();
        return true;
    case Key::Back:
        blur();
        return true;
    default:
        return false;
    }
}

void EditBox::replaceMarked(std::string_view by)
{
    const Span span = marked();
    std::string clean = withoutLineEnds(by);
    // Only what stays counts against the limit. With 4 allowed and one of 4 characters marked, 3
    // are kept, so of "ab" only "a" goes in. A limit set later may be below the present length;
    // std::min keeps the difference from wrapping.
    if (m_limit) {
        const size_t kept
            = Utf8::count(m_text) - Utf8::count(m_text.substr(span.begin, span.end - span.begin));
        clean = Utf8::first(clean, m_limit - std::min(m_limit, kept));
    }
    // Nothing goes and nothing comes, so there is no changed signal.
    if (clean.empty() && span.begin == span.end)
        return show();
    m_text.replace(span.begin, span.end - span.begin, clean);
    m_caret = m_mark = span.begin + clean.size();
    show();
    changed.emit();
}

void EditBox::moveCaret(size_t to, bool marking)
{
    m_caret = to;
    if (!marking)
        m_mark = to;
    show();
}

// --- What is seen ---

std::string EditBox::shown(std::string_view text) const
{
    // Dots have other byte lengths than the letters, so offsets into m_text don't fit this text.
    // That is why pieces are cut from m_text first and turned into dots afterwards.
    if (!m_secret)
        return std::string(text);
    std::string dots;
    for (size_t n = Utf8::count(text); n > 0; n--)
        dots += "●";
    return dots;
}

float EditBox::plainWidth(std::string_view text) const
{
    return Font::of(m_label.style()).width(text, m_label.style().size);
}

// Takes the last character whose middle lies left of the touch. With letters 20 wide the middles
// are at 10, 30 and 50, so x = 41 gives the place after the second.
size_t EditBox::caretAt(Vec2 screen) const
{
    const float x = m_label.fromScreen(screen).x;
    size_t best = 0;
    for (size_t at = 0; at < m_text.size();) {
        const size_t before = at;
        Utf8::next(m_text, at);
        const std::string_view text = m_text;
        if (widthOf(text.substr(0, before)) + widthOf(text.substr(before, at - before)) / 2 < x)
            best = at;
    }
    return best;
}

void EditBox::show()
{
    const std::string_view text = m_text;
    const std::string before = shown(text.substr(0, m_caret)), after = shown(text.substr(m_caret));
    m_label.setText(before + m_composed + after);
    m_placeholder.setVisible(m_label.text().empty());

    const float size = m_label.style().size, middle = m_view.size().height / 2;
    const float begun = widthOf(text.substr(0, m_caret));
    // The input method counts its cursor in characters from the start of its own text; below 0 is
    // taken as 0.
    const float caret = begun + plainWidth(Utf8::first(m_composed, size_t(std::max(0, m_composedCaret))));
    const float room = m_view.size().width - caretWidth;
    float left = focused() ? m_label.position().x : 0;
    // Scrolls just enough to see the caret: with room 178 and the caret at 420, left becomes -242.
    // The inner max is for a box without width, where room is -2 and the upper bound would fall
    // below the lower.
    left = std::clamp(left, -caret, std::max(-caret, room - caret));
    // Leaves no gap at the right when a long text gets shorter, and keeps a text that fits at 0.
    left = std::min(0.f, std::max(left, room - std::max(room, m_label.size().width)));
    m_label.setPosition(left, middle);
    m_placeholder.setPosition(0, middle);

    const Span span = marked();
    const float from = widthOf(text.substr(0, span.begin)), to = widthOf(text.substr(0, span.end));
    m_selection.setPosition(left + from, middle - size * 0.6f);
    m_selection.setSize(to - from, size * 1.2f);
    m_underline.setPosition(left + begun, middle - size * 0.6f);
    m_underline.setSize(plainWidth(m_composed), 2);

    m_line.setPosition(left + caret, middle - size * 0.55f);
    m_line.setSize(caretWidth, size * 1.1f);
    m_line.setVisible(focused());
    // Each change starts the blinking anew with a visible caret, and there is never a second
    // timer.
    stopTimer(m_blinking);
    if (focused()) {
        m_blinking = every(500ms, [this] { m_line.setVisible(!m_line.visible()); });
        Stage::get().screen().startTyping(m_line.screenBounds());
    }
}
