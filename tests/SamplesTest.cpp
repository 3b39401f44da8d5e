#include "engine/Sample.h"
#include "engine/StageTest.h"
#include "tests/Gifts.h"
#include "tests/Outdated.h"
#include "tests/SampleNames.h"

namespace {

class Samples : public StageTest, public testing::WithParamInterface<std::string> { };

// Whatever is opened shows what holds now also after a while, and gives each gift that it offers once. And it
// can be closed again, at once or after a while, and while its requests are under way.
TEST_P(Samples, HoldGiveOnceAndCloseAtAnyTime)
{
    const auto leave = [this] {
        stage.popToRoot();
        stage.replace(std::make_unique<Scene>());
        pass(2, 16ms);
    };
    if (GetParam() != "LoadingLayer") {  // It waits for ever.
        Gifts gifts(stage);
        Outdated shown(stage);
        Sample::all().at(GetParam())(scene());
        shown.isAskedForAgain();
        gifts.takeAll();
        leave();
    }
    for (const bool isSeen : {false, true}) {
        Sample::all().at(GetParam())(scene());
        EXPECT_FALSE(scene().children().empty());
        stage.frame(16ms);  // Whatever is still to be answered.
        if (isSeen) {
            stage.paint();
            for (int i = 0; i < 18; i++)
                stage.frame(16ms);
            stage.paint();
        }
        leave();
    }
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
