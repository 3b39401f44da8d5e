#include "engine/Image.h"

void Image::setPicture(std::string_view name)
{
    m_name = name;
    setFrame(m_grey ? Pictures::grey(name) : Pictures::get(name));
}

void Image::setFrame(std::shared_ptr<const Frame> frame)
{
    m_frame = std::move(frame);
    if (!m_sized && m_frame)
        Node::setSize(m_frame->size);
    changed();
}

void Image::setSize(Size size)
{
    m_sized = true;
    Node::setSize(size);
}

void Image::setMirrored(bool on)
{
    m_mirrored = on;
    changed();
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
    changed();
}

void Image::cover(Size box)
{
    if (!m_frame || m_frame->size.width <= 0 || m_frame->size.height <= 0)
        return;
    const float scale = std::max(box.width / m_frame->size.width, box.height / m_frame->size.height);
    const float width = box.width / scale / m_frame->size.width, height = box.height / scale / m_frame->size.height;
    m_part = {(1 - width) / 2, (1 - height) / 2, width, height};
    setSize(box);
}

static void put(Vertex* v, const Transform& t, Color color, const Rect& r, float u0, float v0, float u1, float v1)
{
    const Vec2 a = t * Vec2{r.x, r.y}, b = t * Vec2{r.right(), r.y}, c = t * Vec2{r.right(), r.top()},
               d = t * Vec2{r.x, r.top()};
    v[0] = {a.x, a.y, color, u0, v1};
    v[1] = {b.x, b.y, color, u1, v1};
    v[2] = {c.x, c.y, color, u1, v0};
    v[3] = {d.x, d.y, color, u0, v0};
}

void Image::draw(Canvas& canvas, const Look& look)
{
    if (!m_frame || m_shown <= 0)
        return;
    if (m_frame->cuts != Cuts{} && m_sized)
        return drawSliced(canvas, look);
    const Frame& f = *m_frame;
    const float du = f.u1 - f.u0, dv = f.v1 - f.v0;
    float u0 = f.u0 + du * m_part.x, u1 = u0 + du * m_part.width * m_shown;
    const float v0 = f.v0 + dv * m_part.y, v1 = v0 + dv * m_part.height;
    if (m_mirrored)
        std::swap(u0, u1);
    put(canvas.quads(f.texture(), m_shining ? Blend::Add : Blend::Normal, 1), look.place, look.color(),
        {0, 0, size().width * m_shown, size().height}, u0, v0, u1, v1);
}

void Image::drawSliced(Canvas& canvas, const Look& look)
{
    const Frame& f = *m_frame;
    const Cuts& cuts = f.cuts;
    const float width = size().width, height = size().height;
    // A box smaller than its corners squeezes them.
    const float sx = std::min(1.f, width / std::max(1.f, cuts.left + cuts.right));
    const float sy = std::min(1.f, height / std::max(1.f, cuts.top + cuts.bottom));
    const float x[] = {0, cuts.left * sx, width - cuts.right * sx, width};
    const float y[] = {height, height - cuts.top * sy, cuts.bottom * sy, 0};
    const float du = (f.u1 - f.u0) / f.size.width, dv = (f.v1 - f.v0) / f.size.height;
    const float u[] = {f.u0, f.u0 + cuts.left * du, f.u1 - cuts.right * du, f.u1};
    const float v[] = {f.v0, f.v0 + cuts.top * dv, f.v1 - cuts.bottom * dv, f.v1};
    const Color color = look.color();
    const float shown = width * m_shown;
    Vertex* corner = canvas.quads(f.texture(), m_shining ? Blend::Add : Blend::Normal, 9);
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++, corner += 4) {
            const float left = std::min(x[column], shown), right = std::min(x[column + 1], shown);
            const float whole = std::max(0.001f, x[column + 1] - x[column]);
            put(corner, look.place, color, {left, y[row + 1], right - left, y[row] - y[row + 1]}, u[column], v[row],
                u[column] + (u[column + 1] - u[column]) * (right - left) / whole, v[row + 1]);
        }
}

void Fill::draw(Canvas& canvas, const Look& look)
{
    put(canvas.quads(Pictures::white()->texture(), Blend::Normal, 1), look.place, look.color(m_color),
        {0, 0, size().width, size().height}, 0.5f, 0.5f, 0.5f, 0.5f);
}
