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

void Canvas::flush()
{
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
