// A scrolling list, or pages, of cells that are all there from the start. For long lists there is
// TableViewExt.
#pragma once

#include "engine/Scroll.h"
#include "utility/CScrollCell.h"

enum class DisplayStyle { ALL_AT_ONCE, ONE_BY_ONE_FROM_BOTTOM };

class CScrollLayer : public Scroll {
public:
    struct Params {
        float x = 0, y = 0, width = 0, height = 0;
        bool bVertical = false;
        int rowSize = 1,
            pageSize = 0;  // Cells in a row and on a page. Without a page's size they are a list.
        float space = 0;  // Between the cells of a list, besides the usual gap.
        DisplayStyle displayStyle = DisplayStyle::ALL_AT_ONCE;
        std::vector<std::unique_ptr<CScrollCell>> nodes;
    };
    explicit CScrollLayer(Params);

    void setLayerTouchEnabled(bool);  // Of the cells; setEnabled is for the scrolling.
    void removeFromBorder();  // Cells marked by setDel() slide away, and the others close up.
    void dynamicInsertNode(std::unique_ptr<CScrollCell>);  // At the end, which comes into view.

private:
    struct Plan {
        Size size;
        std::vector<Vec2> middles;  // Counted from the upper left corner.
    };
    std::vector<CScrollCell*> cells(bool marked = false);
    Plan listPlan();
    Plan pagePlan();
    void layOut(Seconds time = {});
    void comeFromBottom();

    const int m_rowSize, m_pageSize;
    const float m_gap;
};
