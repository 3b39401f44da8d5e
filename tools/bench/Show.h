// Shows a scene in the process's one window, as fast as it can, and prints what it costs:
//     RESULT cpu=37.2 frame=41.0 first=107.3
// The main thread's time for a frame and the whole time, in microseconds, and how soon the first one was
// there, in milliseconds. The environment may say how many frames (FRAMES), when the program was started (T0,
// milliseconds of the wall clock), and where frame 300 shall be written (DUMP).
#pragma once

#include "engine/Stage.h"

#include <cstdio>

void showFrames(const std::function<void(int frame)>& draw);

// The client's stage in a window of 640 x 960 pixels, with the installed pictures and fonts.
struct Show {
    Show();
    // How long somebody waits who asks for something: until its first picture, in milliseconds.
    double wait(const std::function<void()>& ask, const std::function<bool()>& isThere);
    void rest(Seconds);  // Real time, in which other threads go on.
    Stage stage;
};

// `Shown` is a scene with a change(frame), which comes before each frame is drawn.
template <class Shown> void showScene()
{
    Show show;
    auto made = std::make_unique<Shown>();
    Shown& scene = *made;
    show.stage.replace(std::move(made));
    show.stage.frame(0s);
    showFrames([&](int frame) {
        if (frame > 0)
            show.stage.frame(Seconds(1 / 60.f));
        scene.change(frame);
        show.stage.paint();
    });
    std::printf("%d draws a frame\n", show.stage.screen().draws());
}
