/*
 * Presses, releases and lets time pass on a stage to check which node gets a touch: a claimed one,
 * one that is still appearing, one that never rests, one that comes to light in the middle of a
 * double click, one scaled to nothing. The fixture's buttons share one counter, and a probing tap
 * reads it and puts it back. Nodes need stage time to settle, so most probes come after a wait.
 */
#include "engine/Button.h"
#include "engine/List.h"
#include "engine/StageTest.h"

namespace {

struct TouchTest : StageTest {
    // No interval, since some tests tap the same button again after 16 ms and expect it to count.
    Button& button(Node& parent, Vec2 at = {})
    {
        Button& button = parent.add<Button>();
        button.setSize(100, 100);
        button.setPosition(at);
        button.setInterval(0s);
        button.onTap([this] { taps++; });
        return button;
    }
    // Puts the old count back, so that probing doesn't disturb what a test counts itself. With
    // taps at 2, a hit makes it 1 from 0, answers true and leaves 2.
    bool counts(Vec2 at = {50, 50})  // A single touch, now.
    {
        const int before = std::exchange(taps, 0);
        stage.press(at);
        stage.release(at);
        return std::exchange(taps, before) > 0;
    }
    // 40 frames of 16 ms are 640 ms, longer than the slowest appearance below.
    void wait() { pass(40, 16ms); }

