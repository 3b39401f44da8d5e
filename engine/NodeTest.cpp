/*
 * Tries out nodes on a stage that moves on only by pass(): actions and timers, removal from within
 * a callback, failing listeners, changes of scene and touches. The expected numbers rest on one
 * pass being a frame of 100ms. Where the order of calls matters, each call adds a letter to a
 * string.
 */
#include "engine/Notices.h"
#include "engine/StageTest.h"

namespace {

using NodeTest = StageTest;

TEST_F(NodeTest, ActionsReadAsSentencesAndHandOnWhatIsLeftOfAFrame)
{
    Node& node = scene().add<Node>();
    int calls = 0;
    // Two passes are 200ms: 150 go to the first move and the 50 left over to the second, which is
    // half of its 100ms and so 25 of 50 points.
    node.run(moveTo({100, 0}, 150ms).then(call([&] { calls++; })).then(moveBy({0, 50}, 100ms)));
    pass(2);
    EXPECT_EQ(node.position().x, 100);
    EXPECT_NEAR(node.position().y, 25, 0.1);
    EXPECT_EQ(calls, 1);

    int rounds = 0;
    node.run(delay(40ms).then(call([&] { rounds++; })).forever());
    node.run(rotateBy(90, 40ms).forever());
    pass(3);
    // 300ms hold seven and a half rounds of 40ms: seven calls, and a turn that is halfway through
    // its eighth.
    EXPECT_EQ(rounds, 7);
    EXPECT_NEAR(node.rotation(), 7.5f * 90, 0.1);
}

TEST_F(NodeTest, ANodeMayRemoveItselfInTheMiddleOfItsActions)
{
    Node& node = scene().add<Node>();
    node.setName("gone");
    bool later = false;
    // Three things could still set later: the next step of this action, a second action on the
    // same node, and the notice it observes.
    node.run(call([&] { node.remove(); }).then(call([&] { later = true; })));
    node.run(call([&] { later = true; }));
    Notices::observe(&node, node.life(), "news", [&](const NoticeValue&) { later = true; });
    pass(1);
    Notices::post("news");
    pass(1);
    EXPECT_EQ(scene().find("gone"), nullptr);
    EXPECT_FALSE(later);
}

TEST_F(NodeTest, AListenerThatFailsKeepsNobodyFromHearing)
{
    Signal<> signal;
    Node& node = scene().add<Node>();
    int heard = 0;
    signal.connect(node, [] { throw std::runtime_error("no such hero"); });
    signal.connect(node, [&] { heard++; });
    signal.emit();
    EXPECT_EQ(heard, 1);
    node.remove();
    signal.emit();
    EXPECT_FALSE(signal.heard());  // Those that are gone are cleared away.
}

TEST_F(NodeTest, ANodeTakenOutAliveGoesOnWhereItIsPutIn)
{
    Node& node = scene().add<Node>();
    int ticks = 0;
    node.every(100ms, [&] { ticks++; });
    node.run(moveBy({100, 0}, 1s));
    pass(2);
    auto kept = node.take();
    pass(5);
    EXPECT_EQ(ticks, 2);
    stage.push(std::make_unique<Scene>());
    pass(1);
    scene().add(std::move(kept));
    pass(3);
    EXPECT_EQ(ticks, 5);
    // Two passes before and three after make half of the second, so 50 of 100 points. The six
    // passes in between, outside any scene, don't count.
    EXPECT_NEAR(node.position().x, 50, 0.1);
}

TEST_F(NodeTest, TimersKeepRealTimeWhileActionsFollowTheSpeed)
{
    Node& fight = scene().add<Node>();
    Node& card = fight.add<Node>();
    fight.setSpeed(3);
    int seconds = 0;
    card.every(1s, [&] { seconds++; });
    card.run(moveBy({300, 0}, 3s));
    // One real second: at speed 3 it covers the whole move of 3s, but the timer inside the same
    // node fires once.
    pass(10);
    EXPECT_NEAR(card.position().x, 300, 0.1);
    EXPECT_EQ(seconds, 1);
}

TEST_F(NodeTest, ASceneMayCloseItselfAndOpenAnotherInOneCall)
{
    struct Log : Scene {
        Log(std::string& log, char name)
            : log(log)
            , name(name)
        {
        }
        // Coming in writes the capital and going out the small letter, so "AaB" says that A had
        // left before B came in.
        void onEnter() override { log += name; }
        void onExit() override { log += char(std::tolower(name)); }
        std::string& log;
        char name;
    };
    std::string log;
    stage.push(std::make_unique<Log>(log, 'A'));
    pass(1);
    scene().run(call([&] {
        stage.pop();
        stage.push(std::make_unique<Log>(log, 'B'));
    }));
    pass(2);
    EXPECT_EQ(log, "AaB");
    EXPECT_EQ(stage.depth(), 2u);
    stage.popToRoot();
    EXPECT_EQ(stage.depth(), 1u);
    pass(1);
    EXPECT_EQ(log, "AaBb");
}

// Writes its name when a touch begins, then m, e or c for moved, ended or cancelled. Buttons share
// the string, so it shows who was told first.
struct Button : Node {
    Button(std::string& log, char name, Touched answer)
        : log(log)
        , name(name)
        , answer(answer)
    {
        setSize(100, 100);
        setTouchable(true);
    }
    Touched touchBegan(const Touch&) override { return log += name, answer; }
    void touchMoved(const Touch&) override { log += 'm'; }
    void touchEnded(const Touch&) override { log += 'e'; }
    void touchCancelled() override { log += 'c'; }
    std::string& log;
    char name;
    Touched answer;
};

TEST_F(NodeTest, TouchesGoTopmostFirstWithinClipsAndParentsMayTakeThemOver)
{
    std::string log;
    scene().add<Button>(log, 'x', Touched::Claimed);  // Covered by the list: never asked.
    auto& list = scene().add<Button>(log, 'l', Touched::Heard);
    list.setClipped(true);
    list.setHearsAll(true);
    list.add<Button>(log, 'b', Touched::Claimed).setPosition(50, 0);

    // 200ms, longer than the 0.15 seconds during which a new node does nothing with a touch.
    pass(2);
    stage.press({75, 50});
    EXPECT_EQ(log, "bl");
    stage.drag({75, 80});
    EXPECT_EQ(log, "blmm");
    // The button loses the touch and writes c; the list keeps it and writes the e on release.
    list.stealTouch();
    stage.release({75, 80});
    EXPECT_EQ(log, "blmmce");

    log.clear();
    stage.press({120, 50});  // The button sticks out of the clip here.
    stage.release({120, 50});
    EXPECT_EQ(log, "");
}

}
