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
    SDL_Texture* texture = SDL_CreateTexture(
        s_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, std::max(1, m_width), std::max(1, m_height));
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

Vertex* Canvas::quads(Texture& texture, Blend blend, size_t count)
{
    if (&texture != m_texture || blend != m_blend) {
        flush();
        m_texture = &texture;
        m_blend = blend;
    }
    const size_t before = m_vertices.size();
    m_vertices.resize(before + count * 4);
    return &m_vertices[before];
}

// SDL's software renderer multiplies a triangle's area by its place on the page, in 32 bits: larger quads must
// go in strips. And it takes a quad that lies on its side for one that stands, unless a corner is out of line.
static int strips(const Vertex* v, const Texture& texture)
{
    const float area = std::abs((v[1].x - v[0].x) * (v[3].y - v[0].y) - (v[3].x - v[0].x) * (v[1].y - v[0].y));
    const float far = std::max(v[1].u * float(texture.width()), v[1].v * float(texture.height()));
    return std::clamp(int(area * far / float(1 << 28)) + 1, 1, 64);
}

static Vertex between(const Vertex& a, const Vertex& b, float t)
{
    const auto mix = [t](auto from, auto to) { return float(from) + (float(to) - float(from)) * t; };
    const auto tone = [&](uint8_t from, uint8_t to) { return uint8_t(mix(from, to) + 0.5f); };
    const Color color{tone(a.color.r, b.color.r), tone(a.color.g, b.color.g), tone(a.color.b, b.color.b),
        tone(a.color.a, b.color.a)};
    return {mix(a.x, b.x), mix(a.y, b.y), color, mix(a.u, b.u), mix(a.v, b.v)};
}

void Canvas::suitSoftware()
{
    std::vector<Vertex> cut;
    for (size_t i = 0; i < m_vertices.size(); i += 4) {
        const Vertex* v = &m_vertices[i];
        const int count = strips(v, *m_texture);
        for (int s = 0; s < count; s++) {
            const float low = float(s) / float(count), high = float(s + 1) / float(count);
            cut.push_back(between(v[0], v[3], low));
            if (v[0].x == v[1].x)
                cut.back().x += 0.02f;
            cut.push_back(between(v[1], v[2], low));
            cut.push_back(between(v[1], v[2], high));
            cut.push_back(between(v[0], v[3], high));
        }
    }
    m_vertices.swap(cut);
}

void Canvas::flush()
{
    if (m_bySoftware && !m_vertices.empty())
        suitSoftware();
    const size_t quads = m_vertices.size() / 4;
    if (quads && m_texture->m_handle && !m_texture->lost()) {
        while (m_indices.size() < quads * 6)
            for (int first = int(m_indices.size()) / 6 * 4; const int corner : {0, 1, 2, 0, 2, 3})
                m_indices.push_back(first + corner);
        auto* texture = static_cast<SDL_Texture*>(m_texture->m_handle);
        if (m_texture->m_blend != m_blend) {
            SDL_SetTextureBlendMode(texture, m_blend == Blend::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
            m_texture->m_blend = m_blend;
        }
        SDL_RenderGeometry(static_cast<SDL_Renderer*>(m_renderer), texture,
            reinterpret_cast<const SDL_Vertex*>(m_vertices.data()), int(m_vertices.size()), m_indices.data(),
            int(quads * 6));
        m_draws++;
    }
    m_vertices.clear();
    m_texture = nullptr;
}

static void setClip(void* renderer, const Rect& r)
{
    const int left = int(std::floor(r.x + 0.5f)), top = int(std::floor(r.y + 0.5f));
    const SDL_Rect clip{left, top, int(std::floor(r.right() + 0.5f)) - left, int(std::floor(r.top() + 0.5f)) - top};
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
