/*
 * Draws a picture or a plain colour as a node. What the setters keep comes together in cut(),
 * which works out the part of the texture to show, and draw() puts that part on a single quad. A
 * picture with cuts whose size was set goes to drawSliced() instead, which starts again from the
 * whole frame, since its nine pieces need texture parts of their own.
 */
#include "engine/Image.h"

void Image::setPicture(std::string_view name)
{
    m_name = name;
    setFrame(m_grey ? Pictures::grey(name) : Pictures::get(name));
}

void Image::setFrame(std::shared_ptr<const Frame> frame)
{
    m_frame = std::move(frame);
    // This calls the node's own setSize(), since the one of this class would set m_sized and later
    // pictures would no longer bring their size.
    if (!m_sized && m_frame)
        Node::setSize(m_frame->size);
    cut();
}

void Image::setSize(Size size)
{
    m_sized = true;
    Node::setSize(size);
}

void Image::setMirrored(bool on)
{
    m_mirrored = on;
    cut();
}

void Image::setShining(bool on)
{
    m_shining = on;
    changed();
}

void Image::setGrey(bool on)
{
    if (m_grey == on)
        return;
    m_grey = on;
    if (!m_name.empty())
        setPicture(m_name);
}

void Image::setWidthShown(float part)
{
    m_shown = std::clamp(part, 0.f, 1.f);
    cut();
}

void Image::cover(Size box)
{
    if (!m_frame || m_frame->size.width <= 0 || m_frame->size.height <= 0)
        return;
    // The larger scale leaves no gap. A picture of 200x100 in a box of 100x100 gets scale 1, so
    // width is 0.5 and height 1, and a quarter is lost on the left and on the right.
    const float scale = std::max(box.width / m_frame->size.width, box.height / m_frame->size.height);
    const float width = box.width / scale / m_frame->size.width,
                height = box.height / scale / m_frame->size.height;
    m_covering = {(1 - width) / 2, (1 - height) / 2, width, height};
    cut();
    setSize(box);
}

void Image::cut()
{
    if (m_frame) {
        const Part& whole = m_frame->part;
        const float across = whole.right - whole.left, down = whole.bottom - whole.top;
        m_part.left = whole.left + across * m_covering.x;
        m_part.right = m_part.left + across * m_covering.width * m_shown;
        m_part.top = whole.top + down * m_covering.y;
        m_part.bottom = m_part.top + down * m_covering.height;
        if (m_mirrored)
            std::swap(m_part.left, m_part.right);
    }
    changed();
}

void Image::draw(Canvas& canvas, const Look& look)
{
    if (!m_frame || m_shown <= 0)
        return;
    if (m_sized && m_frame->cuts != Frame::Cuts{})
        return drawSliced(canvas, look);
    const float stretched = size().width / std::max(1.f, m_frame->size.width * m_covering.width);
    canvas.quad(m_frame->texture(look.place, stretched), m_shining ? Blend::Add : Blend::Normal, look.place,
        {0, 0, size().width * m_shown, size().height}, look.color(), m_part);
}

void Image::drawSliced(Canvas& canvas, const Look& look)
{
    Part whole = m_frame->part;
    Frame::Cuts cuts = m_frame->cuts;
    // The cuts change sides with the texture, so each corner keeps its own width. du then comes
    // out negative, and the same sums walk the texture backwards.
    if (m_mirrored) {
        std::swap(whole.left, whole.right);
        std::swap(cuts.left, cuts.right);
    }
    const float width = size().width, height = size().height;
    // A box smaller than its corners squeezes them.
    const float sx = std::min(1.f, width / std::max(1.f, cuts.left + cuts.right));
    const float sy = std::min(1.f, height / std::max(1.f, cuts.top + cuts.bottom));
    const float x[] = {0, cuts.left * sx, width - cuts.right * sx, width};
    // y runs upward while v runs down from the picture's top, so the rows start at the full
    // height.
    const float y[] = {height, height - cuts.top * sy, cuts.bottom * sy, 0};
    const float du = (whole.right - whole.left) / m_frame->size.width,
                dv = (whole.bottom - whole.top) / m_frame->size.height;
    const float u[] = {whole.left, whole.left + cuts.left * du, whole.right - cuts.right * du, whole.right};
    const float v[] = {whole.top, whole.top + cuts.top * dv, whole.bottom - cuts.bottom * dv, whole.bottom};
    const Color color = look.color();
    const float shown = width * m_shown;
    Quad* quad = canvas.quads(m_frame->texture(look.place), m_shining ? Blend::Add : Blend::Normal, 9);
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) {
            // A column beyond the shown width comes out empty but still fills its quad, as nine
            // were asked for. At 100 wide with side cuts of 4 and half shown, the middle column
            // gets 46 of its 92 and half its texture.
            const float left = std::min(x[column], shown), right = std::min(x[column + 1], shown);
            const float part = (right - left) / std::max(0.001f, x[column + 1] - x[column]);
            quad++->set(look.place, {left, y[row + 1], right - left, y[row] - y[row + 1]}, color,
                {u[column], v[row], u[column] + (u[column + 1] - u[column]) * part, v[row + 1]});
        }
}

void Fill::draw(Canvas& canvas, const Look& look)
{
    // All four corners take the same point in the middle of the white picture, so its edges never
    // blend in.
    canvas.quad(Pictures::white()->texture(), Blend::Normal, look.place, {0, 0, size().width, size().height},
        look.color(m_color), {0.5f, 0.5f, 0.5f, 0.5f});
}
