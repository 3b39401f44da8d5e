#include "engine/Sample.h"
#include "engine/StageTest.h"
#include "utility/ShadeLayer.h"

namespace {

struct FeedingTest : StageTest, testing::WithParamInterface<std::string> {
    int popups()
    {
        int count = 0;
        scene().eachChild([&](Node& child) { count += dynamic_cast<ShadeLayer*>(&child) != nullptr; });
        return count;
    }
};

// The places for food grow out of nothing as the screen opens, under the second half of many a double click.
TEST_P(FeedingTest, TouchesWhileItArrivesOpenNoListOfFood)
{
    Sample::all().at(GetParam())(scene());
    ASSERT_TRUE(comes([this] { return scene().find("feedBtn"); }));
    ASSERT_EQ(popups(), 1);
    for (int i = 0; i < 40; i++) {
        tapAtOnce({320, 500});
        pass(1, 16ms);
    }
    EXPECT_EQ(popups(), 1);
}

INSTANTIATE_TEST_SUITE_P(All, FeedingTest, testing::Values("HeroEnhance", "PetEnhance", "BookEnhance"));

}
