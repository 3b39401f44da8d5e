/*
 * Three scenes to try by hand: a long list of heavy rows, lists inside the cells of a list, and a
 * figure that tells its events. The lists show how a Source works together with List: make builds
 * a cell and fills it, refresh refills one that was used for another index. Handlers keep
 * references to the nodes they belong to, and state common to the rows is held by a shared
 * pointer.
 */
#include "engine/Button.h"
#include "engine/Figure.h"
#include "engine/List.h"
#include "engine/Sample.h"

// Rows as heavy as the client's heaviest: two pictures, three texts and a button.
static std::unique_ptr<Node> heroRow(int index, std::shared_ptr<int> taps)
{
    auto row = std::make_unique<Node>();
    row->setSize(616, 124);
    row->add<Image>("theme/panel.png").setSize(616, 120);
    row->add<Image>("theme/gold.png").setPosition(24, 40);
    auto& name = row->add<Label>("", TextStyle(27, Color::hex(0x0d5c99)));
    // fillRow finds the two labels by these names and casts them unchecked, so names and types
    // have to agree with it.
    name.setName("name");
    name.setPosition(110, 70);
    auto& facts = row->add<Label>("", TextStyle(20, Color::hex(0x6d5840)));
    facts.setName("facts");
    facts.setPosition(110, 34);
    auto& button = row->add<Button>("theme/button_red.png", "强化");
    button.setSize(112, 54);
    button.setPosition(488, 32);
    // All rows count into the same number: a tap on one row and then on another shows 1 and 2.
    button.onTap([&button, taps] { button.setTitle(std::to_string(++*taps)); });
    (void)index;
    return row;
}

static void fillRow(Node& row, int index)
{
    static_cast<Label*>(row.find("name"))->setText("第" + std::to_string(index + 1) + "位侠客");
    // The level runs from 1 to 90 and begins again: index 89 gives 90 and 12193, index 90 gives 1
    // and 12330.
    static_cast<Label*>(row.find("facts"))
        ->setText("等级 " + std::to_string(index % 90 + 1) + "   战力 " + std::to_string(index * 137));
}

static const Sample rows("List of 800 rows", [](Scene& scene) {
    scene.add<Fill>(Color::hex(0xdfcda4), scene.size());
    const auto taps = std::make_shared<int>();
    List::Source source;
    source.cell = {616, 124};
    source.make = [taps](int index) {
        auto row = heroRow(index, taps);
        // List refreshes a cell when it is used again, not when it is new.
        fillRow(*row, index);
        return row;
    };
    source.refresh = fillRow;
    auto& list = scene.add<List>(Size{616, scene.size().height - 24}, Scroll::Way::Down, source);
    list.setPosition(12, 12);
    list.setCount(800);
    // After setCount, since the top depends on the length of the content.
    list.toTop();
});

static const Sample nested("Lists in a list", [](Scene& scene) {
    scene.add<Fill>(Color::hex(0xdfcda4), scene.size());
    const auto shelf = [](int) {
        List::Source icons;
        // In a view 130 high these stand 5 above its lower edge. With the gap a step is 108, so
        // six icons are made for the first 600.
        icons.cell = {100, 120};
        icons.gap = 8;
        icons.make = [](int index) {
            auto cell = std::make_unique<Node>();
            cell->setSize(100, 120);
            auto& button = cell->add<Button>("theme/button_blue.png", std::to_string(index + 1));
            button.setSize(96, 96);
            button.setPosition(2, 12);
            button.onTap([&button] { button.title().setColor(Color::hex(0xffe9a8)); });
            return cell;
        };
        icons.refresh = [](Node& cell, int index) {
            // The button has to stay the cell's first child for this cast.
            static_cast<Button&>(*cell.children().front()).setTitle(std::to_string(index + 1));
        };
        auto list = std::make_unique<List>(Size{600, 130}, Scroll::Way::Across, icons);
        list->setCount(60);
        return list;
    };
    List::Source source;
    source.cell = {600, 130};
    source.gap = 10;
    source.make = shelf;
    // Shelves are all alike, whatever their index, so one that is used again needs no new
    // contents.
    source.refresh = [](Node&, int) {};
    auto& list = scene.add<List>(Size{600, scene.size().height - 40}, Scroll::Way::Down, source);
    list.setPosition(20, 20);
    list.setCount(30);
    list.toTop();
});

static const Sample events("Figure events", [](Scene& scene) {
    scene.add<Fill>(Color::hex(0x4a3a3c), scene.size());
    auto& figure = scene.add<Figure>("slash_heavy_gold");
    figure.setPosition(scene.size().width / 2, scene.size().height / 2);
    auto& heard = scene.add<Label>("", TextStyle(24, Color::hex(0xfff4d6)));
    heard.setAnchor(0.5f, 0.5f);
    heard.setPosition(scene.size().width / 2, 120);
    // Connected before play, so that events at the very start are heard too.
    figure.event.connect([&heard](const std::string& name) { heard.setText(heard.text() + name + " "); });
    figure.completed.connect([&figure, &heard] {
        // The names stay readable for a moment; then the line is cleared and the figure starts
        // over, which ends in this handler again.
        figure.after(600ms, [&figure, &heard] {
            heard.setText("");
            figure.play();
        });
    });
    figure.play();
});
