// What nodes draw on. Quads of one texture go to the graphics card together, also when others came between
// them, as long as nothing slips under what it shall cover.
#pragma once

#include "engine/Geometry.h"

#include <bit>
#include <memory>
#include <span>
#include <string>
#include <utility>
#include <vector>

enum class Blend : uint8_t { Normal, Add };

// Pixels on the way to the screen: red, green, blue, alpha, from the upper left corner, not premultiplied.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint8_t> rgba;

    bool empty() const { return rgba.empty(); }
};

// A picture that the graphics card holds.
class Texture {
public:
    explicit Texture(const Bitmap&);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int width() const { return m_width; }
    int height() const { return m_height; }
    void update(int x, int y, const Bitmap&);
    bool lost() const;  // It belonged to a screen that is gone.

private:
    friend class Canvas;
    void* m_handle = nullptr;
    int m_width = 0, m_height = 0;
    unsigned m_screen = 0;
    Blend m_blend = Blend::Normal;
};

struct Vertex {
    float x, y;  // Device pixels, y down.
    uint32_t color;  // The bytes of a Color as one, which compilers copy best.
    float u, v;
};

// A part of a texture, from 0 to 1; top is its upper edge.
struct Part {
    float left = 0, top = 0, right = 1, bottom = 1;
};

// Two triangles. SDL checks and follows each entry of an index list, which costs more than two corners twice.
struct Quad {
    Vertex corners[6];

    // An upright rectangle, wherever the transform puts it.
    void set(const Transform& place, const Rect& r, Color tint, const Part& part)
    {
        const auto color = std::bit_cast<uint32_t>(tint);
        const Vec2 at = place * Vec2{r.x, r.y}, right = at + Vec2{place.a * r.width, place.b * r.width},
                   up{place.c * r.height, place.d * r.height};
        const Vertex first{at.x, at.y, color, part.left, part.bottom},
            third{right.x + up.x, right.y + up.y, color, part.right, part.top};
        corners[0] = first;
        corners[1] = {right.x, right.y, color, part.right, part.bottom};
        corners[2] = third;
        corners[3] = first;
        corners[4] = third;
        corners[5] = {at.x + up.x, at.y + up.y, color, part.left, part.top};
    }
};

class Canvas {
public:
    // Room for quads, which the caller sets.
    Quad* quads(Texture& texture, Blend blend, size_t count)
    {
        if (&texture != m_texture || blend != m_blend || m_next + count > m_end)
            makeRoom(texture, blend, count);
        return std::exchange(m_next, m_next + count);
    }
    void quad(Texture& texture, Blend blend, const Transform& place, const Rect& rect, Color color,
        const Part& part)
    {
        quads(texture, blend, 1)->set(place, rect, color, part);
    }

    // Clips are upright rectangles on the screen, in device pixels with y down; they nest.
    void pushClip(const Rect& device);
    void popClip();
    const Rect& clip() const { return m_clips.back(); }

    // From design points to device pixels.
    const Transform& root() const { return m_root; }
    float pixelsPerPoint() const { return m_root.a; }

    int draws() const { return m_draws; }

private:
    friend class Screen;
    struct Run {  // Quads that came one after the other.
        Texture* texture;
        Blend blend;
        size_t first;
        std::span<const Quad> quads = {};
        float left = 0, top = 0, right = 0, bottom = 0;  // Around them.
        size_t call = 0;  // Runs of one call are drawn together.

        void measure();
        bool fits(const Run& o) const { return texture == o.texture && blend == o.blend; }
        bool touches(const Run& o) const
        {
            return left < o.right && o.left < right && top < o.bottom && o.top < bottom;
        }
    };

    void begin(void* renderer, const Transform& root, const Rect& whole);
    void makeRoom(Texture&, Blend, size_t count);
    void flush();
    size_t planCalls();
    void drawTogether(size_t call);
    void draw(const Run&, std::span<const Quad>);
    void drawBySoftware(const Texture&, std::span<const Quad>);

    void* m_renderer = nullptr;
    bool m_bySoftware = false;
    Transform m_root;
    std::vector<Rect> m_clips;
    std::vector<Run> m_runs;
    std::vector<Quad> m_quads, m_joined;
    Quad *m_next = nullptr, *m_end = nullptr;
    Texture* m_texture = nullptr;
    Blend m_blend = Blend::Normal;
    int m_draws = 0;
};
