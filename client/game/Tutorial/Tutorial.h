// Leads a new player through his first levels, button by button. What there is to learn stands in
// data_tutorial_tutorial; the server keeps how far he is, his plot. Screens only say which buttons can be
// pointed at and when they are ready (utility/Guide.h). Until resume() was called, nobody is guided.
#pragma once

#include "data/data_tutorial_tutorial.h"
#include "network/RequestHelper.h"

class Game;

// What a lesson's button leads to isn't there for everybody: a recruit who costs nothing, a free place. Its
// room says when; a player for whom it isn't is led past it, and not on the way that leads there alone.
//
//     const LessonAim sweeping("guankaxinxi_btn_lianzhan", [](Game& game) { return game.player.m_strength >=
//     50; });
struct LessonAim {
    using IsThere = bool (*)(Game&);  // Until the server has told, it is.
    LessonAim(std::string_view button, IsThere);
};

class TutoMgr {
public:
    using Step = data_tutorial_tutorial;

    explicit TutoMgr(Game&);
    ~TutoMgr();

    void resume(int stored);  // At his entry: goes on where the step can be done again.
    void goOn(int plot);  // Never back. The server hears of it.
    // To the step with this button: he left in the midst of a lesson, and has done what comes before.
    void passTo(std::string_view button);
    void leavePart();  // To what can be learnt after this: here he has done, or can't do, what there is.
    void levelReached(int level);  // What is to be learnt there begins.
    int plot() const { return m_plot; }

    const Step* due() const;  // Nothing when there is nothing to learn now.
    const Step* finish(const Step&);  // The one that follows at once on the same screen, if any.
    bool maySkip() const;
    void skip();

private:
    bool show();
    void pressedInVain(const Step&, Failure::Why);

    Game& m_game;
    int m_plot;
};
