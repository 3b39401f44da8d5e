#include "utility/TableViewExt.h"

#include <stdexcept>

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
