/*
 * Opens the window, or a surface in memory for hidden screens, and stands between SDL and the
 * program. The constructor settles a design size once; after that fit derives scale and corner
 * from the pixels there are, and draw, toDesign and startTyping all convert with these two. Input
 * comes out of nextEvent one event at a time, in design coordinates. A picture is painted by draw
 * and shown by present. The renderer can be replaced by renew while window and design size stay.
 */
#include "engine/Screen.h"

#include "engine/Log.h"

#include <SDL.h>

#include <stdexcept>

extern SDL_Renderer* s_renderer;
// Goes up with each new renderer, so a number noted earlier tells whether the renderer is still
// the same.
extern unsigned s_screens;

// Either the window or the surface is set, depending on Options::hidden; the renderer draws to
// whichever there is.
struct Screen::Parts {
    SDL_Window* window = nullptr;
    SDL_Surface* surface = nullptr;  // Where hidden screens are drawn.
    SDL_Renderer* renderer = nullptr;
    int width = 0, height = 0;  // Pixels.
    // True between the press and the release of the left button. Drags and releases count only
    // while it is set.
    bool pressed = false;
};

constexpr int s_frame = 48;  // What the desktop puts around a window, mostly above it.

// As wide as the display has room for, with its frame; on large displays it takes three quarters of the
// height.
static float largest(const SDL_Rect& room, int width, int height)
{
    // For 640 by 960 on a display of 3840 by 2160, the room allows 2.2 and three quarters of the
    // height 1.6875, so the window becomes 1080 by 1620. On 1920 by 1080 the quarters would give
    // 0.84, and the 1 keeps it from shrinking needlessly.
    const float most = std::min(float(room.w) / float(width), float(room.h - s_frame) / float(height));
    return std::min(most, std::max(1.f, float(room.h) * 0.75f / float(height)));
}

// In the middle of the first display, unless the window stood somewhere that can still be seen.
static SDL_Rect placeFor(const Screen::Options& options)
{
    // Stands in for the display's size should SDL not be able to tell it.
    SDL_Rect room{0, 0, options.width, options.height};
    for (int display = SDL_GetNumVideoDisplays(); options.place && --display >= 0;) {
        SDL_Rect before{options.place->x, options.place->y, options.place->width, options.place->height};
        // A point near the middle of the upper edge. The old place is used only if a display shows
        // this point, so that the window can still be taken hold of.
        const SDL_Point handle{before.x + before.w / 2, before.y + 10};
        if (SDL_GetDisplayUsableBounds(display, &room) == 0 && SDL_PointInRect(&handle, &room)) {
            // A window 800 wide at 1500 on a display of 1920 moves to 1120. The inner max keeps
            // the upper bound from falling below the lower one, which std::clamp doesn't allow; a
            // window larger than the display then starts at its left edge.
            before.x = std::clamp(before.x, room.x, std::max(room.x, room.x + room.w - before.w));
            before.y = std::clamp(before.y, room.y, std::max(room.y, room.y + room.h - before.h));
            return before;
        }
    }
    // Asked again, because the loop may have left the bounds of another display here.
    SDL_GetDisplayUsableBounds(0, &room);
    const float part = largest(room, options.width, options.height);
    return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(float(options.width) * part),
        int(float(options.height) * part)};
}

// Upright and square screens are 640 wide, others 960 high, and the other side follows the shape:
// 1080 by 1920 gives 640 by 1138, and 1920 by 1080 gives 1707 by 960.
Size Screen::designFor(float width, float height)
{
    if (height >= width)
        return {640, std::round(height * 640 / width)};
    return {std::round(width * 960 / height), 960};
}

