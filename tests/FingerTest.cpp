#include "tests/Finger.h"

#include "engine/Sample.h"
#include "engine/StageTest.h"
#include "engine/TextKeys.h"
#include "utility/KitVoice.h"

#include <set>

struct FingerTest : StageTest {
    const KitVoice voice;
};

// Tabs listen anywhere, since their word may stand outside: none of them covers what lies elsewhere.
TEST_F(FingerTest, ReachesTabsAndWhatStandsBelowThem)
{
    Sample::all().at("Bag")(scene());
    Finger finger(stage);
    finger.settle();
    std::set<std::string> found;
    for (const Node* node : finger.pressable())
        found.insert(Finger::nameOf(*node));
    for (const char* name : {"@wuxue", "@Gift", "@ExtendBag", "@Sell", "@Use"})
        EXPECT_TRUE(found.contains(TextKeys::read(name))) << name;
}
