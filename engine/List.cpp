/*
 * Keeps cells for the visible stretch of a long content. When the offset, count or size changes,
 * fill retires the cells that have left the view into m_spare and supplies those that enter it,
 * from m_spare before it asks make. Places follow from the index through start and place, which
 * need the lengths that measure has set, so measure runs before fill. The content owns the visible
 * cells; m_cells has a bare pointer and a weak life beside it, since a cell can vanish on its own.
 */
#include "engine/List.h"

#include "engine/Log.h"

namespace {

// Stands where no cell could be made. Nobody may take it for a cell: it is never filled, nor used elsewhere.
class Vacancy final : public Node { };

bool isVacant(const Node& cell)
{
    return dynamic_cast<const Vacancy*>(&cell);
}

}

List::List(Size view, Way way, Source source)
    : Scroll(view, way)
    , m_source(std::move(source))
{
    measure();
}

// --- Where the cells stand: counted from the beginning, which is the top or the left end ---

float List::start(int index) const
{
    if (!m_ends.empty())
        return index ? m_ends[size_t(index) - 1] + m_source.gap : 0;
    return float(index)
        * ((way() == Way::Across ? m_source.cell.width : m_source.cell.height) + m_source.gap);
}

int List::at(float distance) const
{
    // The first end beyond the distance. With ends 50 and 140 and a gap of 10, a distance of 55
    // lies in the gap and gives 1; past 140 it gives 2, the count.
    if (!m_ends.empty())
        return int(std::upper_bound(m_ends.begin(), m_ends.end(), distance) - m_ends.begin());
    const float step = (way() == Way::Across ? m_source.cell.width : m_source.cell.height) + m_source.gap;
    return step > 0 ? int(std::floor(distance / step)) : 0;
}

Rect List::place(int index) const
{
    const Size cell = m_source.cellSize ? m_source.cellSize(index) : m_source.cell;
    const Size view = size();
    if (way() == Way::Across)
        return {start(index), std::max(0.f, (view.height - cell.height) / 2), cell.width, cell.height};
    // The content's y grows upwards while cells count from the top: of three cells 100 high, the
    // first stands at 300 - 0 - 100 = 200.
    return {std::max(0.f, (view.width - cell.width) / 2), contentSize().height - start(index) - cell.height,
        cell.width, cell.height};
}

void List::measure()
{
    m_ends.clear();
    float length = 0;
    if (m_source.cellSize) {
        for (int i = 0; i < m_count; i++) {
            const Size cell = m_source.cellSize(i);
            // start reads the ends pushed so far: cells of 50 and 80 with a gap of 10 end at 50
            // and 60 + 80 = 140. For the first, m_ends is still empty and start gives 0 by its
            // other branch.
            m_ends.push_back(start(i) + (way() == Way::Across ? cell.width : cell.height));
        }
        length = m_count ? m_ends.back() : 0;
    } else if (m_count) {
        // No gap follows the last cell: three of 100 with gaps of 10 are 330 - 10 = 320 long.
        length = start(m_count) - m_source.gap;
    }
    // The cells have to follow before anybody hears that the content has moved.
    m_filling = true;
    setContentSize(way() == Way::Across ? Size{length, size().height} : Size{size().width, length});
    m_filling = false;
}

void List::setSize(Size view)
{
    Scroll::setSize(view);
    reload();
}

void List::setCount(int count)
{
    const int before = std::exchange(m_count, std::max(0, count));
    reload();
    if (m_count < before)  // Where a row has gone stands the next, and a second tap isn't meant for it.
        for (const auto& [index, cell] : m_cells)
            cell.node->beginAnew();
}

void List::reload()
{
    forgetRemoved();
    std::vector<int> shown;
    for (const auto& [index, cell] : m_cells)
        shown.push_back(index);
    // The first is taken up again first: a cell that is being pressed comes back under the finger.
    std::sort(shown.rbegin(), shown.rend());
    // m_spare is taken from its back: retired as 4, 3, 2, the cells return as 2, 3, 4 when the
    // view still begins at 2.
    for (const int index : shown)
        retire(index);
    measure();
    fill();
}

// --- Cells ---

