#include "engine/Sample.h"
#include "engine/StageTest.h"
#include "tests/Gifts.h"
#include "tests/SampleNames.h"

namespace {

class Samples : public StageTest, public testing::WithParamInterface<std::string> {
protected:
    const Spoiler& m_network = Spoiler::get();
};

// Whatever can be opened can be closed again, at once or after a while, and while its requests are under way.
// At last it stays, and gives each gift that it offers once.
TEST_P(Samples, OpenAndCloseAtAnyTimeAndGiveOnce)
{
    for (const Seconds time : {0ms, 300ms}) {
        Sample::all().at(GetParam())(scene());
        EXPECT_FALSE(scene().children().empty());
        pass(int(time / 16ms) + 1, 16ms);
        stage.paint();
        stage.replace(std::make_unique<Scene>());
        pass(2, 16ms);
    }
    if (GetParam() == "LoadingLayer")
        return;  // It waits for ever.
    comes([this] { return m_network.quiet(); }, 20ms);  // What the closed ones have asked for is over.
    stage.replace(std::make_unique<Scene>());
    Gifts gifts(stage);
    Sample::all().at(GetParam())(scene());
    gifts.takeAll();
}

std::vector<std::string> names()
{
    std::vector<std::string> all;
    for (const auto& [name, open] : Sample::all())
        all.push_back(name);
    return all;
}

INSTANTIATE_TEST_SUITE_P(All, Samples, testing::ValuesIn(names()), testName);

}
