// A line of text that the player types, also through an input method. What is too long scrolls.
#pragma once

#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Stage.h"

class EditBox : public Node, public TextTarget {
public:
    explicit EditBox(Size = {}, std::string_view picture = {});

    void setText(std::string_view);  // Without a word to listeners.
    const std::string& text() const { return m_text; }
    void setPlaceholder(std::string_view);  // Shown while there is no text.
    void setLimit(size_t characters) { m_limit = characters; }  // 0: none.
    void setSecret(bool);  // Dots in place of letters.
    void setStyle(const TextStyle&);
    void setSize(Size) override;

    void focus();
    void blur();
    bool focused() const { return Stage::exists() && Stage::get().focused() == this; }

    Signal<> began;
    Signal<> changed;  // By the player.
    Signal<> ended;
    Signal<> returned;  // The enter key, after the end.

    Touched touchBegan(const Touch&) override;
    void touchMoved(const Touch&) override;

    void typed(std::string_view) override;
    void composing(std::string_view text, int cursor) override;
    bool editKey(Key, bool shift) override;
    void pressed(Vec2 at) override;
    void focusLost() override;

protected:
    void onExit() override { blur(); }

private:
    struct Span {
        size_t begin, end;
    };
    Span marked() const { return {std::min(m_caret, m_mark), std::max(m_caret, m_mark)}; }
    void replaceMarked(std::string_view by);
    void moveCaret(size_t to, bool marking);
    size_t caretAt(Vec2 screen) const;
    std::string shown(std::string_view) const;
    float plainWidth(std::string_view) const;
    float widthOf(std::string_view text) const { return plainWidth(shown(text)); }
    void show();

    std::string m_text, m_composed;
    size_t m_caret = 0, m_mark = 0;  // Bytes; what lies between them is marked.
    size_t m_limit = 0;
    int m_composedCaret = 0, m_blinking = 0;
    bool m_secret = false;
    Image* m_frame = nullptr;
    Node& m_view;
    Fill &m_selection, &m_underline;
    Label &m_label, &m_placeholder;
    Fill& m_line;
};
