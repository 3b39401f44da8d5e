/*
 * Opens the client's stage and takes two kinds of time on it. Show::wait runs the stage until
 * something asked for has come, and showFrames calls any drawing function frame after frame and
 * prints the averages. showFrames looks up a window that exists already, so a Show or a window
 * made by hand must come before it.
 */
#include "Show.h"

#include "Bench.h"

#include "engine/Files.h"
#include "engine/Pictures.h"
#include "engine/Visitor.h"

#include <SDL.h>

#include <chrono>
#include <ctime>

namespace {

double microseconds(clockid_t clock)
{
    timespec t;
    clock_gettime(clock, &t);
    return double(t.tv_sec) * 1e6 + double(t.tv_nsec) / 1e3;
}

// A variable that is set but holds no number counts as 0.
double number(const char* name, double otherwise)
{
    const char* set = std::getenv(name);
    return set ? std::atof(set) : otherwise;
}

// Reading waits until everything is really drawn.
Bitmap read(SDL_Renderer* from, int width, int height)
{
    const SDL_Rect part{0, 0, width, height};
    Bitmap bitmap{width, height, std::vector<uint8_t>(size_t(width * height) * 4)};
    SDL_RenderReadPixels(from, &part, SDL_PIXELFORMAT_RGBA32, bitmap.rgba.data(), width * 4);
    return bitmap;
}

}

// The comma puts the search path in place before the stage is built.
Show::Show()
    : stage((Files::addSearchPath(""), Screen::Options{.place = Screen::Place{0, 0, 640, 960}}))
{
}

// Gives up after 10 s, reports what can be read on the stage, and still returns the time. Painting
// comes before the clock is read, so the picture is part of the wait.
double Show::wait(const std::function<void()>& ask, const std::function<bool()>& isThere)
{
    using Time = std::chrono::steady_clock;
    const auto start = Time::now();
    ask();
    while (!isThere() && Time::now() - start < 10s)
        stage.frame(1ms);
    if (!isThere()) {
        std::string read;
        for (const std::string& text : Visitor(stage).reads())
            read += " | " + text;
        fail("what was asked for never came; what can be read is" + read);
    }
    stage.paint();
    return std::chrono::duration<double, std::milli>(Time::now() - start).count();
}

// Built on wait, so it must stay below the 10 s after which wait reports a failure.
void Show::rest(Seconds time)
{
    const auto end = std::chrono::steady_clock::now() + time;
    wait([] {}, [end] { return std::chrono::steady_clock::now() > end; });
}

void showFrames(const std::function<void(int frame)>& draw)
{
    // SDL counts windows from 1: this is the first one the process made.
    SDL_Window* window = SDL_GetWindowFromID(1);
    SDL_Renderer* renderer = SDL_GetRenderer(window);
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    const int last = std::max(1, int(number("FRAMES", isTrial() ? 3 : 600))) - 1;
    double used = 0, start = 0, first = 0;
    for (int frame = 0; frame <= last; frame++) {
        const double before = microseconds(CLOCK_THREAD_CPUTIME_ID);
        draw(frame);
        used += microseconds(CLOCK_THREAD_CPUTIME_ID) - before;
        if (const char* file = std::getenv("DUMP"); file && frame == 300)
            Files::writeFile(file, Pictures::encodePng(read(renderer, width, height)));
        // Reading one pixel makes the driver finish, so that the first picture is really there and
        // the last frames are part of the whole time.
        if (frame == 0 || frame == last)
            read(renderer, 1, 1);
        SDL_RenderPresent(renderer);
        if (frame == 0) {
            first = microseconds(CLOCK_REALTIME) / 1e3;
            // Without T0 this takes the time from itself and leaves 0.
            first -= number("T0", first);
            start = microseconds(CLOCK_MONOTONIC);
            // The first frame, with all it has to load, is left out of the averages: of 600 frames
            // 599 count.
            used = 0;
        }
    }
    const double shown = std::max(1, last);
    std::printf("RESULT cpu=%.2f frame=%.2f first=%.1f\n", used / shown,
        (microseconds(CLOCK_MONOTONIC) - start) / shown, first);
}
