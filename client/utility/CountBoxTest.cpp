/*
 * Opens count boxes and works their buttons by name, reading the count from its label and the
 * answer from chosen.
 */
#include "utility/CountBox.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"

namespace {

struct CountBoxTest : StageTest {
    void ask(CountBox::Params params)
    {
        CountBox::open(std::move(params), scene(), [this](int count) { chosen = count; });
        player.pass(500ms);
    }
    Visitor player{stage};
    // No count is negative, so -1 means that nothing was chosen.
    int chosen = -1;
};

TEST_F(CountBoxTest, TheCountStaysBetweenOneAndTheMost)
{
    ask({.name = "热包子", .most = 25, .beyond = "没有更多了"});
    const Node& count = *scene().find("countLabel");
    EXPECT_EQ(count.readable(), "1");
    // Each step starts from the one before. Both ends cut: 21 and ten more give 25, 5 less ten
    // gives 1.
    const std::pair<const char*, const char*> steps[]{{"reduce1Btn", "1"}, {"add10Btn", "11"},
        {"add10Btn", "21"}, {"add10Btn", "25"}, {"reduce10Btn", "15"}, {"reduce10Btn", "5"},
        {"reduce10Btn", "1"}, {"add1Btn", "2"}, {"add10Btn", "12"}, {"add10Btn", "22"}, {"add10Btn", "25"}};
    for (const auto& [button, after] : steps) {
        player.tapNamed(button);
        EXPECT_EQ(count.readable(), after) << button;
    }
    // Being cut to 25 is silent; the tip comes with the next step up.
    EXPECT_FALSE(player.sees("没有更多了"));
    player.tapNamed("add1Btn");
    EXPECT_TRUE(player.sees("没有更多了"));
    player.tapNamed("confirmBtn");
    EXPECT_EQ(chosen, 25);
    EXPECT_FALSE(player.sees("热包子"));
}

TEST_F(CountBoxTest, HePaysUpToWhatHeHas)
{
    ask({.name = "热包子",
        .cost = [](int count) { return int64_t(count) * 45000; },
        .money = 90000,
        .tooDear = "声望不足"});
    player.tapNamed("add1Btn");
    player.tapNamed("add1Btn");
    // The count is 3 here, for 135000. The box refuses and stays open, so that he can go down to
    // 2, which cost just the 90000 he has.
    player.tapNamed("confirmBtn");
    EXPECT_TRUE(player.sees("声望不足"));
    EXPECT_EQ(chosen, -1);
    player.tapNamed("reduce1Btn");
    player.pass(500ms);
    player.tapNamed("confirmBtn");
    EXPECT_EQ(chosen, 2);
}

TEST_F(CountBoxTest, WhereNothingIsLeftNothingIsChosen)
{
    ask({.name = "热包子", .most = 0, .beyond = "没有更多了"});
    // Nobody has tapped yet: the box's own first step from 0 meets the limit of 0.
    EXPECT_TRUE(player.sees("没有更多了"));
    player.tapNamed("confirmBtn");
    EXPECT_EQ(chosen, -1);
}

}
