// Prints how fast the client is: bench, or bench NAME for one part of it.
#include "Bench.h"

#include <cstdio>
#include <cstdlib>

static double microseconds(const std::function<void()>& work, int times)
{
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    for (int i = 0; i < times; i++)
        work();
    return std::chrono::duration<double, std::micro>(Clock::now() - start).count() / times;
}

static bool s_failed = false;

// It is enough that ONCE is set, whatever its value.
bool isTrial()
{
    return std::getenv("ONCE");
}

// Doesn't stop the run: the flag only reaches the exit status that main returns.
void fail(std::string_view what)
{
    std::printf("FAILED: %.*s\n", int(what.size()), what.data());
    s_failed = true;
}

// The ratio is client / byHand, so 150 ms beside 200 gives 0.75, which meets a goal of 1. A goal
// of 0 means that there is none. A missed goal is printed but leaves the exit status alone.
void printRow(std::string_view work, double byHand, double client, std::string_view unit, double goal)
{
    const auto number = [&](double value) {
        char text[32];
        std::snprintf(text, sizeof text,
            value < 10         ? "%.2f %.*s"
                : value < 1000 ? "%.1f %.*s"
                               : "%.0f %.*s",
            value, int(unit.size()), unit.data());
        return std::string(text);
    };
    if (isTrial())
        return void(std::printf("%.*s\n", int(work.size()), work.data()));
    std::printf("%-52.*s %12s %12s %7.2f", int(work.size()), work.data(), number(byHand).c_str(),
        number(client).c_str(), client / byHand);
    std::printf(goal > 0 ? " %7.2f %s\n" : "\n", goal, client / byHand > goal ? "missed" : "");
}

void compare(std::string_view work, const std::function<void()>& byHand, const std::function<void()>& client,
    double goal)
{
    constexpr int rounds = 15;
    constexpr double roundLength = 5000;
    // One call of both keeps first-time costs out of the measuring, and is all that a trial does.
    byHand(), client();
    if (isTrial())
        return printRow(work, 0, 0, "", 0);
    // A round should last about 5000 us: a call of 100 us is repeated 50 times, one of 8000 us
    // runs once. The floor of 0.01 avoids a division by zero and caps the repeats at 500000.
    const int times = std::max(1, int(roundLength / std::max(0.01, microseconds(byHand, 1))));
    double best[2] = {1e99, 1e99};
    for (int i = 0; i < rounds; i++) {
        // The two take turns, so a slow spell of the machine can hit both. The best round counts,
        // since disturbances add time.
        best[0] = std::min(best[0], microseconds(byHand, times));
        best[1] = std::min(best[1], microseconds(client, times));
    }
    if (best[0] < 1000)
        printRow(work, best[0], best[1], "us", goal);
    else
        printRow(work, best[0] / 1000, best[1] / 1000, "ms", goal);
}

// Draws without waiting for a display, and in memory where there is none.
static void prepareDrawing()
{
    // The last 0 keeps a value that the caller has set already.
    setenv("SDL_RENDER_VSYNC", "0", 0);
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
}

int main(int count, char** arguments)
{
    // SDL reads these variables when it starts its video, so they are set before a bench can open
    // a stage.
    prepareDrawing();
    setlinebuf(stdout);  // The driver that draws nothing sometimes falls when the window closes.
    // A bench asked for by name runs whatever its kind.
    if (count > 1) {
        for (const Bench* bench : Bench::all())
            if (bench->name == arguments[1])
                return bench->run(), s_failed;
        std::printf("there is no %s; there are:", arguments[1]);
        for (const Bench* bench : Bench::all())
            std::printf(" %.*s", int(bench->name.size()), bench->name.data());
        return std::puts(""), 1;
    }
    if (!isTrial())
        std::printf("%-52s %12s %12s %7s %7s\n", "work", "by hand", "the client", "ratio", "goal");
    for (const Bench* bench : Bench::all())
        if (bench->kind == Bench::Table)
            bench->run();
    return s_failed;
}
