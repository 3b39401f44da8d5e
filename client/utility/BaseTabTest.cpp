/*
 * Checks by taps which tabs a strip reports to its listener, and when its numbers are seen. The
 * listener notes the tabs in order, so a list such as 0, 1 also proves that nothing was reported
 * twice.
 */
#include "utility/BaseTab.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"

namespace {

struct BaseTabTest : StageTest {
    BaseTab& strip(BaseTab::Params params)
    {
        // Tabs and listener are set here for all tests; what else a test passes in is kept.
        params.tabs = {"侠客", "残魂"};
        params.tabListener = [this](int tab) { chosen.push_back(tab); };
        return scene().add<BaseTab>(std::move(params));
    }
    std::vector<int> chosen;
    Visitor player{stage};
};

TEST_F(BaseTabTest, TheFirstTabIsChosenAtOnceAndTheChosenOneIsDeaf)
{
    BaseTab& tabs = strip({});
    // The first tap hits the tab that is chosen already and the third repeats the second, so one
    // tap of three counts.
    for (const char* tab : {"侠客", "残魂", "残魂"})
        player.tap(tab), player.pass(300ms);
    EXPECT_EQ(chosen, (std::vector{0, 1}));
    tabs.setTouchState(false);
    player.tap("侠客");
    EXPECT_EQ(chosen, (std::vector{0, 1}));
    tabs.setTouchState(true);
    player.tap("侠客");
    EXPECT_EQ(chosen, (std::vector{0, 1, 0}));
}

TEST_F(BaseTabTest, ARefusedTabChangesNothing)
{
    bool open = false;
    strip({.checkFunc = [&](int) { return open; }});
    player.tap("残魂");
    // Empty, without even a 0: the check refused the first tab, too, while the strip was made.
    EXPECT_TRUE(chosen.empty());
    open = true;
    player.pass(300ms);
    player.tap("残魂");
    EXPECT_EQ(chosen, (std::vector{1}));
}

TEST_F(BaseTabTest, ANumberIsSeenFromOneOn)
{
    BaseTab& tabs = strip({});
    tabs.setNum(1, 12);
    EXPECT_TRUE(player.sees("12"));
    tabs.setNum(1, 0);
    // setNum() writes the 0 all the same; the hidden badge has to keep it out of sight.
    EXPECT_FALSE(player.sees("0"));
}

}
