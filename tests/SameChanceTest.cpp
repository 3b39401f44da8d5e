// What falls by chance falls alike each time a test runs, on the client and on its server, and the clock
// stands at the same time, whatever has run before.
#include "engine/Chance.h"
#include "engine/Clock.h"

#include <gtest/gtest.h>

namespace {

class SameChance final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override
    {
        chance().seed(7);
        Clock::hold(Clock::Moment(std::chrono::hours(24 * 20000 + 4)));  // Noon in China.
    }
};

const bool listens = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new SameChance);
    return true;
}();

}
