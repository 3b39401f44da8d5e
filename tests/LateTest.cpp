// Answers that come late, as on a busy machine, find the tests that count on quick ones:
//     LATE=300 node tests/run.mjs build/dev/unit_tests '*Test.*'
// Each waits up to so many milliseconds.
#include "server/Network.h"

#include <cstdlib>
#include <random>
#include <thread>

static const bool s_isLate = [] {
    const char* most = std::getenv("LATE");
    if (!most)
        return false;
    Network::between = [most = std::atoi(most)](const Json&, const auto& haveItDone) {
        thread_local std::mt19937 s_random{std::random_device()()};
        const auto wait = [&] {
            const int time = std::uniform_int_distribution(0, most / 2)(s_random);
            std::this_thread::sleep_for(std::chrono::milliseconds(time));
        };
        wait();
        const Listener::Answer answer = haveItDone();
        wait();
        return answer;
    };
    return true;
}();
