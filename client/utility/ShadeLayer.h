// Layers over the whole screen that decide which touches reach what lies below.
#pragma once

#include "engine/Node.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

constexpr Color shadeColor{18, 8, 6, 168};

// The ground of every popup: dims the screen and takes all touches.
class ShadeLayer : public Node {
public:
    explicit ShadeLayer(Color = shadeColor);

    void setNotice(std::string_view notice);  // Closes when it is posted.
    // At each touch that begins, but for those on its buttons, unless it hears all.
    void setTouchFunc(std::function<void()> call) { m_touchFunc = std::move(call); }
    void setCloseFunc(std::function<void()> call) { m_closeFunc = std::move(call); }  // Once it has closed.
    virtual void close();

    Touched touchBegan(const Touch&) override;
    bool wheelTurned(Vec2, float) override { return true; }
    bool keyPressed(Key) override;

protected:
    virtual void back() { close(); }  // The device's back key.
    Node& addFrame(Size);  // For what the popup shows: in the middle of the screen.

private:
    std::function<void()> m_touchFunc, m_closeFunc;
};

// Over all that is open on the running scene. Without a popup it ends at once.
void openPopup(std::unique_ptr<ShadeLayer>, std::function<void()> closeFunc = {});

// Holds off touches until a time has passed or a notice is posted. Whoever keeps it may put it up again.
class MaskLayer : public Node {
public:
    struct Params {
        Color color = shadeColor;
        std::function<void()> touchFunc;
        Seconds removeTime{};
        std::string notice;
    };
    explicit MaskLayer(Params);

    void resetTime(Seconds = {});
    void setTouchFunc(std::function<void()> call) { m_params.touchFunc = std::move(call); }
    Touched touchBegan(const Touch&) override;
    bool wheelTurned(Vec2, float) override { return true; }
    bool keyPressed(Key) override { return true; }

protected:
    void onEnter() override;
    void onExit() override;

private:
    Params m_params;
};

// Lets through only the touches that begin in given places.
class TouchMaskLayer : public Node {
public:
    struct Params {
        std::vector<Rect> contents;  // On the screen.
        std::vector<const Node*> btns;
    };
    static constexpr int tagOfAll = 1234;

    explicit TouchMaskLayer(const Params&);
    bool takes(Vec2 touch) const override;
    Touched touchBegan(const Touch&) override;

private:
    std::vector<Rect> m_holes;
};
