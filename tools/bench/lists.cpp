// A list of 800 rows, and its visible rows alone, moved and filled again by hand. Both scroll 24 points a
// frame.
#include "Battle.h"
#include "Bench.h"
#include "Show.h"

#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/List.h"

namespace {

constexpr Size cell{616, 120};
constexpr int rows = 800, shown = 9;
constexpr float step = 24;

// Six empty labels lie in three columns and two lines: label 4 gets x 220 and y 60.
std::unique_ptr<Node> makeRow()
{
    auto row = std::make_unique<Fill>(Color::hex(0xdfcda4), cell);
    for (int i = 0; i < 6; i++)
        row->add<Label>("").setPosition(20 + 200 * float(i % 3), 20 + 40 * float(i / 3));
    return row;
}

// Gives the labels consecutive lines from the index on, so row 10 shows 10 to 15 and shares five
// of them with row 11. The cast needs a row from makeRow, whose children are labels throughout.
void fillRow(Node& row, int index)
{
    static const Battle battle;
    int line = index;
    row.eachChild([&](Node& label) { static_cast<Label&>(label).setText(battle.line(line++, 0)); });
}

class LongList final : public Scene {
public:
    LongList()
    {
        List::Source source;
        source.cell = cell;
        source.make = [](int index) {
            auto row = makeRow();
            fillRow(*row, index);
            return row;
        };
        source.refresh = fillRow;
        m_list = &add<List>(Size{cell.width, size().height}, Scroll::Way::Down, source);
        m_list->setCount(rows);
    }
    void change(int frame)
    {
        const float way = m_list->mostOffset().y - m_list->leastOffset().y;
        m_list->setOffset({0, m_list->leastOffset().y + std::fmod(float(frame) * step, way)});
    }

private:
    List* m_list;
};

// Nine nodes serve as a ring: row i lives in node i % 9, and a node whose row has left at the top
// is filled for the row that comes next below.
class VisibleRows final : public Scene {
public:
    VisibleRows()
    {
        setClipped(true);
        for (int i = 0; i < shown; i++) {
            m_rows.push_back(&add(makeRow()));
            fillRow(*m_rows.back(), i);
        }
    }
    void change(int frame)
    {
        // A row passes in 120 / 24 = 5 frames. At frame 5 row 0 has gone, so node 0 is filled with
        // row 9. One row is filled at a time, which is enough while frames come one by one.
        const int passed = int(float(frame) * step / cell.height);
        if (passed != m_passed)
            fillRow(*m_rows[size_t(m_passed % shown)], m_passed + shown);
        m_passed = passed;
        for (int i = passed; i < passed + shown; i++)
            m_rows[size_t(i % shown)]->setPosition(
                0, size().height + float(frame) * step - cell.height * float(i + 1));
    }

private:
    std::vector<Node*> m_rows;
    int m_passed = 0;
};

const Bench list("list", showScene<LongList>, Bench::Only);
const Bench alone("rows", showScene<VisibleRows>, Bench::Only);

// Nothing moves, so nothing is drawn.
const Bench rest(
    "rest",
    [] {
        Show show;
        show.stage.replace(std::make_unique<LongList>());
        // The first picture is made before the measuring starts, so that its cost isn't counted.
        show.stage.frame(0s);
        show.stage.refresh();
        showFrames([&](int) {
            show.stage.frame(Seconds(1 / 60.f));
            show.stage.refresh();
        });
    },
    Bench::Only);

}
