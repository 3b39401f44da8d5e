// Shows a scene in the process's one window, as fast as it can, and prints what it costs:
//     RESULT cpu=37.2 frame=41.0 first=107.3
// The main thread's time for a frame and the whole time, in microseconds, and how soon the first one was
// there, in milliseconds. The environment may say how many frames (FRAMES), when the program was started (T0,
// milliseconds of the wall clock), and where frame 300 shall be written (DUMP).
#pragma once

#include <functional>

void showFrames(const std::function<void(int frame)>& draw);
