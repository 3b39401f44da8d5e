// Points, sizes, rectangles, colours and the transform that nodes pass down. y grows upwards.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    bool operator==(const Vec2&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0, height = 0;

    Size operator*(float f) const { return {width * f, height * f}; }
    bool operator==(const Size&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    float right() const { return x + width; }
    float top() const { return y + height; }
    Vec2 middle() const { return {x + width / 2, y + height / 2}; }
    // Left and bottom edges count as inside, right and top do not: of two rectangles side by side,
    // only one holds a point on their shared edge. From x 0 with width 10, 0 is in and 10 is out.
    bool contains(Vec2 p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < top(); }
    bool empty() const { return width <= 0 || height <= 0; }
    Rect cut(const Rect& o) const
    {
        // Without the floor of 0, rectangles that lie apart would give a negative size. From 0
        // with width 10, cut by one from 20 with width 5: l is 20, and 10 - 20 becomes 0.
        const float l = std::max(x, o.x), b = std::max(y, o.y);
        return {l, b, std::max(0.f, std::min(right(), o.right()) - l),
            std::max(0.f, std::min(top(), o.top()) - b)};
    }
    bool operator==(const Rect&) const = default;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    // 0xrrggbb, as style sheets write it.
    static constexpr Color hex(uint32_t rgb, uint8_t alpha = 255)
    {
        return {uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb), alpha};
    }
    bool operator==(const Color&) const = default;
    // The three bytes joined by "and" keep all bits only if each is 255. Alpha plays no part.
    bool white() const { return (r & g & b) == 255; }
    Color times(Color o) const
    {
        // 255 leaves the other factor as it is; the rest rounds down: 128 * 128 / 255 gives 64.
        const auto mix = [](int p, int q) { return uint8_t(p * q / 255); };
        return {mix(r, o.r), mix(g, o.g), mix(b, o.b), mix(a, o.a)};
    }
    Color faded(float alpha) const
    {
        // The clamp keeps the product within a byte, and 0.5 rounds it: 255 at half alpha gives
        // 128.
        return {r, g, b, uint8_t(a * std::max(0.f, std::min(alpha, 1.f)) + 0.5f)};
    }
};

// x' = a x + c y + x,  y' = b x + d y + y
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    bool operator==(const Transform&) const = default;
    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    Transform operator*(const Transform& o) const
    {
        // The right one acts first: (p * q) * v is p * (q * v). A parent's transform therefore
        // stands left of its child's.
        return {a * o.a + c * o.b, b * o.a + d * o.b, a * o.c + c * o.d, b * o.c + d * o.d,
            a * o.x + c * o.y + x, b * o.x + d * o.y + y};
    }
    Transform inverse() const
    {
        const float det = a * d - b * c;
        if (det == 0)  // What is scaled to nothing holds no point: all lie far outside.
            return {0, 0, 0, 0, -1e6f, -1e6f};
        const Transform t{d / det, -b / det, -c / det, a / det, 0, 0};
        // The shift is undone after the turn and scale, so it has to go through them itself. Scale
        // 2 with x = 10 gives scale 0.5 with x = -5, and 14 goes back to 2.
        return {t.a, t.b, t.c, t.d, -(t.a * x + t.c * y), -(t.b * x + t.d * y)};
    }
    // The upright rectangle around a transformed one.
    Rect around(const Rect& r) const
    {
        // All four corners are needed, since a turn can make any of them the outermost. A quarter
        // turn to the left takes 0, 0, 4, 2 to -2, 0, 2, 4.
        const Vec2 p[] = {*this * Vec2{r.x, r.y}, *this * Vec2{r.right(), r.y}, *this * Vec2{r.x, r.top()},
            *this * Vec2{r.right(), r.top()}};
        float l = p[0].x, right = l, bottom = p[0].y, top = bottom;
        for (const Vec2& q : p) {
            l = std::min(l, q.x), right = std::max(right, q.x);
            bottom = std::min(bottom, q.y), top = std::max(top, q.y);
        }
        return {l, bottom, right - l, top - bottom};
    }
};
