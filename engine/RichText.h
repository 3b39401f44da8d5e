// Text whose parts look different, in lines of a given width. Its height is known at once. Parts may be
// links.
#pragma once

#include "engine/Font.h"
#include "engine/Node.h"

struct TextRun {
    std::string text;  // May hold line ends.
    TextStyle style;
    std::string link = {};
};

class RichText : public Node {
public:
    RichText() = default;
    // Gap: between lines, and below the last one.
    explicit RichText(const std::vector<TextRun>&, float width, float gap = 0);

    // Without a width the lines are as wide as the node, whose upper edge stays while its height follows the
    // text.
    void setRuns(const std::vector<TextRun>&, float width = 0, float gap = 0);

    Signal<const std::string&> linkTapped;

    float offset() const { return m_firstLineHeight; }  // The height of the first line.
    std::string readable() const override { return m_text; }

private:
    float addPart(const TextRun&, std::string_view part, Vec2 base);

    std::string m_text;
    float m_firstLineHeight = 0;
};