Node& List::supply(int index)
{
    std::unique_ptr<Node> cell;
    if (!m_spare.empty()) {
        cell = std::move(m_spare.back());
        m_spare.pop_back();
        guarded([&] { m_source.refresh(*cell, index); });
    } else {
        // Nothing refreshes a new cell, so make has to fill it too. When it throws or gives
        // nothing, a Vacancy keeps the index occupied, and fill doesn't ask again at every
        // movement.
        guarded([&] { cell = m_source.make(index); });
        if (!cell)
            cell = std::make_unique<Vacancy>();
    }
    return content().add(std::move(cell));
}

void List::retire(int index)
{
    // The index has to be in m_cells with its node alive, so callers run forgetRemoved first. A
    // Vacancy isn't kept but dies here.
    const auto found = m_cells.find(index);
    if (auto cell = found->second.node->take(); cell && !isVacant(*cell))
        m_spare.push_back(std::move(cell));
    m_cells.erase(found);
}

void List::forgetRemoved()
{
    std::erase_if(m_cells, [](const auto& entry) { return entry.second.life.expired(); });
}

void List::fill()
{
    if (m_filling)
        return;
    m_filling = true;
    forgetRemoved();
    const bool across = way() == Way::Across;
    // Down the list the offset is 0 at the bottom end and negative above it. With a content of
    // 2000, a view of 800 and an offset of -850, the view reaches from 350 to 1150: rows 3 to 11
    // when they are 100 high.
    const float from = across ? -offset().x : offset().y + contentSize().height - size().height;
    const float to = from + (across ? size().width : size().height);
    const int first = std::clamp(at(from), 0, m_count), last = std::clamp(at(to) + 1, first, m_count);

    std::vector<int> left;
    for (const auto& [index, cell] : m_cells)
        if (index < first || index >= last)
            left.push_back(index);
    // Retired before the loop below, so that supply can use them at once.
    for (const int index : left)
        retire(index);
    for (int i = first; i < last; i++) {
        Shown& shown = m_cells[i];
        if (!shown.node) {
            Node& fresh = supply(i);
            shown = {&fresh, fresh.life().watch()};
        }
        Node* cell = shown.node;
        const Rect place = this->place(i);
        const Size size = cell->size();
        // A position is that of the anchor. A cell smaller than its place keeps to the place's
        // left and top edges: 80 high in a place from 200 to 300, with its anchor at 0, it stands
        // at 220.
        cell->setPosition(place.x + cell->anchor().x * size.width,
            place.y + place.height - (1 - cell->anchor().y) * size.height);
    }
    m_filling = false;
}

void List::refresh(int index)
{
    if (Node* shown = cell(index))
        guarded([&] { m_source.refresh(*shown, index); });
}

Node* List::cell(int index) const
{
    const auto found = m_cells.find(index);
    const bool isThere
        = found != m_cells.end() && !found->second.life.expired() && !isVacant(*found->second.node);
    return isThere ? found->second.node : nullptr;
}

void List::scrollTo(int index, bool animated)
{
    const Rect cell = place(std::clamp(index, 0, std::max(0, m_count - 1)));
    const Vec2 least = leastOffset(), most = mostOffset();
    setOffset({std::clamp(size().width / 2 - cell.middle().x, least.x, most.x),
                  std::clamp(size().height / 2 - cell.middle().y, std::min(least.y, most.y), most.y)},
        animated);
}

// --- Taps ---

Touched List::touchBegan(const Touch& touch)
{
    // Asked before Scroll gets the touch: one that lands on a moving list is no tap on a cell.
    m_tap = !touch.claimed && !moving();
    return Scroll::touchBegan(touch);
}

void List::touchEnded(const Touch& touch)
{
    Scroll::touchEnded(touch);
    if (!m_tap || touch.dragged)
        return;
    m_tap = false;
    forgetRemoved();
    for (const auto& [index, shown] : m_cells)
        if (shown.node->holds(touch.at) && !isVacant(*shown.node)) {
            Node& cell = *shown.node;
            // The loop must end with this call, as a listener may change the count and with it
            // m_cells.
            tapped.emit(cell, int(index));
            return;
        }
}