Screen::Screen(const Options& options)
    : m_parts(std::make_unique<Parts>())
    , m_visible(!options.hidden)
{
    // Hints about drivers and renderers have to stand before the window and the renderer are made,
    // which read them.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");  // Where there is none, SDL takes another.
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    if (options.hidden) {
        // The 0 leaves a driver alone that the environment already names.
        setenv("SDL_AUDIODRIVER", "dummy", 0);  // Nobody listens either.
        SDL_SetHint(
            SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // Nor hears of an event: who ends the program means it.
        m_parts->surface
            = SDL_CreateRGBSurfaceWithFormat(0, options.width, options.height, 32, SDL_PIXELFORMAT_RGBA32);
    } else {
        // Input methods show their candidates, and tell long compositions whole.
        SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO))
            throw std::runtime_error(std::string("no display: ") + SDL_GetError());
        // Where there is no display, SDL would draw for nobody.
        if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_getenv("SDL_VIDEODRIVER"))
            throw std::runtime_error("no display");
        SDL_SetHint(
            SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // The click that brings the window to the front counts.
        SDL_StopTextInput();  // On from the start; without an edit box, input methods would take the keys.
        const SDL_Rect place = placeFor(options);
        m_parts->window = SDL_CreateWindow(options.title.c_str(), place.x, place.y, place.w, place.h,
            SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    }
    // Also catches a window or surface that couldn't be made: without either there is no renderer,
    // and renew throws.
    renew();
    SDL_GetRendererOutputSize(m_parts->renderer, &m_parts->width, &m_parts->height);
    // Taken from the renderer's pixels, which on dense displays are more than the window's own
    // units. This is the only place that sets the design size.
    m_design = designFor(float(m_parts->width), float(m_parts->height));
    fit();
}

// On some phones SDL's renderer still means the context that is gone, and can't draw any more.
void Screen::renew()
{
    // The old renderer goes first, since a window can have only one. Its textures go with it and
    // have to be made again.
    endRenderer();
    if (m_parts->surface)
        m_parts->renderer = SDL_CreateSoftwareRenderer(m_parts->surface);
    else if (m_parts->window)
        m_parts->renderer = SDL_CreateRenderer(m_parts->window, -1, SDL_RENDERER_PRESENTVSYNC);
    if (!m_parts->renderer)
        throw std::runtime_error(std::string("no picture can be drawn: ") + SDL_GetError());
    s_renderer = m_parts->renderer;
    s_screens++;
}

void Screen::endRenderer()
{
    // Cleared before the renderer is destroyed, so that the shared pointer at no time means a dead
    // one. The exchange below makes a second call harmless.
    s_renderer = nullptr;
    if (m_parts->renderer)
        SDL_DestroyRenderer(std::exchange(m_parts->renderer, nullptr));
    if (SDL_GLContext left = SDL_GL_GetCurrentContext())  // SDL's own, in place of the one that was lost.
        SDL_GL_DeleteContext(left);
}

Screen::~Screen()
{
    // The renderer draws to the surface or window, so it has to go before them.
    endRenderer();
    if (m_parts->surface)
        SDL_FreeSurface(m_parts->surface);
    if (m_parts->window) {
        SDL_DestroyWindow(m_parts->window);
        // Answers the SDL_InitSubSystem of the constructor, which hidden screens don't call.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
}

// The design size stays while a window is resized: the picture is scaled and stands in the middle.
void Screen::fit()
{
    SDL_GetRendererOutputSize(m_parts->renderer, &m_parts->width, &m_parts->height);
    const float width = float(m_parts->width), height = float(m_parts->height);
    // The smaller scale lets the whole design fit. A design of 640 by 960 in 1000 by 960 pixels
    // has scale 1 and a corner at 180, 0; rounding keeps the corner on whole pixels.
    m_scale = std::min(width / m_design.width, height / m_design.height);
    m_corner = {std::round((width - m_design.width * m_scale) / 2),
        std::round((height - m_design.height * m_scale) / 2)};
}

Vec2 Screen::toDesign(float x, float y) const
{
    int width = m_parts->width, height = m_parts->height;
    if (m_parts->window)
        SDL_GetWindowSize(m_parts->window, &width, &height);
    // The mouse is told in window units, but corner and scale are in pixels. In a window 500 wide
    // with 1000 pixels, the mouse at 100, 30 is pixel 200, 60; with scale 1, corner 180, 0 and a
    // design 960 high, that is 20, 900, counted from below. A window without width counts as not
    // dense.
    const float dense = width ? float(m_parts->width) / float(width) : 1;
    return {(x * dense - m_corner.x) / m_scale, m_design.height - (y * dense - m_corner.y) / m_scale};
}

static std::optional<Key> keyOf(const SDL_Keysym& pressed)
{
    // Looked at first, so that with Ctrl or the command key nothing but these four gets through:
    // Ctrl and Left together are no key at all.
    if (pressed.mod & (KMOD_CTRL | KMOD_GUI)) {
        switch (pressed.sym) {
        case SDLK_c:
            return Key::Copy;
        case SDLK_v:
            return Key::Paste;
        case SDLK_x:
            return Key::Cut;
        case SDLK_a:
            return Key::SelectAll;
        default:
            return {};
        }
    }
    switch (pressed.sym) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
        return Key::Back;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
        return Key::Enter;
    case SDLK_LEFT:
        return Key::Left;
    case SDLK_RIGHT:
        return Key::Right;
    case SDLK_UP:
        return Key::Up;
    case SDLK_DOWN:
        return Key::Down;
    case SDLK_BACKSPACE:
        return Key::Backspace;
    case SDLK_DELETE:
        return Key::Delete;
    case SDLK_HOME:
        return Key::Home;
    case SDLK_END:
        return Key::End;
    case SDLK_TAB:
        return Key::Tab;
    case SDLK_F5:
        return Key::F5;
    default:
        return {};
    }
}

