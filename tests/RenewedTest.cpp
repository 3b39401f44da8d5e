// A device that sleeps may lose all pictures. Whoever comes back sees every screen as he left it.
#include "engine/Sample.h"
#include "engine/StageTest.h"
#include "tests/SampleNames.h"

namespace {

class Renewed : public StageTest, public testing::WithParamInterface<std::string> { };

TEST_P(Renewed, ShowsTheSame)
{
    Sample::all().at(GetParam())(scene());
    comes([end = Clock::steady() + 2] { return Clock::steady() > end; }, 16ms);
    stage.paint();
    stage.paint();  // Letters are drawn for where they rest.
    const auto before = stage.picture().rgba;
    stage.renew();
    EXPECT_TRUE(stage.picture().rgba == before);
}

// Home, a fight, a popup, a list, grey pictures, figures and particles, text with pictures in it.
INSTANTIATE_TEST_SUITE_P(All, Renewed,
    testing::Values("MainMenuLayer", "Battle", "ItemInformation, a hero", "List of 800 rows", "Elites",
        "Effects", "Chat"),
    testName);

}
