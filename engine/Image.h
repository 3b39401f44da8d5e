// A picture as a node.
#pragma once

#include "engine/Node.h"
#include "engine/Pictures.h"

class Image : public Node {
public:
    Image() = default;
    explicit Image(std::string_view picture) { setPicture(picture); }
    explicit Image(std::shared_ptr<const Frame> frame) { setFrame(std::move(frame)); }

    // The size follows the picture, unless it was set (nine-slice pictures keep theirs).
    void setPicture(std::string_view name);
    void setFrame(std::shared_ptr<const Frame>);
    const std::string& picture() const { return m_name; }

    void setSize(Size) override;  // Stretches; a picture with cuts keeps its corners.
    using Node::setSize;
    void setMirrored(bool);
    void setShining(bool);  // Added to what lies below.
    void setGrey(bool);
    void setWidthShown(float part);  // Cut off on the right: progress bars.
    void cover(Size);  // Scaled so that it covers the box, which cuts what is over.

protected:
    void draw(Canvas&, const Look&) override;

private:
    void cut();
    void drawSliced(Canvas&, const Look&);

    std::string m_name;
    std::shared_ptr<const Frame> m_frame;
    float m_shown = 1;
    bool m_sized = false, m_mirrored = false, m_shining = false, m_grey = false;
    Rect m_covering{0, 0, 1, 1};  // The part of the picture that cover() leaves.
    Part m_part;  // Of the texture.
};

// A rectangle of one colour.
class Fill : public Node {
public:
    explicit Fill(Color color = {}, Size size = {})
        : m_color(color)
    {
        setSize(size);
    }
    void setColor(Color color) { m_color = color, changed(); }

protected:
    void draw(Canvas&, const Look&) override;

private:
    Color m_color;
};
