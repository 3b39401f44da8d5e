// What falls by chance falls alike each time a test runs, on the client and on its server.
#include "engine/Chance.h"

#include <gtest/gtest.h>

namespace {

class SameChance final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { chance().seed(7); }
};

const bool listens = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new SameChance);
    return true;
}();

}
