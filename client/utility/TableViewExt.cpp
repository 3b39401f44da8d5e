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
    return {params.createFunc, params.refreshFunc, params.cellSize, params.cellSizeFunc, 0};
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

TableLayout::TableLayout(float width, float height, int rowNum)
    : m_rowNum(rowNum)
    , m_holder(add<Node>())
{
    if (rowNum <= 0)
        throw std::logic_error("row num = 0!!");
    setSize(width, height);
}

void TableLayout::addChildEx(std::unique_ptr<Node> child)
{
    constexpr float gap = 4, foot = 5;
    const size_t column = m_nodes.size() % size_t(m_rowNum);
    Node& added = m_holder.add(std::move(child));
    m_nodes.push_back(&added);
    if (column == 0)
        m_rows += added.size().height + gap;
    if (size().height < m_rows)
        setSize(size().width, m_rows + foot);
    const Node& firstOfRow = *m_nodes[m_nodes.size() - 1 - column];
    added.setAnchor(0.5f, 0.5f);
    added.setPosition((float(column) + 0.5f) / float(m_rowNum) * size().width, firstOfRow.size().height / 2 - m_rows);
    m_holder.setPosition(0, m_rows + foot);
    added.setScale(0);
    added.run(scaleTo(1, 200ms));
}
