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

    // What an answer brings never moves what the player sees. Whoever shows another list says so, by toTop().
    void resetListByNumChange(int num) { setCount(num); }
    void resetCellNum(int num, bool keepOffset = true);  // Otherwise the list begins again at its start.

    void showFromTop(int index);  // As far as the list's end allows.

protected:
    void onEnter() override;
    void onExit() override;
};

TableViewExt& addRowsOf(Node& place, int count, std::function<void(Node& cell, int index)> show,
    std::function<std::unique_ptr<Node>()> make);

// Fills a place of a layout with rows of one class. They are as high as their layout, and made for what is
// visible alone: show() gives a row another entry as often as the list needs it.
//     m_list = &addRows<MailRow>(m_layout.listView, int(m_mails.size()),
//         [this](MailRow& row, int index) { row.refresh(m_mails[index]); },
//         [this] { return std::make_unique<MailRow>(m_game); });
template <class Cell, class Show, class Make>
TableViewExt& addRows(Node& place, int count, Show show, Make make)
{
    return addRowsOf(
        place, count, [show](Node& cell, int index) { show(static_cast<Cell&>(cell), index); },
        [make] { return std::unique_ptr<Node>(make()); });
}
template <class Cell, class Show> TableViewExt& addRows(Node& place, int count, Show show)
{
    return addRows<Cell>(place, count, std::move(show), [] { return new Cell; });
}

// The frame of a window that is as high as its rows, as far as the screen allows. "around" is what its layout
// leaves above and below them.
Size frameOfRows(Size screen, float around, size_t rows, float row);
