/*
 * Plays through the shared popups, masks, tips, buttons, lists and grids as a player would, and
 * checks what is then heard and seen. Each test gets a fresh fixture, so heard starts empty.
 * Callbacks append words to it, and comparing it shows which of them ran, how often and in what
 * order. The time passed between touches is part of what is checked, so another number in a pass()
 * can change what a test means.
 */
#include "engine/Sound.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"
#include "utility/CScrollLayer.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/KitVoice.h"
#include "utility/LoadingLayer.h"
#include "utility/MsgBox.h"
#include "utility/MsgBoxEx.h"
#include "utility/ResMgr.h"
#include "utility/TableLayout.h"
#include "utility/TableViewExt.h"
#include "utility/TestMusic.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

namespace {

struct KitTest : StageTest {
    // The anchor puts the node's middle on the given position: at {100, 100} it covers 50 to 150
    // both ways, so a tap on that position hits it.
    Node& square(Vec2 at = {100, 100})
    {
        Node& node = scene().add<Node>();
        node.setSize(100, 100);
        node.setAnchor(0.5f, 0.5f);
        node.setPosition(at);
        return node;
    }
    Visitor player{stage};
    std::string heard;
};

TEST_F(KitTest, TheCloseButtonOfABoxCountsAsTheLeftAnswerUnlessItOnlyCloses)
{
    for (const bool direct : {false, true}) {
        heard.clear();
        scene().add<MsgBox>(MsgBox::Params{.content = "走？",
            .leftBtnName = "留",
            .rightBtnName = "走",
            .leftBtnFunc = [&] { heard += "left"; },
            .showClose = true,
            .directclose = direct});
        player.pass(500ms);
        ASSERT_TRUE(player.sees("走？"));
        player.tapNamed("backBtn");
        EXPECT_FALSE(player.sees("走？"));
        // back() answers with leftBtnFunc, or with nothing when directclose is set. The box closes
        // in both cases.
        EXPECT_EQ(heard, direct ? "" : "left");
    }
}

TEST_F(KitTest, ABoxClosesAlsoWhenItsAnswerFails)
{
    // answer() runs the callback through guarded(), so close() is still reached after the throw.
    scene().add<MsgBox>(MsgBox::Params{
        .content = "走？", .midBtnName = "走", .midBtnFunc = [] { throw std::runtime_error("no boat"); }});
    player.pass(200ms);
    player.tap("走");
    EXPECT_FALSE(player.sees("走？"));
}

TEST_F(KitTest, ABoxWithAnOwnAnswerStaysOpenUntilThatClosesIt)
{
    MsgBoxEx* box = nullptr;
    box = &scene().add<MsgBoxEx>(MsgBoxEx::Params{
        .confirmFunc = [&](MsgBoxEx&) { heard += "yes "; }, .closeListener = [&] { heard += "closed"; }});
    player.tapNamed("confirm_btn");
    EXPECT_FALSE(box->gone());
    // Watched before the tap, because box may point to nothing afterwards. The expired watch shows
    // that the box is gone.
    const auto life = box->life().watch();
    player.tapNamed("cancel_btn");
    EXPECT_TRUE(life.expired());
    EXPECT_EQ(heard, "yes closed");
}

TEST_F(KitTest, ADoubleClickOnAnAnswerGivesItOnce)
{
    // Taps one button twice, 250ms apart, and hands back what was heard, emptying it for the next
    // call. The 200ms at the start leave a new box time to grow in.
    const auto doubleClick = [&](std::string_view button) {
        player.pass(200ms);
        player.tapNamed(button);
        player.pass(250ms);
        player.tapNamed(button);
        return std::exchange(heard, {});
    };
    scene().add<MsgBox>(MsgBox::Params{.leftBtnName = "否",
        .rightBtnName = "是",
        .leftBtnFunc = [&] { heard += "no "; },
        .rightBtnFunc = [&] { heard += "yes "; }});
    EXPECT_EQ(doubleClick("rightBtn"), "yes ");
    scene().add<MsgBoxEx>(MsgBoxEx::Params{
        .confirmFunc = [&](MsgBoxEx&) { heard += "yes "; }, .closeFunc = [&](MsgBoxEx&) { heard += "no "; }});
    // confirmFunc doesn't close this box, so the second tap finds the same button still there and
    // has to be declined.
    EXPECT_EQ(doubleClick("confirm_btn"), "yes ");
    EXPECT_EQ(doubleClick("cancel_btn"), "no ");
}

TEST_F(KitTest, ADoubleClickEndsWhereABoxOpensOrCloses)
{
    Node& below = square();
    ResMgr::setNodeEvent({below, {}, [&] {
                              heard += "asked ";
                              Node& box = scene().add<MsgBox>(MsgBox::Params{
                                  .midBtnName = "走", .midBtnFunc = [&] { heard += "went "; }});
                              const Vec2 answer = box.find("midBtn")->screenBounds().middle();
                              // Moves the box until its answer button lies right over the square,
                              // so that taps on one spot hit whichever of the two is in front.
                              box.setPosition(Vec2{100, 100} - answer);
                          }});
    player.pass(600ms);
    // In the first round the first tap opens the box and the other two land on its answer. In the
    // second the first tap answers and the other two land on the square again. Those extra taps
    // must not count, so a round gives a single word.
    for (const std::string_view expected : {"asked ", "went ", "asked "}) {
        for (const Seconds gap : {50ms, 150ms, 250ms}) {
            tapAtOnce({100, 100});
            player.pass(gap);
        }
        EXPECT_EQ(std::exchange(heard, {}), expected);
        player.pass(600ms);
    }
}

TEST_F(KitTest, TwoBoxesDimTheScreenNoMoreThanOne)
{
    scene().add<Fill>(Color{}, stage.size());
    // One colour byte of one pixel is enough, since the fill below is even.
    const auto brightness = [this] { return int(stage.picture().rgba[0]); };
    scene().add<MsgBox>(MsgBox::Params{});
    player.pass(200ms);
    const int dimmed = brightness();
    EXPECT_LT(dimmed, 120);
    scene().add<MsgBox>(MsgBox::Params{});
    // A second shade fading in over the first might be too dark for a few frames only, so the way
    // there is looked at and not just the end.
    for (int frame = 0; frame < 12; frame++) {
        player.pass(16ms);
        EXPECT_NEAR(brightness(), dimmed, 3) << frame;
    }
}

TEST_F(KitTest, MasksHoldOffTouchesUntilTheyAreTakenAway)
{
    Node& node = square();
    ResMgr::setNodeEvent({node, {}, [&] { heard += "tap "; }});
    const auto tapped = [&] {
        heard.clear();
        pass(3);
        tap({100, 100});
        return !heard.empty();
    };
    EXPECT_TRUE(tapped());
    // Made twice and removed once: repeated calls must not leave a mask behind that a single
    // removal misses. The same goes for the three below.
    ResMgr::createMaskLayer();
    ResMgr::createMaskLayer();
    EXPECT_FALSE(tapped());
    ResMgr::removeMaskLayer();
    EXPECT_TRUE(tapped());
    for (int i = 0; i < 3; i++)
        ResMgr::createBefTutoMask();
    EXPECT_FALSE(tapped());
    ResMgr::removeBefLayer();
    EXPECT_TRUE(tapped());

    stage.replace(std::make_unique<Scene>());
    ResMgr::createMaskLayer();
    ResMgr::removeMaskLayer();
    EXPECT_TRUE(scene().children().empty());
}

TEST_F(KitTest, WaitingTakesAllTouchesAndShowsByAndBy)
{
    stage.setSpeed(3);  // A fight goes on below.
    Node& node = square();
    ResMgr::setNodeEvent({node, {}, [&] { heard += "tap "; }});
    const auto spins = [this] {
        const Node* spinner = scene().find("spinner");
        return spinner && spinner->seen();
    };
    // The next start() replaces this layer before its time is up, so its callback must not be
    // heard.
    LoadingLayer::start(1500ms, [&] { heard += "gone "; });
    pass(10);
    LoadingLayer::start();  // Everything counts anew, and nobody is told when it takes too long.
    // The counts lie on both sides of the limits: 14 steps fall short of the 1500ms and 16 exceed
    // them, 196 stay within the twenty seconds and 201 don't. The stage's speed of 3 must not
    // shorten either.
    pass(14);
    tap({100, 100});
    EXPECT_FALSE(spins());
    pass(2);
    EXPECT_TRUE(spins());
    pass(180);
    tap({100, 100});
    EXPECT_EQ(heard, "");
    pass(5);
    EXPECT_FALSE(spins());
    tap({100, 100});
    EXPECT_EQ(heard, "tap ");

    LoadingLayer::start(0s, [&] { heard += "gone "; });
    pass(1);
    EXPECT_TRUE(spins());
    LoadingLayer::hide();
    LoadingLayer::hide();
    // Longer than the twenty seconds: the callback must have gone with the hidden layer.
    pass(210);
    EXPECT_EQ(heard, "tap ");
    LoadingLayer::start(0s, [&] { heard += "gone "; });
    pass(201);
    EXPECT_EQ(heard, "tap gone ");
}

TEST_F(KitTest, NothingCanBePressedWhileARequestRuns)
{
    Node& node = square();
    ResMgr::setNodeEvent({node, {}, [&] { heard += "tap "; }});
    KitVoice voice;
    // The count of requests goes to 1, then 2, and back to 1 with the first waitOver(). release()
    // hides the layer at 0 only, so it stays until the last waitOver().
    voice.wait();
    pass(100);
    voice.wait();
    voice.waitOver();
    voice.release();  // That one failed, the first still runs.
    // hold() sets no time limit, unlike start(), so even this long a wait doesn't open the way.
    pass(300);
    tap({100, 100});
    EXPECT_EQ(heard, "");
    voice.waitOver();
    tap({100, 100});
    EXPECT_EQ(heard, "tap ");
}

TEST_F(KitTest, ASecondTapTooSoonAndASlowDragAreNoTaps)
{
    Node& node = square();
    ResMgr::setNodeEvent({node, {}, [&] { heard += "tap "; }});
    tap({100, 100});
    pass(1, 50ms);
    tap({100, 100});
    EXPECT_EQ(heard, "tap ");
    pass(5);
    // Ends at x = 130, still on the square, whose edge is at 150. Leaving the node is therefore
    // not what makes this no tap.
    drag({100, 100}, {30, 0}, 30);
    EXPECT_EQ(heard, "tap ");
}

TEST_F(KitTest, AnImageButtonIsReadyAgainAfterATouchThatWasTakenAway)
{
    Node& node = square();
    addTouchListener(node, [&](Node& pressed, EventType type) {
        heard += type == EventType::began ? "began " : type == EventType::ended ? "ended " : "cancel ";
        if (type == EventType::began)
            pressed.setScale(0.8f);
    });
    letAppear({100, 100});
    stage.press({100, 100});
    stage.cancelTouch();
    // The listener only shrinks the node, and nothing in this test sets the scale back. That has
    // to come from the touch handling itself.
    EXPECT_EQ(node.scaleX(), 1);
    tap({100, 100});
    tap({100, 100});  // Within a tenth of a second: declined.
    pass(2);
    EXPECT_EQ(heard, "began cancel began ended ");
    EXPECT_EQ(node.scaleX(), 1);

    heard.clear();
    // With the scene standing still, a tap after the pause must be accepted all the same, so the
    // pause between taps must not depend on the scene's speed.
    scene().setSpeed(0);
    tap({100, 100});
    pass(2);
    tap({100, 100});
    EXPECT_EQ(heard, "began ended began ended ");
}

TEST_F(KitTest, AButtonOnAnImageButtonIsPressedAlone)
{
    Node& node = square();
    addPressListener(node, [&] { heard += "image "; });
    Node& small = node.add<Node>();
    small.setSize({20, 20});
    addPressListener(small, [&] { heard += "small "; });
    // The small node lies within the square, so both could take this tap. The inner one gets it
    // and the outer must hear nothing.
    tap(small.screenBounds().middle());
    EXPECT_EQ(heard, "small ");
}

TEST_F(KitTest, APressedPictureIsHeardAsButtonsAre)
{
    const TestFolder folder;
    writeMusic(folder);
    GameAudio::init();
    addPressListener(square(), [] {});
    letAppear({100, 100});
    // Let go at y = 180, outside the square, which ends at 150: no press, so no sound either.
    drag({100, 100}, {0, 80}, 30);
    pass(2);
    const auto isHeard = [] { return Sound::play("sound/sfx/u_queding.mp3") == 0; };  // No two at once.
    EXPECT_FALSE(isHeard());
    // The check above has itself started the sound. It needs time to end, or the next check would
    // find it playing even if the tap were silent.
    pass(10);
    tap({100, 100});
    EXPECT_TRUE(isHeard());
}

TEST_F(KitTest, AHoleInTheMaskLetsATouchThrough)
{
    for (const float x : {100.f, 300.f})
        ResMgr::setNodeEvent({square({x, 100}), {}, [this, x] { heard += std::to_string(int(x)) + " "; }});
    // The hole reaches from 250 to 350 across and from 50 to 150 upwards, just the second square.
    // The first stays under the mask.
    scene().add<TouchMaskLayer>(TouchMaskLayer::Params{.contents = {{250, 50, 100, 100}}});
    tap({100, 100});
    tap({300, 100});
    EXPECT_EQ(heard, "300 ");
}

TEST_F(KitTest, TipsRiseAndGoByThemselves)
{
    show_tip_label("银两不足");
    pass(1, 20ms);
    EXPECT_TRUE(player.sees("银两不足"));
    player.pass(5500ms, 50ms);
    EXPECT_FALSE(player.sees("银两不足"));
}

TEST_F(KitTest, WhatTheServerTellsStaysOnTheScreenHoweverLongItIs)
{
    std::string words;
    for (int i = 0; i < 50; i++)
        words += "行囊已满，先去整理。";
    // A sentence has ten characters of three bytes each, so 300 bytes are ten whole sentences and
    // the cut splits no character.
    show_tip_label(words.substr(0, 300));
    scene().add<MsgBox>(MsgBox::Params{.content = words, .midBtnName = "走"});
    player.pass(200ms);
    for (const std::string_view text : {"行囊", "走"}) {
        const Rect place = player.find(text)->screenBounds();
        EXPECT_GE(std::min(place.x, place.y), 0) << text;
        EXPECT_LE(place.right(), stage.size().width) << text;
    }
    player.tap("走");
    EXPECT_FALSE(player.sees("走"));
}

TEST_F(KitTest, OnlyTheNewestOfTwoTipsIsDrawn)
{
    show_tip_label("网络不通");
    show_tip_label("正在连接");
    player.pass(200ms);
    std::vector<float> shown;
    for (const Node* child : stage.overlay().children())
        if (dynamic_cast<const TipLabel*>(child))
            shown.push_back(child->opacity());
    // Both tips still hang in the overlay, in the order they were added: the older one is made
    // transparent, not removed.
    EXPECT_EQ(shown, (std::vector<float>{0, 1}));
}

TEST_F(KitTest, ATipThatWasFadingDoesNotComeBackUnderTheNext)
{
    show_tip_label("银两不足");
    player.pass(3s, 50ms);
    show_tip_label("体力不足");
    player.pass(200ms);
    EXPECT_TRUE(player.sees("体力不足"));
    EXPECT_FALSE(player.sees("银两不足"));
}

TEST_F(KitTest, WhatIsToldJustBeforeTheScreenChangesCanStillBeRead)
{
    show_tip_label("银两不足");
    // Tips are children of the overlay and not of the scene, so they outlive it.
    stage.replace(std::make_unique<Scene>());
    player.pass(2s);
    EXPECT_TRUE(player.sees("银两不足"));
}

TEST_F(KitTest, ACountdownEndsOnceAndTheNextOneTakesItsPlace)
{
    auto& label = scene().add<Label>();
    std::string over;
    countDown(label, 2, [&] { over += "first "; });
    countDown(label, 90, [&] { over += "second "; });
    EXPECT_EQ(label.text(), "00:01:30");
    // Of the 90 seconds 84.5 are left, and the label shows 85: a second that has begun still
    // counts whole.
    player.pass(5500ms, 50ms);
    EXPECT_EQ(label.text(), "00:01:25");
    player.pass(100s, 1s);
    EXPECT_EQ(label.text(), "00:00:00");
    // The word stands there once, so the end isn't told again while time goes on, and the
    // countdown that was replaced tells nothing.
    EXPECT_EQ(over, "second ");
}

TEST_F(KitTest, AListGoesOnWhenACellFails)
{
    auto& list = scene().add<TableViewExt>(TableViewExt::Params{.size = {600, 300},
        .direction = Scroll::Way::Down,
        .createFunc = [](int index) -> std::unique_ptr<Node> {
            if (index == 1)
                throw std::runtime_error("no such hero");
            return std::make_unique<Label>("row " + std::to_string(index));
        },
        .refreshFunc = [](Node&, int) {},
        .cellNum = 3,
        .cellSize = {600, 100}});
    EXPECT_TRUE(player.sees("row 0"));
    EXPECT_TRUE(player.sees("row 2"));
    EXPECT_EQ(list.cellAtIndex(1), nullptr);  // Nobody takes what stands there for a row.
}

TEST_F(KitTest, RowsStandBelowEachOtherInTheMiddleAndAreUsedAgain)
{
    struct Line : Label {
        Line() { setSize(600, 96); }
    };
    Node& place = scene().add<Node>();
    place.setSize(640, 300);
    int made = 0;
    auto& list = addRows<Line>(
        place, 20, [](Line& line, int index) { line.setText("row " + std::to_string(index)); },
        [&made] { return made++, std::make_unique<Line>(); });
    // Across, (640 - 600) / 2 = 20. The rows are 96 high and stand 100 apart, counted from the
    // upper edge at 300: row 0 begins at 204, row 1 at 104.
    EXPECT_EQ(list.cellAtIndex(1)->screenBounds(), (Rect{20, 104, 600, 96}));
    list.scrollTo(19, false);
    player.pass(100ms);
    EXPECT_TRUE(player.sees("row 19"));
    // Three rows fit into the height of 300. Twenty rows from at most five objects show that they
    // are used again.
    EXPECT_LE(made, 5);
}

TEST_F(KitTest, AGridStacksItsRows)
{
    auto& grid = scene().add<TableLayout>(300.f, 100.f, 3);
    for (int i = 0; i < 7; i++) {
        auto child = std::make_unique<Node>();
        child->setSize(80, 100);
        grid.addChildEx(std::move(child));
    }
    EXPECT_EQ(grid.size(), (Size{300, 317}));
    // Seven children in three columns make three rows, and the seventh begins the last one. Its
    // middle, {40, 50}, comes to x = 50, the middle of a column 100 wide.
    EXPECT_EQ(grid.getNodes()[6]->onScreen({40, 50}), (Vec2{50, 55}));
}

TEST_F(KitTest, WhatPopsIntoAGridOrAListTakesNoTouchesBesideIt)
{
    const auto cell = [this] {
        auto content = std::make_unique<Node>();
        content->setSize(80, 100);
        auto cell = std::make_unique<CScrollCell>(std::move(content));
        cell->setTouchListener([this](CScrollCell&) { heard += "cell "; });
        return cell;
    };
    scene().add<TableLayout>(300.f, 100.f, 3).addChildEx(cell());
    auto& list = scene().add<CScrollLayer>({.width = 300, .height = 100});
    list.setPosition(0, 200);
    list.dynamicInsertNode(cell());
    // The cells are 80 wide, so x = 290 is beside them but still within the 300 of grid and list.
    // The 20 steps of 16ms follow them while they pop in.
    for (int i = 0; i < 20; i++) {
        tapAtOnce({290, 50});
        tapAtOnce({290, 250});
        pass(1, 16ms);
    }
    EXPECT_EQ(heard, "");
    tap({40, 50});
    tap({40, 250});
    EXPECT_EQ(heard, "cell cell ");
}

}
