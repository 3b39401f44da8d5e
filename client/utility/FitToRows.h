// A window that is as high as its rows (frameOfRows) grows and shrinks with them:
//     fitToRows(m_window, frameOfRows(size(), 320, m_attacks.size(), m_rowHeight), m_list);
#pragma once

#include "engine/PlaceAnew.h"
#include "utility/TableViewExt.h"

inline void fitToRows(Node& window, Size size, TableViewExt& rows)
{
    if (window.size() == size)
        return;
    window.setSize(size);
    placeAnew(window);
    rows.setSize(rows.parent()->size());
}
