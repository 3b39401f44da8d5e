/*
 * Turns a bundle of callbacks and sizes into the source of a List, and refuses an incomplete one
 * by throwing. addRowsOf() builds on that for a layout's place: it makes one cell ahead to learn
 * the size of all. frameOfRows() counts with the same gap between rows.
 */
#include "utility/TableViewExt.h"

#include "engine/Log.h"

#include <stdexcept>

// Called for the base's argument, so a missing callback throws before the List is built.
static List::Source sourceOf(const TableViewExt::Params& params)
{
    if (!params.createFunc)
        throw std::logic_error("createFunc is nil");
    if (!params.refreshFunc)
        throw std::logic_error("refreshFunc is nil");
    if (params.cellSize == Size{} && !params.cellSizeFunc)
        throw std::logic_error("cellSize is nil");
    return {params.createFunc, params.refreshFunc, params.cellSize, params.cellSizeFunc, params.gap};
}

TableViewExt::TableViewExt(const Params& params)
    : List(params.size, params.direction, sourceOf(params))
{
    setCount(params.cellNum);
    toTop();
    // Connected after the first filling and toTop(), which therefore don't reach these callbacks.
    if (params.touchFunc)
        tapped.connect(params.touchFunc);
    if (params.scrollFunc)
        scrolled.connect(params.scrollFunc);
}

void TableViewExt::resetCellNum(int num, bool keepOffset)
{
    setCount(num);
    if (!keepOffset)
        toTop();
}

void TableViewExt::showFromTop(int index)
{
    if (index < 0 || index >= count())
        return;
    // The offset that brings the cell's top to the upper edge: a height of 500 and a top at 300
    // give 200, which is then held within the ends.
    const float wanted = size().height - place(index).top();
    setOffset({offset().x, std::clamp(wanted, leastOffset().y, mostOffset().y)});
}

static constexpr float s_betweenRows = 4;

TableViewExt& addRowsOf(Node& place, int count, std::function<void(Node& cell, int index)> show,
    std::function<std::unique_ptr<Node>()> make)
{
    // The shared pointer is needed because std::function must be copyable, which a lambda holding
    // a unique_ptr isn't.
    const auto first = std::make_shared<std::unique_ptr<Node>>(make());  // Tells how high they are.
    const Size size = (*first)->size();
    return place.add<TableViewExt>(TableViewExt::Params{.size = place.size(),
        .direction = Scroll::Way::Down,
        .createFunc =
            [first, show, make = std::move(make)](int index) {
                // The first call takes the measured cell and leaves null behind, so later calls
                // make their own.
                auto cell = *first ? std::move(*first) : make();
                guarded([&] { show(*cell, index); });  // What can't be shown costs the row its words alone.
                return cell;
            },
        .refreshFunc = show,
        .cellNum = count,
        .cellSize = size,
        .gap = s_betweenRows});
}

Size frameOfRows(Size screen, float around, size_t rows, float row)
{
    // No rows count as one, so an empty window keeps some room: around 200 and row 96 give 300.
    const float list = float(std::max<size_t>(rows, 1)) * (row + s_betweenRows);
    return {screen.width, std::min(screen.height, around + list)};
}

// While guidance points at a cell, the list may not swing under it.
void TableViewExt::onEnter()
{
    observe("LOCK_TABLEVIEW", [this] { setBounce(false); });
    observe("UNLOCK_TABLEVIEW", [this] { setBounce(true); });
}

void TableViewExt::onExit()
{
    observe("LOCK_TABLEVIEW", {});
    observe("UNLOCK_TABLEVIEW", {});
}
