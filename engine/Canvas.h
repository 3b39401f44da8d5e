// What nodes draw on: gathers quads for as long as picture, blending and clip stay the same.
#pragma once

#include "engine/Geometry.h"

#include <memory>
#include <string>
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
    Color color;
    float u, v;
};

class Canvas {
public:
    // Room for four corners a quad, in the order lower left, lower right, upper right, upper left.
    Vertex* quads(Texture&, Blend, size_t count);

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
    void begin(void* renderer, const Transform& root, const Rect& whole);
    void flush();
    void suitSoftware();

    void* m_renderer = nullptr;
    bool m_bySoftware = false;
    Transform m_root;
    std::vector<Rect> m_clips;
    std::vector<Vertex> m_vertices;
    std::vector<int> m_indices;
    Texture* m_texture = nullptr;
    Blend m_blend = Blend::Normal;
    int m_draws = 0;
};
