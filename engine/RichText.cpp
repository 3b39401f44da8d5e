/*
 * Joins the runs into one text, breaks it into lines and makes a label for each stretch of a run
 * on a line, with a stroke below it where it is a link. setRuns lays the lines downwards from 0
 * and lifts them once the whole height is known; addPart places one stretch. Taps on a link come
 * out through linkTapped.
 */
#include "engine/RichText.h"

#include "engine/Image.h"
#include "engine/Label.h"

namespace {

// A stretch of one run on one line.
class Piece : public Label {
public:
    using Label::Label;

    void onTap(std::function<void()> call)
    {
        m_tapped = std::move(call);
        setTouchable(true);
    }
    std::string readable() const override { return m_tapped ? text() : ""; }  // The rich text tells the rest.
    Touched touchBegan(const Touch&) override { return Touched::Claimed; }
    void touchEnded(const Touch& touch) override
    {
        // A finger that was dragged or ends outside taps nothing. onTap sets the call before it
        // makes the piece touchable.
        if (!touch.dragged && holds(touch.at))
            m_tapped();
    }

private:
    std::function<void()> m_tapped;
};

// Above the lower edge of a line that holds only this.
float baseLine(const TextStyle& style)
{
    return Font::lineHeight(style.size) / 2 - Font::of(style).middle() * style.size;
}

}

RichText::RichText(const std::vector<TextRun>& runs, float width, float gap)
{
    setRuns(runs, width, gap);
}

void RichText::setRuns(const std::vector<TextRun>& runs, float width, float gap)
{
    removeChildren();
    m_text.clear();
    m_firstLineHeight = 0;
    const Size box = size();
    const bool inBox = width <= 0;
    if (inBox)
        width = box.width;
    std::vector<size_t> ends;
    for (const TextRun& run : runs) {
        m_text += run.text;
        ends.push_back(m_text.size());
    }
    // The run that holds a byte. Runs "ab", "" and "cd" end at 2, 2 and 4, so byte 2 belongs to
    // the third: empty runs are passed over.
    const auto runAt
        = [&](size_t at) { return size_t(std::upper_bound(ends.begin(), ends.end(), at) - ends.begin()); };
    std::vector<TextLine> lines;
    breakLines(m_text, width, lines, [&](size_t at, char32_t c) {
        const TextStyle& style = runs[runAt(at)].style;
        return Font::of(style).advance(c) * style.size;
    });

    float height = 0, widest = 0;
    for (const TextLine& line : lines) {
        // An empty line counts as one byte here, so that it gets its height from the run at its
        // beginning.
        const size_t first = runAt(line.begin), last = runAt(std::max(line.begin + 1, line.end) - 1);
        float lineHeight = 0, base = 0;
        for (size_t i = first; i <= last; i++) {
            lineHeight = std::max(lineHeight, Font::lineHeight(runs[i].style.size));
            base = std::max(base, baseLine(runs[i].style));
        }
        float x = 0;
        size_t at = line.begin;
        for (size_t i = first; i <= last && at < line.end; i++) {
            const size_t end = std::min(ends[i], line.end);
            const std::string_view part = std::string_view(m_text).substr(at, end - at);
            if (!part.empty())
                x = addPart(runs[i], part, {x, base - height - lineHeight});
            at = end;
        }
        if (height == 0)
            m_firstLineHeight = lineHeight;
        height += lineHeight + gap;
        widest = std::max(widest, x);
    }
    setSize(inBox || lines.size() > 1 ? width : widest, height);
    // With the anchor in the middle, a box that shrinks from 100 to 60 moves up by 20, which keeps
    // its upper edge.
    if (inBox)
        setPosition(position() + Vec2{0, (1 - anchor().y) * (box.height - height)});
    // Lines of 30 and 20 with a gap of 5 make 60: their lower edges, until now at -30 and -55,
    // come to 30 and 5.
    for (Node* child : children())
        child->setPosition(child->position() + Vec2{0, height});
}

// Base: of the line. Answers where the next part begins.
float RichText::addPart(const TextRun& run, std::string_view part, Vec2 base)
{
    Piece& piece = add<Piece>(part, run.style);
    // Taking off each style's own distance puts large and small parts on one base line.
    piece.setPosition(base.x, base.y - baseLine(run.style));
    const float width = piece.size().width;
    if (!run.link.empty()) {
        const float thick = std::max(1.f, run.style.size / 16);
        add<Fill>(run.style.color, Size{width, thick}).setPosition(base.x, base.y - run.style.size * 0.15f);
        piece.onTap([this, link = run.link] { linkTapped.emit(link); });
    }
    return base.x + width;
}
