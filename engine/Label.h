// Text as a node. Its size is exact as soon as the text is set.
#pragma once

#include "engine/Font.h"
#include "engine/Glyphs.h"
#include "engine/Node.h"
#include "engine/TextLines.h"

enum class Across { Left, Middle, Right };
enum class Upright { Top, Middle, Bottom };

// Lets other threads draw letters that will soon be shown. Labels ask for their own when they come on the
// stage.
void prepareLetters(std::string_view text, const TextStyle&);

class Label : public Node {
public:
    explicit Label(std::string_view text = {}, const TextStyle& = {});

    void setText(std::string_view);
    const std::string& text() const { return m_text; }

    void setStyle(const TextStyle&);
    const TextStyle& style() const { return m_style; }
    void setFont(std::string_view name) { setStyle(TextStyle::named(name)); }
    void setFontSize(float);
    void setColor(Color);
    void setOutline(Color, float width);

    // The size follows the text, unless it is set: then the text stands in that box, on as many lines as
    // there is room for, and is made smaller when it is still too long. An empty size lets it follow the text
    // again.
    using Node::setSize;
    void setSize(Size) override;
    void setMostWidth(float);  // Longer text gets smaller letters; its box stays as high.
    // For names that players give: letters stay large enough to be read on a phone, and what is still too
    // long ends with "…". In a row of a fixed length they have what the others leave.
    void setCut(bool);
    bool mayBeCut() const { return m_cut && !m_boxed; }
    void setStruck(bool);  // With a line through it, as old prices have.
    void setWrapWidth(float);  // 0: lines end where the text says so.
    void setAlign(Across, Upright = Upright::Middle);
    Size textSize() const { return m_textSize; }
    float fullWidth() const;  // Of the text on one line, were there room for all of it.
    float letterSize() const { return m_letterSize; }  // As it fits.
    Rect written() const;  // What the text covers, in the label's own points.

    std::string readable() const override { return m_text; }

protected:
    void onEnter() override;
    void draw(Canvas&, const Look&) override;

private:
    struct Shown {  // A letter, in pixels from the label's lower left corner.
        Texture* page;
        Color color;
        Rect place;
        Part part;
    };
    void layOut();
    float spacing() const;
    void measure(float room);
    void fit(Size box);
    void narrow(float room);
    bool isCut() const { return m_cut && m_lines.size() == 1 && m_lines[0].end < m_text.size(); }
    void strike(Canvas&, const Look&) const;
    void follow(float scale, const Canvas&);
    void collect(float scale);
    void collect(Glyphs&, Color, Vec2 shift);
    void arrange(const Look&);

    std::string m_text;
    TextStyle m_style;
    std::vector<TextLine> m_lines;  // Measured at size 1.
    std::vector<Shown> m_shown;
    std::vector<Quad> m_quads;  // The same letters on the screen, with this look:
    Look m_look;
    Size m_textSize;
    float m_wrap = 0, m_most = 0, m_letterSize = 0;
    Across m_across = Across::Left;
    Upright m_upright = Upright::Middle;
    bool m_boxed = false, m_struck = false, m_cut = false, m_stale = true;
    float m_scale = 0, m_seenScale = 0;  // Pixels a point: of the quads, and in the last frame.
    unsigned m_age = 0;
};
