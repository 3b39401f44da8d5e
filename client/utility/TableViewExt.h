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
        float gap = 0;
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

// Fills a place of a layout with rows of one class. They are as high as their layout, and made for what is
// visible alone: show() gives a row another entry as often as the list needs it.
//     m_list = &addRows<MailRow>(m_layout.listView, int(m_mails.size()),
//         [this](MailRow& row, int index) { row.refresh(m_mails[index]); },
//         [this] { return std::make_unique<MailRow>(m_game); });
template <class Cell>
TableViewExt& addRows(Node& place, int count,
    std::type_identity_t<std::function<void(Cell&, int index)>> show,
    std::function<std::unique_ptr<Cell>()> make = std::make_unique<Cell>)
{
    const auto first = std::make_shared<std::unique_ptr<Cell>>(make());
    const Size size = (*first)->size();
    return place.add<TableViewExt>(TableViewExt::Params{.size = place.size(),
        .direction = Way::Down,
        .createFunc =
            [first, show, make](int index) {
                auto cell = *first ? std::move(*first) : make();
                show(*cell, index);
                return cell;
            },
        .refreshFunc = [show](Node& cell, int index) { show(static_cast<Cell&>(cell), index); },
        .cellNum = count,
        .cellSize = size,
        .gap = 4});
}
