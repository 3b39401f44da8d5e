// A long list: cells are made for what is visible and used again. Across its way they stand in the middle.
#pragma once

#include "engine/Scroll.h"

#include <unordered_map>

class List : public Scroll {
public:
    struct Source {
        std::function<std::unique_ptr<Node>(int index)> make;
        std::function<void(Node& cell, int index)> refresh;  // Refills a cell that was used elsewhere.
        Size cell;
        std::function<Size(int index)> cellSize;  // For cells of unequal sizes.
        float gap = 0;
    };

    List(Size view, Way, Source);

    void setCount(int);  // The view stays on the same cells.
    int count() const { return m_count; }
    void reload();  // Sizes and all visible cells anew.
    void refresh(int index);  // One cell, when it is visible.

    Node* cell(int index) const;  // Nothing when it isn't visible.
    Rect place(int index) const;  // In the content.
    void scrollTo(int index, bool animated = true);  // To the middle of the view, as far as the ends allow.
    int visibleCells() const { return int(m_cells.size()); }

    Signal<Node&, int> tapped;  // A tap that no button in the cell took.

    void setSize(Size view) override;
    void touchEnded(const Touch&) override;
    Touched touchBegan(const Touch&) override;

protected:
    void moved() override { fill(); }

private:
    void measure();
    void fill();
    float start(int index) const;
    int at(float distance) const;
    void retire(int index);
    Node& supply(int index);

    Source m_source;
    int m_count = 0;
    std::vector<float> m_ends;  // Where each cell ends, for unequal sizes.
    struct Shown {
        Node* node = nullptr;
        std::weak_ptr<const char> life;
    };
    void forgetRemoved();  // Cells that have taken themselves away.
    std::unordered_map<int, Shown> m_cells;
    std::vector<std::unique_ptr<Node>> m_spare;
    bool m_tap = false, m_filling = false;
};