std::optional<Screen::Event> Screen::nextEvent()
{
    SDL_Event e;
    // Events that mean nothing here are passed over until one does or the queue is empty. Hidden
    // screens have no events.
    while (m_parts->window && SDL_PollEvent(&e)) {
        switch (e.type) {
        case SDL_QUIT:
            return Event{Event::Quit};
        case SDL_MOUSEBUTTONDOWN:
            // Other buttons are ignored, as is a second press before the release, so presses and
            // releases come in pairs unless a Cancel ends them.
            if (e.button.button != SDL_BUTTON_LEFT || m_parts->pressed)
                break;
            m_parts->pressed = true;
            // Keeps drags and the release coming when the mouse leaves the window.
            SDL_CaptureMouse(SDL_TRUE);
            return Event{Event::Press, toDesign(float(e.button.x), float(e.button.y))};
        case SDL_MOUSEMOTION:
            if (m_parts->pressed)
                return Event{Event::Drag, toDesign(float(e.motion.x), float(e.motion.y))};
            break;
        case SDL_MOUSEBUTTONUP:
            if (e.button.button != SDL_BUTTON_LEFT || !m_parts->pressed)
                break;
            m_parts->pressed = false;
            SDL_CaptureMouse(SDL_FALSE);
            return Event{Event::Release, toDesign(float(e.button.x), float(e.button.y))};
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            // The wheel's event is used for the turn alone; where the mouse stands is asked
            // separately.
            SDL_GetMouseState(&x, &y);
            return Event{Event::Wheel, toDesign(float(x), float(y)), e.wheel.preciseY};
        }
        case SDL_KEYDOWN:
            if (const auto key = keyOf(e.key.keysym)) {
                if (key == Key::Back && e.key.repeat)
                    break;  // Held down, it leaves one window, not all.
                Event event{Event::KeyDown};
                event.key = *key;
                event.shift = e.key.keysym.mod & KMOD_SHIFT;
                return event;
            }
            break;
        case SDL_TEXTINPUT:
        case SDL_TEXTEDITING: {
            // Finished text and text still being composed differ only in kind and cursor, which
            // has a meaning only while composing.
            const bool done = e.type == SDL_TEXTINPUT;
            Event event{done ? Event::Text : Event::Composing};
            event.text = done ? e.text.text : e.edit.text;
            event.cursor = done ? 0 : e.edit.start;
            return event;
        }
        case SDL_TEXTEDITING_EXT: {
            Event event{Event::Composing};
            event.text = e.editExt.text;
            event.cursor = e.editExt.start;
            // SDL hands this text over to the receiver, unlike that of the other text events,
            // which lies within the event. It is freed only after it was copied.
            SDL_free(e.editExt.text);
            return event;
        }
        case SDL_APP_WILLENTERBACKGROUND:
            return Event{Event::Background};
        case SDL_APP_DIDENTERFOREGROUND:
            return Event{Event::Foreground};
        case SDL_RENDER_DEVICE_RESET:
            // Only reported: the renderer stays as it is until renew is called.
            return Event{Event::Lost};
        case SDL_RENDER_TARGETS_RESET:  // There are none but the window.
            return Event{Event::Resized};
        case SDL_WINDOWEVENT:
            switch (e.window.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED:
            case SDL_WINDOWEVENT_EXPOSED:
                // Before the event goes out, so that whoever draws on it already has the new scale
                // and corner.
                fit();
                return Event{Event::Resized};
            case SDL_WINDOWEVENT_MINIMIZED:
                return Event{Event::Background};
            case SDL_WINDOWEVENT_RESTORED:
            case SDL_WINDOWEVENT_MAXIMIZED:
                return Event{Event::Foreground};
            case SDL_WINDOWEVENT_FOCUS_LOST:
                if (!m_parts->pressed)
                    break;
                // With this cleared, the release that may still come is ignored, and a cancelled
                // press can't turn into a tap.
                m_parts->pressed = false;
                return Event{Event::Cancel};
            default:
                break;
            }
            break;
        default:
            break;
        }
    }
    return {};
}

