/*
 * Gathers quads in one long row, divided into runs of one texture and blend, and draws them in as
 * few calls as their overlaps allow. begin() comes first, as it sets the renderer and the
 * outermost clip. quads() then hands out room, and makeRoom() steps in when the texture or blend
 * changes or the room is used up. flush() plans and draws what has gathered, then starts the row
 * anew. Textures hold on to the screen they were made for and are passed over once it is gone.
 */
#include "engine/Canvas.h"

#include "engine/Log.h"

#include <SDL.h>

#include <cstddef>
#include <cstring>

// draw() casts quads straight to SDL's vertices, so size and order of the members must agree.
static_assert(sizeof(Vertex) == sizeof(SDL_Vertex) && offsetof(Vertex, color) == offsetof(SDL_Vertex, color)
    && offsetof(Vertex, u) == offsetof(SDL_Vertex, tex_coord));

// The one renderer at a time; textures belong to it and go with it.
SDL_Renderer* s_renderer = nullptr;
// A texture keeps the number it was made under and counts as lost when this one differs.
unsigned s_screens = 0;

Texture::Texture(const Bitmap& bitmap)
    : m_width(bitmap.width)
    , m_height(bitmap.height)
    , m_screen(s_screens)
{
    if (!s_renderer)
        return;
    // SDL refuses a side of zero, so an empty bitmap still gets one pixel.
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
    // SDL destroys textures together with their renderer, so the handle of a lost one must not be
    // used again.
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

// May move all quads, so room handed out earlier must be filled before the next is asked for. Runs
// therefore keep an index and not a pointer.
void Canvas::makeRoom(Texture& texture, Blend blend, size_t count)
{
    // Long runs are worth a call of their own, and to compare very many takes longer than to draw them.
    constexpr size_t longest = 100, most = 300;
    auto used = size_t(m_next - m_quads.data());
    if (&texture != m_texture || blend != m_blend) {
        if (!m_runs.empty() && (used - m_runs.back().first > longest || m_runs.size() == most)) {
            flush();
            used = 0;
        }
        m_runs.push_back({&texture, blend, used});
        m_texture = &texture;
        m_blend = blend;
    }
    if (used + count > m_quads.size())
        m_quads.resize(std::max(used + count, m_quads.size() * 2));
    m_next = m_quads.data() + used;
    m_end = m_quads.data() + m_quads.size();
}

void Canvas::flush()
{
    size_t end = size_t(m_next - m_quads.data());
    // From the back, each run ends where the one after it begins: firsts 0, 4 and 10 with 12 quads
    // used give lengths 2, 6 and 4.
    for (size_t i = m_runs.size(); i-- > 0; end = m_runs[i].first)
        m_runs[i].quads = {&m_quads[m_runs[i].first], end - m_runs[i].first};
    const size_t calls = planCalls();
    if (calls == m_runs.size())
        for (const Run& run : m_runs)
            draw(run, run.quads);
    else
        for (size_t call = 0; call < calls; call++)
            drawTogether(call);
    m_runs.clear();
    m_next = m_quads.data();
    // Makes the next quads() go through makeRoom(), which opens a run; without one its quads would
    // never be drawn.
    m_texture = nullptr;
}

// Gives each run to the first call that has its texture and comes after all that lies under it.
size_t Canvas::planCalls()
{
    const auto repeated = [this](const Run& run) {
        return &*std::ranges::find_if(m_runs, [&](const Run& o) { return o.fits(run); }) != &run;
    };
    if (std::ranges::none_of(m_runs, repeated))
        return m_runs.size();
    std::vector<const Run*> calls;
    for (size_t i = 0; i < m_runs.size(); i++) {
        Run& run = m_runs[i];
        run.measure();
        // A run goes after whatever it touches, or into the same call if both fit, where the order
        // of runs is kept. Take runs A, B, A, A: B lies on the first, the third on B, the last
        // apart. They get calls 0, 1, 2 and 0, three instead of four.
        for (size_t under = i; under-- > 0;)
            if (m_runs[under].call >= run.call && m_runs[under].touches(run))
                run.call = m_runs[under].call + !run.fits(m_runs[under]);
        while (run.call < calls.size() && !run.fits(*calls[run.call]))
            run.call++;
        if (run.call == calls.size())
            calls.push_back(&run);
    }
    return calls.size();
}

void Canvas::Run::measure()
{
    // Inside out, so that the first corner sets all sides and a run without quads touches nothing.
    left = top = 1e9f, right = bottom = -1e9f;
    for (const Quad& quad : quads)
        for (const Vertex& corner : quad.corners) {
            left = std::min(left, corner.x), right = std::max(right, corner.x);
            top = std::min(top, corner.y), bottom = std::max(bottom, corner.y);
        }
}

void Canvas::drawTogether(size_t call)
{
    // Any run of the call will do, as all share texture and blend; planCalls() leaves no call
    // without one.
    const Run* one = nullptr;
    m_joined.clear();
    for (const Run& run : m_runs)
        if (run.call == call) {
            m_joined.insert(m_joined.end(), run.quads.begin(), run.quads.end());
            one = &run;
        }
    draw(*one, m_joined);
}

void Canvas::draw(const Run& run, std::span<const Quad> quads)
{
    if (quads.empty() || !run.texture->m_handle || run.texture->lost())
        return;
    auto* texture = static_cast<SDL_Texture*>(run.texture->m_handle);
    // SDL keeps the blend mode with the texture, so it is set only when it changes.
    if (run.texture->m_blend != run.blend) {
        SDL_SetTextureBlendMode(texture, run.blend == Blend::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
        run.texture->m_blend = run.blend;
    }
    if (m_bySoftware)
        drawBySoftware(*run.texture, quads);
    else
        SDL_RenderGeometry(static_cast<SDL_Renderer*>(m_renderer), texture,
            reinterpret_cast<const SDL_Vertex*>(quads.data()), int(quads.size()) * 6, nullptr, 0);
    m_draws++;
}

// SDL's software renderer multiplies a triangle's area by its place on the page, in 32 bits: larger quads
// must go in strips. And it takes a quad that lies on its side for one that stands, unless a corner is out of
// line.
static int strips(const Quad& quad, const Texture& texture)
{
    const Vertex &a = quad.corners[0], &b = quad.corners[1], &d = quad.corners[5];
    const float area = std::abs((b.x - a.x) * (d.y - a.y) - (d.x - a.x) * (b.y - a.y));
    const float far = std::max(b.u * float(texture.width()), b.v * float(texture.height()));
    // A quad of 640 by 960 pixels that reaches to column 2047 of its texture gives about 4.7, so
    // it goes in 5 strips.
    return std::clamp(int(area * far / float(1 << 28)) + 1, 1, 64);
}

static Vertex between(const Vertex& a, const Vertex& b, float t)
{
    const auto mix = [t](float from, float to) { return from + (to - from) * t; };
    return {mix(a.x, b.x), mix(a.y, b.y), a.color, mix(a.u, b.u), mix(a.v, b.v)};
}

// It knows an upright rectangle by the corners that both triangles share, so here they are shared.
void Canvas::drawBySoftware(const Texture& texture, std::span<const Quad> quads)
{
    std::vector<Vertex> corners;
    std::vector<int> indices;
    for (const Quad& quad : quads) {
        const Vertex* v = quad.corners;
        const int count = strips(quad, texture);
        for (int s = 0; s < count; s++) {
            const float low = float(s) / float(count), high = float(s + 1) / float(count);
            // Indices count from the corners already there, so they are added before this strip's
            // own four.
            for (const int corner : {0, 1, 2, 0, 2, 3})
                indices.push_back(int(corners.size()) + corner);
            corners.push_back(between(v[0], v[5], low));
            // Equal x means that the lower edge runs straight up or down the page: the quad lies
            // on its side, and a fiftieth of a pixel puts one corner out of line.
            if (v[0].x == v[1].x)
                corners.back().x += 0.02f;
            corners.push_back(between(v[1], v[2], low));
            corners.push_back(between(v[1], v[2], high));
            corners.push_back(between(v[0], v[5], high));
        }
    }
    SDL_RenderGeometry(static_cast<SDL_Renderer*>(m_renderer), static_cast<SDL_Texture*>(texture.m_handle),
        reinterpret_cast<const SDL_Vertex*>(corners.data()), int(corners.size()), indices.data(),
        int(indices.size()));
}

static void setClip(void* renderer, const Rect& r)
{
    // Each edge is rounded by itself, so clips that share an edge meet without a gap. From 10.4 to
    // 30.6 becomes 10 to 31, 21 wide, where the rounded width would be 20.
    const int left = int(std::floor(r.x + 0.5f)), top = int(std::floor(r.y + 0.5f));
    const SDL_Rect clip{
        left, top, int(std::floor(r.right() + 0.5f)) - left, int(std::floor(r.top() + 0.5f)) - top};
    SDL_RenderSetClipRect(static_cast<SDL_Renderer*>(renderer), &clip);
}

void Canvas::pushClip(const Rect& device)
{
    // Quads gathered so far belong to the old clip and must be drawn before it changes.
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
