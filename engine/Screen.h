// The window, or a picture in memory where there is no display.
#pragma once

#include "engine/Canvas.h"
#include "engine/Touch.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

class Screen {
public:
    struct Place {  // Of a window on the desktop, as the desktop counts.
        int x = 0, y = 0, width = 0, height = 0;
    };
    struct Options {
        std::string title = "";
        int width = 640, height = 960;  // Of the window, in pixels.
        std::optional<Place> place = {};  // Where it stood before; ignored when no display is there any more.
        bool hidden = false;  // Drawn in memory by software: the same bytes at every run.
    };
    struct Event {
        enum Kind {
            Press,
            Drag,
            Release,
            Cancel,
            Wheel,
            KeyDown,
            Text,
            Composing,
            Background,
            Foreground,
            Resized,
            Lost,  // The card has forgotten all pictures.
            Quit
        } kind;
        Vec2 at;
        float notches = 0;
        Key key = Key::Enter;
        bool shift = false;
        std::string text;
        int cursor = 0;
    };

    explicit Screen(const Options&);
    ~Screen();
    Screen(const Screen&) = delete;
    Screen& operator=(const Screen&) = delete;

    // 640 points wide on upright screens, 960 high on wider ones.
    Size designSize() const { return m_design; }
    static Size designFor(float width, float height);
    float pixelsPerPoint() const { return m_scale; }

    std::optional<Event> nextEvent();
    void draw(const std::function<void(Canvas&)>& paint);
    void present();
    void renew();  // Begins anew with the card, which then holds no texture.
    Bitmap picture();
    int draws() const { return m_canvas.draws(); }

    // Where typed text goes, in design points: input methods open their window beside it.
    void startTyping(const Rect& at);
    void stopTyping();
    std::string clipboard() const;
    void setClipboard(const std::string&);

    bool visible() const { return m_visible; }
    Place place() const;

private:
    void endRenderer();
    void fit();
    Vec2 toDesign(float x, float y) const;

    struct Parts;
    std::unique_ptr<Parts> m_parts;
    Canvas m_canvas;
    Size m_design;
    float m_scale = 1;
    Vec2 m_corner;
    bool m_visible = true;
};
