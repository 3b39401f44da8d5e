// A list of 800 different things, five in a row, with their names and numbers, that scrolls 24 points a
// frame.
#include "Bench.h"
#include "Show.h"

#include "data/data_item_item.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/List.h"
#include "utility/Icon.h"
#include "utility/Things.h"

namespace {

class IconRow final : public Node {
public:
    static constexpr int length = 5;
    // Five columns of 124 points give the width of 620.
    static constexpr Size room{620, 144};

    explicit IconRow(int row)
    {
        for (int i = 0; i < length; i++) {
            m_icons[i] = &add<Icon>();
            m_icons[i]->setPosition(float(i) * 124, 30);
            m_names[i] = &add<Label>("", textStyle("quiet"));
            m_names[i]->setPosition(float(i) * 124, 2);
        }
        show(row);
    }
    // Fills the five places anew without making a node, so a row can serve again for another
    // index. Row 3 takes the table's entries 15 to 19, so the table must reach as far as the
    // list's rows do.
    void show(int row)
    {
        for (int i = 0; i < length; i++) {
            const data_item_item& item = table<data_item_item>().begin()[row * length + i];
            m_icons[i]->refreshIcon({.type = ITEM_TYPE(item.type), .id = item.id, .iconNum = row + i});
            m_names[i]->setText(item.name);
            m_names[i]->setColor(ResMgr::getItemNameColor(item.id));
        }
    }

private:
    Icon* m_icons[length];
    Label* m_names[length];
};

class Icons final : public Scene {
public:
    Icons()
    {
        List::Source source;
        source.cell = IconRow::room;
        source.make = [](int row) { return std::make_unique<IconRow>(row); };
        // The cast holds because make above builds nothing but an IconRow.
        source.refresh = [](Node& cell, int row) { static_cast<IconRow&>(cell).show(row); };
        m_list = &add<List>(size(), Scroll::Way::Down, source);
        m_list->setCount(800 / IconRow::length);
    }
    void change(int frame)
    {
        // The distance between the two ends. If it were 2400 points, frame 101 would lie at 2424,
        // which fmod brings back to 24, so the list starts again from its least offset.
        const float way = m_list->mostOffset().y - m_list->leastOffset().y;
        m_list->setOffset({0, m_list->leastOffset().y + std::fmod(float(frame) * 24, way)});
    }

private:
    List* m_list;
};

const Bench icons("icons", showScene<Icons>, Bench::Only);

}
