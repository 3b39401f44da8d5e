// What the client needs for some work, beside the same work done by hand in the same run: times drift, their
// ratio holds. A file of tools/bench makes its own known:
//     static const Bench labels("labels", [] { compare("a label", byHand, client, 1.2); });
#pragma once

#include <algorithm>
#include <chrono>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Bench {
public:
    // Only: run when it is asked for by its name alone, not as a part of the table.
    enum Kind { Table, Only };

    Bench(std::string_view name, void (*run)(), Kind kind = Table)
        : name(name)
        , run(run)
        , kind(kind)
    {
        all().push_back(this);
    }

    static std::vector<const Bench*>& all()
    {
        static std::vector<const Bench*> benches;
        return benches;
    }

    const std::string_view name;
    void (*const run)();
    const Kind kind;
};

// With ONCE in the environment everything runs once: that tells whether it works, not how fast.
bool isTrial();
void fail(std::string_view what);  // The program goes on, and ends with 1.

// A row of the table. Goal: the largest ratio; 0 for none.
void printRow(std::string_view work, double byHand, double client, std::string_view unit, double goal);

// The best of several runs in turn, since a machine is never quiet. Slow work is told in ms.
void compare(std::string_view work, const std::function<void()>& byHand, const std::function<void()>& client,
    double goal);
