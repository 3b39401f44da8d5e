// What only a program of its own can tell: how soon its first picture is there, and what a frame costs its
// main thread. The driver does everything but draw.
#include "Bench.h"

#include <cstdio>
#include <filesystem>
#include <memory>

namespace {

struct Result {
    double frame = 1e99, first = 1e99;

    void keepBest(const Result& other)
    {
        frame = std::min(frame, other.frame);
        first = std::min(first, other.first);
    }
};

Result run(const std::string& name)
{
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").string();
    const std::string command
        = "GALLIUM_NOOP=1 SDL_VIDEODRIVER=offscreen T0=$(date +%s%3N) '" + program + "' " + name;
    const std::unique_ptr<FILE, decltype(&pclose)> output(popen(command.c_str(), "r"), pclose);
    Result result;
    for (char line[200]; output && std::fgets(line, sizeof line, output.get());)
        std::sscanf(line, "RESULT cpu=%lf frame=%*f first=%lf", &result.frame, &result.first);
    return result;
}

const Bench programs("programs", [] {
    Result byHand, scene, window;
    for (int i = 0; i < 5; i++) {
        byHand.keepBest(run("byhand"));
        scene.keepBest(run("scene"));
        window.keepBest(run("window"));
    }
    printRow("a battle of 900 pictures, a frame", byHand.frame, scene.frame, "us", 1.4);
    printRow("the battle's first picture", byHand.first, scene.first, "ms", 0);
});

}
