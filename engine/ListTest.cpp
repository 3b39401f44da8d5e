/*
 * Drives a list with taps, drags and steps of time, and checks which cells exist, where they stand
 * and who gets the touch. The fixture's view is 600 by 800 with rows 100 high, so eight fill it
 * and a ninth shows when the edges cut through rows. Its cells hold an icon that claims touches
 * and counts its taps, while made and shown tell how often make ran and which index was last
 * filled.
 */
#include "engine/List.h"
#include "engine/StageTest.h"

namespace {

struct ListTest : StageTest {
    struct Cell : Node {
        explicit Cell(int& taps)
            : taps(taps)
        {
            setSize(600, 100);
            add<Icon>(taps).setPosition(10, 10);
        }
        int& taps;
        struct Icon : Node {
            explicit Icon(int& taps)
                : taps(taps)
            {
                setSize(80, 80);
                setTouchable(true);
            }
            Touched touchBegan(const Touch&) override { return Touched::Claimed; }
            void touchEnded(const Touch&) override { taps++; }
            int& taps;
        };
    };

    int made = 0, iconTaps = 0, shown = -1;
    std::string order;
    List& list = scene().add<List>(Size{600, 800}, Scroll::Way::Down,
        List::Source{[this](int index) { return made++, shown = index, std::make_unique<Cell>(iconTaps); },
            [this](Node&, int index) { shown = index; }, {600, 100}, {}, 0});
};

TEST_F(ListTest, WhereARowHasGoneASecondTapDoesNotReachTheNext)
{
    list.setCount(3);
    list.toTop();
    // The top row reaches from 700 to 800, its icon from 710 to 790.
    tap({50, 750});
    EXPECT_EQ(iconTaps, 1);
    list.setCount(2);
    pass(15, 16ms);
    // Some 240 ms after the change the row that moved up doesn't answer yet; nearly a second later
    // it does.
    tapAtOnce({50, 750});
    EXPECT_EQ(iconTaps, 1);
    pass(60, 16ms);
    tapAtOnce({50, 750});
    EXPECT_EQ(iconTaps, 2);
}

TEST_F(ListTest, EightHundredRowsCostWhatIsVisible)
{
    list.setCount(800);
    list.toTop();
    EXPECT_NE(list.cell(0), nullptr);
    EXPECT_EQ(list.cell(20), nullptr);
    // Forty drags of 400 pass 160 rows even without the glide. They begin at x 300, beside the
    // icons.
    for (int i = 0; i < 40; i++)
        drag({300, 300}, {0, 400}, 3);
    pass(30);
    EXPECT_GT(shown, 100);
    // Nine cells can be visible at once; the limit leaves room for one more, whatever the
    // distance.
    EXPECT_LE(made, 10);
    EXPECT_LE(list.visibleCells(), 9);

    list.scrollTo(799, false);
    EXPECT_NE(list.cell(799), nullptr);
    EXPECT_EQ(list.offset().y, 0);
}

TEST_F(ListTest, TheViewStaysOnTheSameCellsWhenTheCountChanges)
{
    list.setCount(20);
    list.toTop();
    list.setOffset(list.offset() + Vec2{0, 350});
    const float before = list.cell(4)->screenBounds().y;
    // The offset has to go from -850 to -1850 for the view to stay 350 below the top, as it counts
    // from the lower end.
    list.setCount(30);
    EXPECT_EQ(list.cell(4)->screenBounds().y, before);
    list.setCount(3);  // Fewer than fill the view: they stand at its top.
    EXPECT_EQ(list.cell(0)->screenBounds().top(), 800);
    list.setCount(0);
    EXPECT_EQ(list.visibleCells(), 0);
}

TEST_F(ListTest, AListThatWasEmptyMeanwhileStandsWhereItStood)
{
    list.setCount(20);
    list.setScrolledAway({0, 350});
    list.setCount(0);
    list.setCount(24);
    EXPECT_EQ(list.scrolledAway().y, 350);
    list.setCount(9);
    // Nine rows are 900 long, 100 more than the view.
    EXPECT_EQ(list.scrolledAway().y, 100) << "no further than to its end";

    list.toTop();
    list.setCount(0);
    // An empty list has nowhere to scroll, so the wish has to wait for the rows.
    list.setScrolledAway({0, 120});  // Of what is still to come.
    list.setCount(20);
    EXPECT_EQ(list.scrolledAway().y, 120);
}

TEST_F(ListTest, OnlyHisHandIsReportedAsSuch)
{
    int moves = 0;
    list.movedByHand.connect([&moves] { moves++; });
    list.setCount(40);
    list.scrollTo(20);
    pass(60, 16ms);
    // Neither the animated way to row 20 nor the shift from a new count may pass for the hand.
    list.setCount(30);
    EXPECT_EQ(moves, 0);
    drag({300, 300}, {0, 200}, 3);
    const int dragged = std::exchange(moves, 0);
    EXPECT_GT(dragged, 0);
    pass(10, 16ms);
    EXPECT_GT(moves, 0) << "it glides on";
}

TEST_F(ListTest, CellsStayWhereTheyAreWhenAllAreReadAgain)
{
    list.setCount(40);
    list.toTop();
    // From rows 16 to 24 the view goes to 13 to 21, and the three cells that leave at one end are
    // used at the other. So reload meets cells whose order of making no longer follows their
    // index.
    for (const int index : {20, 17})
        list.scrollTo(index, false);
    const Node* cell = list.cell(17);
    list.reload();
    EXPECT_EQ(list.cell(17), cell);
}

TEST_F(ListTest, AListThatIsCaughtInItsGlideFollowsTheFinger)
{
    list.setCount(800);
    list.toTop();
    drag({300, 300}, {0, 400}, 3);
    pass(3, 16ms);
    ASSERT_TRUE(list.moving());
    const Vec2 icon = list.content().children()[4]->toScreen() * Vec2{50, 50};
    const float before = list.offset().y;
    // The finger lands on an icon, but the list goes with it by 60, without a rest of the glide,
    // and the icon counts no tap.
    drag(icon, {0, 60});
    EXPECT_NEAR(list.offset().y, before + 60, 1);
    EXPECT_EQ(iconTaps, 0);
}

TEST_F(ListTest, WhatStandsForACellThatCouldNotBeMadeIsNeverFilledAsOne)
{
    bool fails = true;
    List& odd = scene().add<List>(Size{600, 800}, Scroll::Way::Down,
        List::Source{[&](int index) {
                         if (fails && index == 1)
                             throw std::runtime_error("this row can't be made");
                         return std::make_unique<Cell>(iconTaps);
                     },
            [](Node& cell, int) { EXPECT_TRUE(dynamic_cast<Cell*>(&cell)); }, {600, 100}, {}, 0});
    odd.setCount(3);
    // Had the refresh reached what stands at 1, the cast in the source would fail the test.
    odd.refresh(1);
    EXPECT_EQ(odd.cell(1), nullptr);
    fails = false;
    // The cells of 0 and 2 become spare and what stood at 1 is dropped. Then 0 gets its own cell
    // back, 1 gets that of 2, and make runs for 2.
    odd.reload();
    EXPECT_NE(odd.cell(1), nullptr);
}

TEST_F(ListTest, ACellMayTakeItselfAway)
{
    list.setCount(800);
    list.toTop();
    list.cell(2)->remove();
    pass(1);
    // The place stays empty until the list fills again, which setCount brings about.
    EXPECT_EQ(list.cell(2), nullptr);
    list.setCount(799);
    EXPECT_NE(list.cell(2), nullptr);
}

TEST_F(ListTest, ButtonsInCellsOfNestedListsAnswerAndBothListsStillScroll)
{
    List* inner = nullptr;
    auto& outer = scene().add<List>(Size{600, 800}, Scroll::Way::Down,
        List::Source{[&](int) {
                         auto row = std::make_unique<List>(Size{600, 200}, Scroll::Way::Across,
                             List::Source{[&](int) { return std::make_unique<Cell>(iconTaps); },
                                 [](Node&, int) {}, {100, 100}, {}, 0});
                         row->setCount(50);
                         // Keeps the first shelf made, which is the topmost.
                         inner = inner ? inner : row.get();
                         return row;
                     },
            [](Node&, int) {}, {600, 200}, {}, 0});
    outer.setCount(40);
    outer.toTop();
    const Vec2 icon = inner->cell(1)->toScreen() * Vec2{50, 50};

    tap(icon);
    EXPECT_EQ(iconTaps, 1);
    // The greater part of the movement decides: sideways goes to the inner list, upwards to the
    // outer, though both drags begin on an icon.
    drag(icon, {-150, 10});
    EXPECT_LT(inner->offset().x, -100);
    const float top = outer.offset().y;
    drag(icon, {10, 150});
    EXPECT_GT(outer.offset().y, top + 100);
    EXPECT_EQ(iconTaps, 1);
}

}
