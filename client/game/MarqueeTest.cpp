/*
 * Runs the marquee against the test server and reads what its labels say. come() enters the game
 * and returns once a first line is on the screen; next() then waits for the line after it. The
 * tests check that a change of screens doesn't disturb the line, in which order the sources speak,
 * that a new list of the operators replaces the old, and that early news waits for its template.
 */
#include "game/Marquee.h"
#include "network/messages/usr.h"

#include "engine/Label.h"
#include "engine/Visitor.h"
#include "game/BaseScene.h"
#include "game/GameTest.h"
#include "server/game/Operators.h"

namespace {

struct MarqueeTest : GameTest {
    // The client comes into the game with what the server has to tell.
    void come(const std::function<void(Operators&)>& say = {})
    {
        server.change(visitor, [&](Role& role) {
            if (say)
                say(role.world.get<Operators>());
        });
        enter();
        game.currentState = GAME_STATE::STATE_MAIN_MENU;
        // Both must listen before showScreen(), which sets off the polls they count.
        const Hearing<Broadcast::getBroadcastList> templates(game);
        const Hearing<Broadcast::getBIBroadcastList> operators(game);
        showScreen();
        ASSERT_TRUE(comes([this] { return server.received<Broadcast::updateList>() == 1; }, 16ms));
        ASSERT_TRUE(comes([&] { return templates.times && operators.times; }));
        ASSERT_TRUE(comes([this] { return !line().empty(); }, 16ms));
    }
    void showScreen()
    {
        stage.replace(std::make_unique<BaseScene>(game, BaseLayer::Params{}));
        stage.frame(0s);
    }
    // Follows the way the view is built: its row of pieces is its first child. Another child added
    // before it would break this.
    Node& pieces() { return *stage.scene()->find("broadcast_tag")->children().at(0)->children().at(0); }
    std::string line()
    {
        std::string line;
        for (const Node* piece : pieces().children())
            line += static_cast<const Label*>(piece)->text();
        return line;
    }
    // Gives up after 600 rounds and then returns the old line, so the caller's comparison fails
    // instead of hanging.
    std::string next()
    {
        const std::string before = line();
        for (int i = 0; i < 600 && line() == before; i++)
            pass(1);
        return line();
    }
};

}

TEST_F(MarqueeTest, RunsOnFromScreenToScreen)
{
    come();
    for (int screen = 0; screen < 3; screen++) {
        pass(5);
        const std::string before = line();
        const float place = pieces().position().x;
        showScreen();
        EXPECT_EQ(line(), before);
        // The new screen may move the line a little, but not start it over.
        EXPECT_NEAR(pieces().position().x, place, 2);
    }
    EXPECT_EQ(server.received<Broadcast::getBroadcastList>(), 1);
}

TEST_F(MarqueeTest, OperatorsComeFirstThenPlayersThenTips)
{
    come([](Operators& operators) {  // They speak once, after forty seconds.
        // With a rate of 40 they are due at 40 and 80, and the end at 70 leaves just the first.
        // The weights 3 and 2 are listed against the order expected below, and the line with rate
        // 0 must not be taken at all.
        const int64_t end = Clock::seconds() + 70;
        operators.marquee = {{"平常的话", 40, 3, end}, {"要紧的话", 40, 2, end}, {"从不说的话", 0, 1, end}};
    });
    // Goes to the front of the queue, so it is the very next line.
    game.get<Marquee>().showHeroLevelUp("叶红绫", 4, 3);
    EXPECT_EQ(next(), "恭喜摆渡人将侠客叶红绫进阶到了+3，战力得到大幅提升！");
    ASSERT_TRUE(comes([this] { return line() == "要紧的话"; }, 100ms));
    EXPECT_EQ(next(), "平常的话");
    for (int i = 0; i < 5; i++) {  // Then their time is over.
        const std::string tip = next();
        EXPECT_TRUE(tip != "要紧的话" && tip != "平常的话" && tip != "从不说的话") << tip;
    }
}

TEST_F(MarqueeTest, WhatOperatorsSayNowTakesThePlaceOfWhatTheySaid)
{
    const auto say = [](const char* text) {
        return [text](Operators& operators) {
            // The end is so far off that the old line can vanish only by being replaced, not by
            // running out.
            operators.marquee = {{text, 5, 2, Clock::seconds() + 10'000}};
        };
    };
    come(say("旧的话"));
    ASSERT_TRUE(comes([this] { return line() == "旧的话"; }, 1s));
    server.change(visitor, [&](Role& role) { say("新的话")(role.world.get<Operators>()); });
    ASSERT_TRUE(comes([this] { return line() == "新的话"; }, 1s)) << "with the next heart";
    // Due every five seconds, the old line would turn up again in this time if it were still in
    // the list.
    for (int i = 0; i < 60; i++) {
        pass(1);
        EXPECT_NE(line(), "旧的话");
    }
}

TEST_F(MarqueeTest, WhatOthersDidComesWithTheHeartAlsoBeforeTheTemplates)
{
    server.change(
        server.enter("阿苇"), [](Role& role) { tellWorld(role, 1, {{.value = "岳沉舟", .star = 5}}); });
    // Not by come(), which shows the screen at once. Here the heart has to arrive first, while no
    // view has asked for the templates, so that its line must wait.
    enter();
    const Hearing<Broadcast::updateList> heart(game);
    game.currentState = GAME_STATE::STATE_MAIN_MENU;
    ASSERT_TRUE(comes([&] { return heart.times == 1; }, 100ms));
    showScreen();
    ASSERT_TRUE(comes([this] { return !line().empty(); }, 16ms));
    EXPECT_EQ(line(), "恭喜阿苇在侠客招募中获得岳沉舟侠客！称霸武林指日可待！");
}