    int taps = 0;
};

TEST_F(TouchTest, WhatIsClaimedReachesOnlyParentsThatAskForIt)
{
    int heard = 0;
    Node& field = scene().add<Node>();
    field.setSize(scene().size());
    field.setTouchHandler({.began = [&](const Touch&) { return heard++, Touched::Heard; }});
    button(field);
    wait();
    tap({50, 50});
    // The button lies above the field and claims the tap.
    EXPECT_EQ(heard, 0);
    tap({200, 50});
    EXPECT_EQ(heard, 1);
    field.setHearsAll(true);
    tap({50, 50});
    EXPECT_EQ(heard, 2);
    // The tap at 200, 50 missed the button, which ends at 100.
    EXPECT_EQ(taps, 2);
}

TEST_F(TouchTest, WhatIsStillAppearingTakesATouchAndDoesNothingWithIt)
{
    // Counts what falls through the panel. The ground claims it, so a touch that isn't swallowed
    // above shows up here.
    int below = 0;
    Node& ground = scene().add<Node>();
    ground.setSize(scene().size());
    ground.setTouchHandler({.began = [&](const Touch&) { return below++, Touched::Claimed; }});
    // How long each way takes to appear, and what starts it. BackOut passes its goal before it
    // ends, so the 300 ms run is listed with 200.
    const std::pair<Seconds, std::function<void(Node&)>> ways[]{
        {0ms, [](Node&) {}},
        {0ms, [](Node& node) { node.hide(), node.run(delay(1ms).then(show())); }},
        {500ms, [](Node& node) { node.setOpacity(0), node.run(fadeIn(500ms)); }},
        {500ms, [](Node& node) { node.setScale(0), node.run(scaleTo(1, 500ms)); }},
        {200ms, [](Node& node) { node.setScale(0.6f), node.run(scaleTo(1, 300ms).ease(Ease::BackOut)); }},
    };
    for (const auto& [length, appear] : ways) {
        Node& panel = scene().add<Node>();
        button(panel);
        appear(panel);
        pass(1, 16ms);
        // Probes only the early part: up to 300 ms of a 500 ms way, 120 ms of the 200 ms one, and
        // 100 ms where nothing is animated.
        for (Seconds passed = 16ms; passed < std::max<Seconds>(length * 0.6f, 100ms); passed += 16ms) {
            EXPECT_FALSE(counts({1, 1})) << length.count() << " after " << passed.count();
            EXPECT_EQ(below, 0);
            pass(1, 16ms);
            stage.press({400, 400});  // No double click.
            stage.release({400, 400});
            // The press at 400, 400 is meant to miss the button and may have reached the ground.
            below = 0;
        }
        // For 500 ms these are 31 + 10 frames, 656 ms, so the appearance is over by now.
        pass(int(length / 16ms) + 10, 16ms);
        EXPECT_TRUE(counts()) << length.count();
        panel.remove();
        wait();
    }
}

TEST_F(TouchTest, WhatPulsesSpringsBackOrIsOnlySortedAnewCountsAtAnyTime)
{
    const std::pair<const char*, std::function<void(Node&)>> ways[]{
        {"breathes", [](Node& node) { node.run(scaleTo(1.1f, 100ms).then(scaleTo(1, 100ms)).forever()); }},
        {"shrinks and comes back",
            [](Node& node) { node.run(scaleTo(0.8f, 100ms).then(scaleTo(1, 100ms)).forever()); }},
        {"promises", [](Node& node) { node.run(fadeTo(0.3f, 200ms).then(fadeTo(1, 200ms)).forever()); }},
        {"is shown anew",
            [](Node& node) {
                // Both happen in one call, so no frame falls between them.
                node.every(16ms, [&node] {
                    node.hide();
                    node.show();
                });
            }},
        {"is put elsewhere",
            [](Node& node) {
                // The timer runs on the parent, because the node itself is taken out and added
                // again each time.
                node.parent()->every(16ms, [&node, &parent = *node.parent()] { parent.add(node.take()); });
            }},
    };
    for (const auto& [what, moves] : ways) {
        Node& panel = scene().add<Node>();
        Node& part = panel.add<Node>();
        button(part);
        // The button has to finish appearing first; only then is a dip in size or opacity no
        // appearance.
        wait();
        moves(part);
        // 60 frames are 960 ms, more than two rounds of the slowest pulse, so taps meet it in many
        // phases.
        for (int i = 0; i < 60; i++) {
            EXPECT_TRUE(counts()) << what << " " << i;
            pass(1, 16ms);
        }
        panel.remove();
        wait();
    }
}

// What opens, closes or uncovers another button under the finger.
TEST_F(TouchTest, ADoubleClickEndsWhereItsFirstHalfBringsSomethingElseToLight)
{
    Button& below = button(scene());
    Button* above = nullptr;
    int opened = 0, closed = 0;
    below.onTap([&] {
        opened++;
        above = &button(scene());
        above->onTap([&] {
            closed++;
            above->remove();
        });
    });
    wait();
    for (const Seconds pause : {20ms, 100ms, 250ms, 400ms}) {
        // The first double click opens and must not close at once; the second closes and must not
        // open again. In both, only the first half counts.
        for (const auto& expected : {std::pair(1, 0), std::pair(1, 1)}) {
            for (int click = 0; click < 2; click++) {
                counts();
                pass(int(pause / 10ms), 10ms);
            }
            EXPECT_EQ(std::pair(opened, closed), expected) << pause.count();
            wait();
        }
        opened = closed = 0;
    }
    // These taps come 200 ms apart. The first opens, and the 19 after it do nothing.
    for (int click = 0; click < 20; click++) {  // Who hammers on it doesn't look.
        counts();
        pass(10, 20ms);
    }
    EXPECT_EQ(std::pair(opened, closed), std::pair(1, 0));
    pass(10, 20ms);
    for (int click = 0; click < 3; click++) {  // Who takes his time loses one tap at most.
        counts();
        pass(20, 20ms);
    }
    // Whether the first of the three is lost or not, there are too few taps to open and close a
    // second time.
    EXPECT_EQ(closed, 1);
}

TEST_F(TouchTest, WhatIsScaledToNothingCatchesNoTouch)
{
    button(scene());
    // One side of zero is enough to leave nothing to touch.
    for (const Vec2 scale : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 0}}) {
        Node& panel = scene().add<Node>();
        panel.setScale(scale.x, scale.y);
        // Lies above the counted button, so a touch it caught would be seen here.
        button(panel).onTap([] { ADD_FAILURE(); });
        scene().add<List>(Size{100, 100}, Scroll::Way::Down, List::Source{}).setScale(scale.x, scale.y);
    }
    wait();
    EXPECT_TRUE(counts());
    wait();
    EXPECT_FALSE(counts({300, 300}));
}

}
