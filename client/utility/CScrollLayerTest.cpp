/*
 * Drives lists and pages with taps, drags and passing time. Each layer is built by open(), whose
 * cells report their index to tapped when they are touched and then call whenTapped, through which
 * a test removes cells in the middle of a tap. The pointers in cells are borrowed: the layer owns
 * what they point to.
 */
#include "engine/StageTest.h"
#include "utility/PageScrollLayer.h"

namespace {

struct CScrollLayerTest : StageTest {
    // Rows of 96 points with 4 between them, or pages as large as the view.
    template <class Layer> Layer& open(int count, CScrollLayer::Params params)
    {
        params.width = params.height = 300;
        // Three rows fill the view: 3 * 96 + 2 * 4 = 296 of 300. Taps at heights 250, 150 and 50
        // therefore meet the first, second and third row.
        for (int i = 0; i < count; i++) {
            auto content = std::make_unique<Node>();
            content->setSize(300, 96);
            auto cell = std::make_unique<CScrollCell>(std::move(content));
            cell->setTouchListener([this, i](CScrollCell& touched) {
                // Recorded before whenTapped runs, as that may remove the cell.
                tapped.push_back(i);
                if (whenTapped)
                    whenTapped(touched);
            });
            cells.push_back(cell.get());
            params.nodes.push_back(std::move(cell));
        }
        return scene().add<Layer>(std::move(params));
    }
    CScrollLayer& list(int count) { return open<CScrollLayer>(count, {.bVertical = true}); }

    std::vector<int> tapped;
    std::vector<CScrollCell*> cells;
    std::function<void(CScrollCell&)> whenTapped;
};

TEST_F(CScrollLayerTest, ATapReachesItsCellAndADragScrolls)
{
    CScrollLayer& layer = list(10);
    const Vec2 top = layer.offset();
    // The tap at 150 falls on this cell and must leave no trace in tapped.
    cells[1]->setEnable(false);
    for (const float y : {250.f, 150.f, 50.f})
        tap({100, y});
    EXPECT_EQ(tapped, (std::vector{0, 2}));
    drag({100, 50}, {0, 200});
    EXPECT_GT(layer.offset().y, top.y + 150);
    // The drag began on a cell, yet it doesn't count as a tap.
    EXPECT_EQ(tapped.size(), 2);
}

TEST_F(CScrollLayerTest, AShortListComesBackToItsTop)
{
    CScrollLayer& layer = list(2);
    const Vec2 top = layer.offset();
    // Two rows take 196 of 300, so there is nothing to scroll to: the list gives way to the pull
    // and then returns.
    drag({100, 250}, {0, -200});
    EXPECT_NE(layer.offset(), top);
    pass(20);
    EXPECT_EQ(layer.offset(), top);
}

TEST_F(CScrollLayerTest, MarkedCellsGoAndTheOthersCloseUp)
{
    CScrollLayer& layer = list(3);
    whenTapped = [&](CScrollCell& cell) {
        cell.setDel();
        layer.removeFromBorder();
    };
    tap({100, 250});
    pass(10);
    tap({100, 250});
    pass(10);
    // Two cells are gone and the last has moved up to the top row, so this tap meets nothing.
    tap({100, 150});
    EXPECT_EQ(tapped, (std::vector{0, 1}));
    EXPECT_EQ(layer.content().children().size(), 1);
}

TEST_F(CScrollLayerTest, ACellMayGoInItsOwnTapAndTheListInItsGlide)
{
    CScrollLayer& layer = list(10);
    // The cell is removed while its own listener is still running.
    whenTapped = [](CScrollCell& cell) { cell.remove(); };
    tap({100, 250});
    pass(1);
    drag({100, 50}, {0, 200}, 3);
    // Without this the removal below might come after the glide and prove nothing.
    ASSERT_TRUE(layer.moving());
    layer.remove();
    pass(3);
    EXPECT_TRUE(scene().children().empty());
}

TEST_F(CScrollLayerTest, APageTurnsWhenItIsPulledByAThird)
{
    PageScrollLayer& pages = open<PageScrollLayer>(3, {.pageSize = 1});
    const auto pulled = [&](float way) {
        drag({150, 150}, {way, 0});
        pass(20);
        return pages.getCurrentPage();
    };
    // A page is 300 wide, so the threshold lies at 100: 90 springs back, 110 turns.
    EXPECT_EQ(pulled(-90), 0);
    EXPECT_EQ(pulled(-110), 1);
    EXPECT_EQ(pages.offset().x, -300);
    EXPECT_EQ(pulled(-110), 2);
    // The last of the three pages stays, however far it is pulled. The same holds below for the
    // first, pulled the other way.
    EXPECT_EQ(pulled(-110), 2);
    pages.toPageByIndex(0);
    EXPECT_EQ(pulled(110), 0);
}

}
