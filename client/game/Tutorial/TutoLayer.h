// Stands over a screen as long as there is something to learn. Where the next step's button can be pressed,
// it is the only thing that can: an arrow points at it, and the guide says why. The opening follows the
// button. When that is gone, hidden, disabled or under a popup, the player is free, until it is back.
#pragma once

#include "engine/Stage.h"
#include "game/Tutorial/Tutorial.h"

class Game;
class Lesson;

class TutoLayer final : public Node {
public:
    static void watch(Game&, Scene&);
    static bool canPress(const TutoMgr::Step&);  // Its button is there, and nothing covers it.

    explicit TutoLayer(Game&);

    Touched touchBegan(const Touch&) override;
    void touchEnded(const Touch&) override;
    void touchCancelled() override;
    bool wheelTurned(Vec2, float) override { return m_step; }
    bool keyPressed(Key key) override { return m_step && key == Key::Back; }

private:
    using Step = TutoMgr::Step;

    void update(float) override;
    void hold();
    void look();
    void begin(const Step*);
    void appear();
    void finish(const Step&);
    void skip();

    Game& m_game;
    const Step* m_step = nullptr;  // That the player sees, or will after its delay.
    const Step* m_next = nullptr;  // Follows on this screen.
    Lesson* m_lesson = nullptr;
    Rect m_hole;
    bool m_isTouch = false;  // A touch ends the step: its button is none that could tell.
    int m_inVain = 0;  // Presses on its button that changed nothing: something else must take them.
    const Step* m_givenUp = nullptr;  // Here, after some of these.
    const Step* m_pressed = nullptr;  // Ends with the touch, even if its button went as the finger came down.
};
