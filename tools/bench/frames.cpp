// What only a program of its own can tell: how soon its first picture is there, and what a frame costs its
// main thread. The driver does everything but draw.
#include "Bench.h"

#include <cstdio>
#include <filesystem>
#include <memory>
#include <numeric>
#include <string>
#include <vector>

namespace {

// What a program prints. `before` stands before its name: more environment, or a program that watches it.
std::vector<std::string> run(const std::string& program, const std::string& before = "")
{
    // The program is looked for beside this one, and its name may bring arguments: "bench scene"
    // becomes ./bench scene. T0 is taken by the shell just before the start. Errors go into the
    // same pipe, since valgrind writes its counts there.
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path().string();
    const std::string command = "cd '" + folder
        + "'; GALLIUM_NOOP=1 SDL_VIDEODRIVER=offscreen T0=$(date +%s%3N) " + before + " ./" + program
        + " 2>&1";
    // Closing the pipe waits for the program to end, so two runs never disturb each other. If the
    // pipe can't be opened, no lines come back.
    const std::unique_ptr<FILE, decltype(&pclose)> output(popen(command.c_str(), "r"), pclose);
    std::vector<std::string> lines;
    for (char line[300]; output && std::fgets(line, sizeof line, output.get());)
        if (lines.emplace_back(line).starts_with("FAILED"))
            fail(program + ": " + line);
    return lines;
}

// Stands for "no number found", and is so large that any real one wins in std::min.
constexpr double s_none = 1e99;

// Finds a number in what a program prints.
double number(const std::vector<std::string>& lines, const char* form)
{
    // The form must store exactly one number and skip others with a star: "RESULT cpu=%*f
    // frame=%*f first=%lf" takes 107.3 from "RESULT cpu=37.2 frame=41.0 first=107.3". Lines that
    // don't fit leave the value alone, and the last that fits counts.
    double value = s_none;
    for (const std::string& line : lines)
        std::sscanf(line.c_str(), form, &value);
    return value;
}

struct Pair {
    double byHand = s_none, client = s_none;
};

// The best of several runs in turn.
Pair best(int runs, const std::string& byHand, const std::string& client, const char* form)
{
    // By hand and client take turns, so that a slow spell of the machine meets both. A trial runs
    // each once.
    Pair best;
    for (int i = 0; i < (isTrial() ? 1 : runs); i++) {
        best.byHand = std::min(best.byHand, number(run(byHand), form));
        const std::vector<std::string> said = run(client);
        best.client = std::min(best.client, number(said, form));
        // As long as no run has given a number, all that the client printed goes into the failure,
        // to show why.
        if (best.client == s_none)
            fail(std::accumulate(said.begin(), said.end(), client + " tells no result:\n"));
    }
    return best;
}

void compareFrames(std::string_view work, const std::string& byHand, const std::string& client, double goal)
{
    const Pair time = best(6, "bench " + byHand, "bench " + client, "RESULT cpu=%lf");
    printRow(work, time.byHand, time.client, "us", goal);
}

const Bench frames("frames", [] {
    compareFrames("a battle of 900 pictures and letters, a frame", "scene-by-hand", "scene", 1.8);
    const double draws = number(run("bench scene"), "%lf draws a frame");
    // Eight calls are expected and the ratio may reach 9/8, so nine still pass.
    printRow("    calls that draw", 8, draws, "", 9.0 / 8);
    // A goal of 0: the row is shown without a limit.
    compareFrames("200 labels that all change, a frame", "lines-by-hand", "lines", 0);
    compareFrames("a list of 800 rows that scrolls, a frame", "rows", "list", 1.2);
    compareFrames("    the same at rest", "rows", "rest", 0.13);
    // Only the client's time is used. The limit, 3000 us, takes the place of the work by hand, and
    // a goal of 1 holds the time to it; the rows below do the same.
    const double icons = best(6, "empty_window", "bench icons", "RESULT cpu=%lf").client;
    printRow("a list of 800 icons, a frame; at most 3 ms", 3000, icons, "us", 1);
    const double home = best(6, "empty_window", "bench home", "RESULT cpu=%lf").client;
    printRow("home on a feast day, a frame; at most 2 ms", 2000, home, "us", 1);
    const double orbs = best(6, "empty_window", "bench orbs", "RESULT cpu=%lf").client;
    printRow("true qi with 20 orbs, a frame; at most 4 ms", 4000, orbs, "us", 1);
    const double fight = best(6, "empty_window", "bench playback", "RESULT cpu=%lf").client;
    printRow("a fight of twelve cards, a frame; at most 4 ms", 4000, fight, "us", 1);
    const double opened = best(6, "empty_window", "bench playback", "opened in %lf").client;
    printRow("    opens; at most half a second", 500, opened, "ms", 1);
});

const Bench first("first", [] {
    // The stars skip the times of a frame, as only the third number is wanted.
    const Pair time = best(12, "empty_window", "bench start", "RESULT cpu=%*f frame=%*f first=%lf");
    printRow("the first picture; by hand: an empty window", time.byHand, time.client, "ms", 1.5);
});

const Bench memory("memory", [] {
    // One run tells all three numbers. One that is missing stays at 1e99, far above its limit.
    const std::vector<std::string> said = run("bench evening");
    printRow("memory at home; at most 180 MB", 180, number(said, "at home: %lf"), "MB", 1);
    printRow(
        "    after all screens, twice; at most 300 MB", 300, number(said, "after %*d screens: %lf"), "MB", 1);
    printRow("    at any moment; at most 320 MB", 320, number(said, "at most: %lf"), "MB", 1);
});

// Holds on the busiest machine, but takes a minute and needs valgrind.
double instructions(const std::string& program)
{
    // Counts a whole run of so many frames, or gives 0 if valgrind tells no count.
    const auto all = [&](const std::string& frames) {
        const std::string counter
            = "FRAMES=" + frames + " valgrind --tool=callgrind --callgrind-out-file=/dev/null";
        for (std::string line : run("bench " + program, counter))
            if (const size_t at = line.find("refs:"); at != line.npos) {
                // The count has commas between its thousands, and std::stod would stop at the
                // first.
                std::erase(line, ',');
                return std::stod(line.substr(line.find("refs:") + 5));
            }
        return 0.;
    };
    // Start and loading are in both runs and cancel out: what is left are 1000 frames, divided
    // into one.
    return (all("1100") - all("100")) / 1000;
}

// Divided by 1000 once more, since the row is told in thousands of instructions.
const Bench counted(
    "instructions",
    [] {
        printRow("a battle of 900 pictures and letters, a frame", instructions("scene-by-hand") / 1000,
            instructions("scene") / 1000, "k", 1.4);
    },
    Bench::Only);

}
