// The list of nearly every screen: cells by callbacks, which may fail without stopping it. Indexes count from
// 0.
#pragma once

#include "engine/List.h"

#include <functional>
#include <memory>

class TableViewExt : public List {
public:
    struct Params {
        Size size;
        Way direction = Way::Across;
        std::function<std::unique_ptr<Node>(int index)> createFunc;
        std::function<void(Node& cell, int index)> refreshFunc;
        int cellNum = 0;
        Size cellSize;
        std::function<void(Node& cell, int index)> touchFunc;
        std::function<void()> scrollFunc;
        std::function<Size(int index)> cellSizeFunc;
    };
    explicit TableViewExt(const Params&);

    int getCellNum() const { return count(); }
    Node* cellAtIndex(int index) const { return cell(index); }
    void reloadCell(int index) { refresh(index); }
    void reloadData() { reload(); }
    void reArrangeCell(int num) { setCount(num); }  // The view stays on the same cells.
    void resetCellNum(int num, bool keepOffset = true);  // Otherwise the list begins again at its start.
    void resetListByNumChange(int num) { resetCellNum(num, num == count()); }

protected:
    void onEnter() override;
    void onExit() override;
};