void Screen::draw(const std::function<void(Canvas&)>& paint)
{
    SDL_Renderer* out = m_parts->renderer;
    SDL_RenderSetClipRect(out, nullptr);
    // Black stays visible beside the design wherever the window has another shape.
    SDL_SetRenderDrawColor(out, 0, 0, 0, 255);
    SDL_RenderClear(out);
    const Rect stage{
        m_corner.x, m_corner.y, std::round(m_design.width * m_scale), std::round(m_design.height * m_scale)};
    // The design counts upwards from its lower left corner, pixels downwards, hence the negative
    // scale and the shift by the whole height: design height 0 falls on the lower edge of the
    // stage, and the full height on m_corner.y.
    m_canvas.begin(out, {m_scale, 0, 0, -m_scale, m_corner.x, m_corner.y + m_design.height * m_scale}, stage);
    paint(m_canvas);
    // The canvas passes on its rest first, then SDL its own batch; the other way round, the rest
    // would wait in SDL.
    m_canvas.flush();
    SDL_RenderFlush(out);
}

Screen::Place Screen::place() const
{
    Place place;
    if (m_parts->window) {
        SDL_GetWindowPosition(m_parts->window, &place.x, &place.y);
        SDL_GetWindowSize(m_parts->window, &place.width, &place.height);
        int top = 0, left = 0;
        // There a new window's place is that of its frame, and it would wander with each start.
        if (SDL_GetCurrentVideoDriver() == std::string_view("x11"))
            SDL_GetWindowBordersSize(m_parts->window, &top, &left, nullptr, nullptr);
        // With a frame of 28 above and 1 at the left, a window at 101, 128 is noted as 100, 100,
        // where the next start puts its frame.
        place.x -= left;
        place.y -= top;
    }
    return place;
}

void Screen::present()
{
    SDL_RenderPresent(m_parts->renderer);
}

// To be called between draw and present, because SDL doesn't promise the picture's content after
// it was shown. If reading fails, the log tells, and the bitmap keeps its full size.
Bitmap Screen::picture()
{
    Bitmap all{m_parts->width, m_parts->height,
        std::vector<uint8_t>(size_t(m_parts->width) * size_t(m_parts->height) * 4)};
    SDL_RenderSetClipRect(m_parts->renderer, nullptr);
    if (SDL_RenderReadPixels(
            m_parts->renderer, nullptr, SDL_PIXELFORMAT_RGBA32, all.rgba.data(), all.width * 4))
        logLine(std::string("picture: ") + SDL_GetError());
    return all;
}

void Screen::startTyping(const Rect& at)
{
    // The way back from toDesign: SDL wants the upper edge counted from above. With scale 1,
    // corner 180, 0 and a design 960 high, a top of 900 becomes 60.
    const float top = m_corner.y + (m_design.height - at.top()) * m_scale;
    const SDL_Rect place{
        int(m_corner.x + at.x * m_scale), int(top), int(at.width * m_scale), int(at.height * m_scale)};
    if (!m_parts->window)
        return;
    // Set on each call, also while typing goes on, so that the candidates follow the edit box.
    SDL_SetTextInputRect(&place);
    if (!SDL_IsTextInputActive())  // Begun anew, input methods drop what is being composed.
        SDL_StartTextInput();
}

void Screen::stopTyping()
{
    if (m_parts->window)
        SDL_StopTextInput();
}

std::string Screen::clipboard() const
{
    // SDL allocates this text, so it is copied and given back with SDL_free, which takes null as
    // well. Hidden screens answer with an empty text.
    char* text = m_parts->window ? SDL_GetClipboardText() : nullptr;
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void Screen::setClipboard(const std::string& text)
{
    if (m_parts->window)
        SDL_SetClipboardText(text.c_str());
}
