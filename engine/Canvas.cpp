#include "engine/Canvas.h"

#include "engine/Log.h"

#include <SDL.h>

#include <cstddef>
#include <cstring>

static_assert(sizeof(Vertex) == sizeof(SDL_Vertex) && offsetof(Vertex, color) == offsetof(SDL_Vertex, color)
    && offsetof(Vertex, u) == offsetof(SDL_Vertex, tex_coord));

// The one renderer at a time; textures belong to it and go with it.
SDL_Renderer* s_renderer = nullptr;
unsigned s_screens = 0;

Texture::Texture(const Bitmap& bitmap)
    : m_width(bitmap.width)
    , m_height(bitmap.height)
    , m_screen(s_screens)
{
    if (!s_renderer)
        return;
    SDL_Texture* texture = SDL_CreateTexture(s_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC,
        std::max(1, m_width), std::max(1, m_height));
    if (!texture) {
        logLine(std::string("texture: ") + SDL_GetError());
        return;
    }
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    m_handle = texture;
    if (!bitmap.empty())
        update(0, 0, bitmap);
}

Texture::~Texture()
{
    if (m_handle && !lost())
        SDL_DestroyTexture(static_cast<SDL_Texture*>(m_handle));
}

bool Texture::lost() const
{
    return !s_renderer || m_screen != s_screens;
}

void Texture::update(int x, int y, const Bitmap& bitmap)
{
    const SDL_Rect part{x, y, bitmap.width, bitmap.height};
    if (m_handle && !lost() && !bitmap.empty())
        SDL_UpdateTexture(static_cast<SDL_Texture*>(m_handle), &part, bitmap.rgba.data(), bitmap.width * 4);
}

void Canvas::begin(void* renderer, const Transform& root, const Rect& whole)
{
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(static_cast<SDL_Renderer*>(renderer), &info);
    m_bySoftware = info.flags & SDL_RENDERER_SOFTWARE;
    m_renderer = renderer;
    m_root = root;
    m_clips.assign(1, whole);
    m_draws = 0;
    const SDL_Rect clip{int(whole.x), int(whole.y), int(whole.width), int(whole.height)};
    SDL_RenderSetClipRect(static_cast<SDL_Renderer*>(renderer), &clip);
}

void Canvas::makeRoom(Texture& texture, Blend blend, size_t count)
{
    if (&texture != m_texture || blend != m_blend)
        flush();
    m_texture = &texture;
    m_blend = blend;
    const size_t used = size_t(m_next - m_quads.data());
    if (used + count > m_quads.size())
        m_quads.resize(std::max(used + count, m_quads.size() * 2));
    m_next = m_quads.data() + used;
    m_end = m_quads.data() + m_quads.size();
}

void Canvas::flush()
{
    const auto used = int(m_next - m_quads.data());
    if (used && m_texture->m_handle && !m_texture->lost()) {
        auto* texture = static_cast<SDL_Texture*>(m_texture->m_handle);
        if (m_texture->m_blend != m_blend) {
            SDL_SetTextureBlendMode(texture, m_blend == Blend::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
            m_texture->m_blend = m_blend;
        }
        if (m_bySoftware)
            drawBySoftware();
        else
            SDL_RenderGeometry(static_cast<SDL_Renderer*>(m_renderer), texture,
                reinterpret_cast<const SDL_Vertex*>(m_quads.data()), used * 6, nullptr, 0);
        m_draws++;
    }
    m_next = m_quads.data();
    m_texture = nullptr;
}

// SDL's software renderer multiplies a triangle's area by its place on the page, in 32 bits: larger quads
// must go in strips. And it takes a quad that lies on its side for one that stands, unless a corner is out of
// line.
static int strips(const Quad& quad, const Texture& texture)
{
    const Vertex &a = quad.corners[0], &b = quad.corners[1], &d = quad.corners[5];
    const float area = std::abs((b.x - a.x) * (d.y - a.y) - (d.x - a.x) * (b.y - a.y));
    const float far = std::max(b.u * float(texture.width()), b.v * float(texture.height()));
    return std::clamp(int(area * far / float(1 << 28)) + 1, 1, 64);
}

static Vertex between(const Vertex& a, const Vertex& b, float t)
{
    const auto mix = [t](float from, float to) { return from + (to - from) * t; };
    return {mix(a.x, b.x), mix(a.y, b.y), a.color, mix(a.u, b.u), mix(a.v, b.v)};
}

// It knows an upright rectangle by the corners that both triangles share, so here they are shared.
void Canvas::drawBySoftware()
{
    std::vector<Vertex> corners;
    std::vector<int> indices;
    for (const Quad* quad = m_quads.data(); quad != m_next; quad++) {
        const Vertex* v = quad->corners;
        const int count = strips(*quad, *m_texture);
        for (int s = 0; s < count; s++) {
            const float low = float(s) / float(count), high = float(s + 1) / float(count);
            for (const int corner : {0, 1, 2, 0, 2, 3})
                indices.push_back(int(corners.size()) + corner);
            corners.push_back(between(v[0], v[5], low));
            if (v[0].x == v[1].x)
                corners.back().x += 0.02f;
            corners.push_back(between(v[1], v[2], low));
            corners.push_back(between(v[1], v[2], high));
            corners.push_back(between(v[0], v[5], high));
        }
    }
    SDL_RenderGeometry(static_cast<SDL_Renderer*>(m_renderer), static_cast<SDL_Texture*>(m_texture->m_handle),
        reinterpret_cast<const SDL_Vertex*>(corners.data()), int(corners.size()), indices.data(),
        int(indices.size()));
}

static void setClip(void* renderer, const Rect& r)
{
    const int left = int(std::floor(r.x + 0.5f)), top = int(std::floor(r.y + 0.5f));
    const SDL_Rect clip{
        left, top, int(std::floor(r.right() + 0.5f)) - left, int(std::floor(r.top() + 0.5f)) - top};
    SDL_RenderSetClipRect(static_cast<SDL_Renderer*>(renderer), &clip);
}

void Canvas::pushClip(const Rect& device)
{
    flush();
    m_clips.push_back(m_clips.back().cut(device));
    setClip(m_renderer, m_clips.back());
}

void Canvas::popClip()
{
    flush();
    m_clips.pop_back();
    setClip(m_renderer, m_clips.back());
}
