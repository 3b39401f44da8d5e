// A figure that tells how fast the client is. A file of tools/bench makes its own known:
//     static const Bench tables("tables", [] { Bench::print("on one thread", milliseconds([] { ... })); });
#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <string_view>
#include <vector>

class Bench {
public:
    Bench(std::string_view name, void (*run)())
        : name(name)
        , run(run)
    {
        all().push_back(this);
    }

    static std::vector<const Bench*>& all()
    {
        static std::vector<const Bench*> benches;
        return benches;
    }

    // The middle of several runs, since a machine is never quiet.
    template <class Work> static double milliseconds(const Work& work, int runs = 15)
    {
        using Clock = std::chrono::steady_clock;
        std::vector<double> times;
        for (int i = 0; i < runs; i++) {
            const auto start = Clock::now();
            work();
            times.push_back(std::chrono::duration<double, std::milli>(Clock::now() - start).count());
        }
        std::nth_element(times.begin(), times.begin() + runs / 2, times.end());
        return times[size_t(runs) / 2];
    }

    static void print(std::string_view what, double milliseconds)
    {
        std::printf("%-50.*s %10.2f ms\n", int(what.size()), what.data(), milliseconds);
    }

    const std::string_view name;
    void (*const run)();
};
