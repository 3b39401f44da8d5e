// A picture that answers a press with a movement. What it is for happens when that has ended:
//     bar.add<NormalButton>({.image = "2015_03_03_2.png", .listener = [this] { openWorldBoss(); }});
#pragma once

#include "engine/Button.h"

class NormalButton : public Button {
public:
    enum Type {
        TYPE_NORMAL = 1,  // Shrinks and springs back.
        TYPE_BUBBLE,  // Is squashed, twice.
        TYPE_DARKER,  // Swells, darkens and recovers.
    };
    struct Params {
        std::string image;
        std::function<void()> listener;
        Type btnType = TYPE_NORMAL;
        std::function<void()> prepare;  // Runs before the movement.
    };
    explicit NormalButton(Params);

protected:
    // Only how it looks: place, size and reach stay, so that nothing around it moves.
    struct Pose {
        float wider = 0, higher = 0, lower = 0, seen = 1;  // Points, but for the last.
    };
    Action take(Pose, Seconds);
    void answer(Action);  // In place of the answer under way.
    void onExit() override;
    void paintInside(Canvas&, const ::Look&) override;

private:
    Action movement(Type);

    Pose m_pose;
    int m_answer = 0;
};

// The same for what happens at once: it is small for as long as it is held, and springs back.
class CommonButton : public NormalButton {
public:
    explicit CommonButton(std::string_view img, std::function<void()> listener);

    Touched touchBegan(const Touch&) override;
    void touchCancelled() override;

private:
    bool m_held = false;
};
