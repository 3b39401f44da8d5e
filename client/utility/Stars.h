// Stars in a row, as high as the node is. Layouts hold them too:
//     stars grade at middle,300 anchor 0.5,0 size 0x26        m_layout.grade.show(4);
#pragma once

#include "engine/Row.h"

class Stars : public Row {
public:
    explicit Stars(float height = 30) { setSize(0, height); }
    void show(int lit, int of = 0);  // "of" adds empty ones behind them.
};
