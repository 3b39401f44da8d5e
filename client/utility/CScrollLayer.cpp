/*
 * Lays out cells as a list or as pages and moves them when some come or go. A plan, made from the
 * cells that aren't marked as deleted, holds the content's size and the cells' middles from the
 * top down; layOut() turns it over into positions, at once or with a move. Removing and inserting
 * change the cells first and then lay out anew.
 */
#include "utility/CScrollLayer.h"

static constexpr float usualGap = 4;

CScrollLayer::CScrollLayer(Params params)
    : Scroll({params.width, params.height}, params.bVertical ? Way::Down : Way::Across)
    , m_rowSize(std::max(1, params.rowSize))
    , m_pageSize(params.pageSize)
    , m_gap(usualGap + params.space)
{
    setPosition(params.x, params.y);
    for (auto& cell : params.nodes)
        content().add(std::move(cell));
    // The cells need their places and the list its offset before comeFromBottom() can tell which
    // are in view.
    layOut();
    toTop();
    if (params.displayStyle == DisplayStyle::ONE_BY_ONE_FROM_BOTTOM)
        comeFromBottom();
}

std::vector<CScrollCell*> CScrollLayer::cells(bool marked)
{
    std::vector<CScrollCell*> found;
    for (Node* node : content().children())
        if (auto* cell = dynamic_cast<CScrollCell*>(node); cell && cell->isDel() == marked)
            found.push_back(cell);
    return found;
}

CScrollLayer::Plan CScrollLayer::listPlan()
{
    Plan plan{size()};
    const bool down = way() == Way::Down;
    float& end = down ? plan.size.height : plan.size.width;
    // The plan starts with the view's size: the side across is kept, and this one grows with the
    // cells.
    end = 0;
    for (const CScrollCell* cell : cells()) {
        const float length = down ? cell->size().height : cell->size().width;
        // The gap goes before each cell but the first. With the usual 4, two cells of 100 have
        // their middles at 50 and 154, and the list is 204 long.
        end += plan.middles.empty() ? 0 : m_gap;
        plan.middles.push_back(
            down ? Vec2{size().width / 2, end + length / 2} : Vec2{end + length / 2, size().height / 2});
        end += length;
    }
    return plan;
}

CScrollLayer::Plan CScrollLayer::pagePlan()
{
    Plan plan;
    const Vec2 toNext = way() == Way::Down ? Vec2{0, size().height} : Vec2{size().width, 0};
    // Rounded up, so that 8 cells in rows of 3 get 3 rows.
    const int rows = (m_pageSize + m_rowSize - 1) / m_rowSize, count = int(cells().size());
    const Size cell{size().width / float(m_rowSize), size().height / float(rows)};
    for (int i = 0; i < count; i++) {
        // With 8 on a page and 3 in a row, cell 10 is the third in the first row of the second
        // page.
        const int onPage = i % m_pageSize, column = onPage % m_rowSize, row = onPage / m_rowSize;
        plan.middles.push_back(Vec2{(float(column) + 0.5f) * cell.width, (float(row) + 0.5f) * cell.height}
            + toNext * float(i / m_pageSize));
    }
    // Less one, so that a page that is just full doesn't bring an empty one after it. Without
    // cells there is still one page.
    const Vec2 last = toNext * float(std::max(0, count - 1) / m_pageSize);
    plan.size = {size().width + last.x, size().height + last.y};
    return plan;
}

// With a time the cells move from where they are seen.
void CScrollLayer::layOut(Seconds time)
{
    const Plan plan = m_pageSize > 0 ? pagePlan() : listPlan();
    const Vec2 before = offset();
    setContentSize(plan.size);
    // A new content size can change the offset. Moving the cells by the difference keeps them
    // where they were on the screen, so the move starts without a jump.
    const Vec2 shift = before - offset();
    const auto all = cells();
    for (size_t i = 0; i < all.size(); i++) {
        // Plans count down from the top, positions up from the bottom.
        const Vec2 to{plan.middles[i].x, plan.size.height - plan.middles[i].y};
        all[i]->setPosition(time.count() > 0 ? all[i]->position() + shift : to);
        if (time.count() > 0)
            all[i]->run(moveTo(to, time).ease(Ease::Out));
    }
}

void CScrollLayer::comeFromBottom()
{
    Seconds wait{};
    for (CScrollCell* cell : cells()) {
        // The cells come from the top down, so the rest are below the view, too, and can stay in
        // their places.
        if (cell->bounds().top() + offset().y < 0)
            break;  // Not seen yet.
        const Vec2 place = cell->position();
        // The view's lower edge is at -offset().y in the content. A cell's middle goes one height
        // below that, so the cell starts out of sight.
        cell->setPosition(place.x, -offset().y - cell->size().height);
        // A cell sets out every 170 ms and takes 150, so one has arrived before the next starts.
        cell->run(delay(wait += 170ms).then(moveTo(place, 150ms).ease(Ease::Out)));
    }
}

void CScrollLayer::setLayerTouchEnabled(bool on)
{
    for (CScrollCell* cell : cells())
        cell->setTouchEnabled(on);
}

void CScrollLayer::removeFromBorder()
{
    for (CScrollCell* cell : cells(true)) {
        // An earlier move to a place in the list would pull against the slide.
        cell->stopActions();
        cell->run(moveBy({size().width, 0}, 200ms).ease(Ease::In).then(removeSelf()));
    }
    // Waits until the marked cells have slid out. layOut() passes them over by their mark, so it
    // doesn't matter whether they have been removed by then.
    after(200ms, [this] { layOut(300ms); });
}

void CScrollLayer::dynamicInsertNode(std::unique_ptr<CScrollCell> cell)
{
    CScrollCell& added = content().add(std::move(cell));
    // The new cell needs its place and full size for reveal(), so it is shrunk to nothing
    // afterwards and then grows.
    layOut();
    reveal(added.bounds());
    added.setScale(0);
    added.run(delay(100ms).then(scaleTo(1, 150ms)));
}
