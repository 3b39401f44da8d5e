/*
 * Grows downwards row by row, each as high as its first child, and becomes taller when the rows
 * outgrow it.
 */
#include "utility/TableLayout.h"

#include <stdexcept>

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
    added.setPosition(
        (float(column) + 0.5f) / float(m_rowNum) * size().width, firstOfRow.size().height / 2 - m_rows);
    // Children lie below the holder's origin, at -54 and -158 for two rows 100 high, so lifting
    // the holder moves the earlier rows along without placing them again.
    m_holder.setPosition(0, m_rows + foot);
    added.setScale(0);
    added.run(scaleTo(1, 200ms));
}
