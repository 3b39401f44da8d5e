// All that can be seen and heard, by name: tap a picture to see it large, an effect or a sound to play it.
//     viewer Gallery
#include "data/ZipLoader.h"
#include "data/data_card_card.h"
#include "data/data_card_card_1.h"
#include "data/data_card_card_2.h"
#include "data/data_card_card_3.h"
#include "data/data_card_card_4.h"
#include "data/data_card_card_5.h"
#include "data/data_card_card_6.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "engine/Button.h"
#include "engine/Figure.h"
#include "engine/Files.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/List.h"
#include "engine/Pictures.h"
#include "engine/Sample.h"
#include "engine/Sound.h"

#include <set>

namespace {

// One entry on show. The functions below turn the data tables and content folders into lists of
// these, and Gallery reads only these, never the tables. Which strings are filled decides how an
// entry is treated: an icon gives a framed picture, a figure gives a still that plays once opened,
// and a sound is played at once without opening anything.
struct Exhibit {
    std::string name;
    int quality = 1;
    std::string icon;  // None: an effect or a sound.
    std::string ground, large;
    std::string figure, sound;
};
using Hall = std::vector<Exhibit>;

// The clamp keeps the number within 1 to 5 whatever the table says: 7 with "card_ui_bg_" gives
// card_ui_bg_5.png, and 0 gives card_ui_bg_1.png.
std::string numbered(const char* name, int quality)
{
    return name + std::to_string(std::clamp(quality, 1, 5)) + ".png";
}

// A template because the card tables have separate row types that share these field names.
template <class Card> void hang(Hall& hall, const Card& card)
{
    if (card.arr_icon.empty())
        return;
    // The stars are a list of which only the first counts here; an empty one is taken as 1.
    const int star = card.star.empty() ? 1 : card.star[0];
    hall.push_back({.name = card.name,
        .quality = star,
        .icon = "hero/icon/" + card.arr_icon[0] + ".png",
        .ground = numbered("card_ui_bg_", star),
        .large = "hero/large/" + card.arr_body[0] + ".png"});
}

// The fold calls the lambda once for each card type, left to right, so the hall follows the order
// of the template arguments and, within each, that of its table.
template <class... Cards> Hall people()
{
    Hall hall;
    (..., [&] {
        for (const Cards& card : table<Cards>())
            hang(hall, card);
    }());
    return hall;
}

Hall things()
{
    Hall hall;
    std::set<std::string> seen;
    for (const data_item_item& item : table<data_item_item>()) {
        // Worn things have their icons in another folder than the rest, so the type picks the path
        // below.
        const bool worn = item.type <= 4 || item.type == 9 || item.type == 10,
                   person = item.type == 5 || item.type == 15;
        // The order of the tests matters: the icon must be there before it is dereferenced, and
        // persons are dropped before their icon is noted as seen. Items that share an icon appear
        // once, under the name of the first.
        if (!item.icon || person || !seen.insert(*item.icon).second)
            continue;
        const std::string icon = (worn ? "equip/icon/" : "items/icon/") + *item.icon + ".png";
        // Without a bicon the small icon also serves as the large picture.
        hall.push_back({.name = item.name,
            .quality = item.quality,
            .icon = icon,
            .ground = numbered("item_card_bg_", item.quality),
            .large = item.bicon.empty() ? icon : "equip/large/" + item.bicon + ".png"});
    }
    return hall;
}

Hall pets()
{
    Hall hall;
    for (const data_pet_pet& pet : table<data_pet_pet>())
        hall.push_back({.name = pet.name,
            .quality = pet.star,
            .icon = "pet/icon/" + pet.icon + ".png",
            .ground = numbered("item_card_bg_", pet.star),
            .large = "pet/large/" + pet.body + ".png"});
    return hall;
}

// Searches subfolders too and returns paths relative to the folder, with forward slashes:
// res/sound/a/b.mp3 becomes "a/b.mp3".
std::vector<std::string> filesIn(const char* folder, const char* ending)
{
    std::vector<std::string> names;
    const Files::Path root = Files::contentFolder() / "res" / folder;
    // Without this test a missing folder would throw; now it gives an empty list.
    if (std::filesystem::exists(root))
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root))
            if (entry.path().extension() == ending)
                names.push_back(entry.path().lexically_relative(root).generic_string());
    // A directory is walked in no specified order, so sorting keeps the hall the same on each run.
    std::sort(names.begin(), names.end());
    return names;
}

Hall effects()
{
    Hall hall;
    for (const std::string& file : filesIn("figures", ".json"))
        if (!file.starts_with("hero_") && !file.starts_with("foe_"))
            hall.push_back(
                {.name = file.substr(0, file.size() - 5), .figure = file.substr(0, file.size() - 5)});
    return hall;
}

Hall sounds()
{
    Hall hall;
    // The 4 cuts ".mp3" from the name; the sound keeps its full path, whose slashes show() looks
    // at.
    for (const std::string& file : filesIn("sound", ".mp3"))
        hall.push_back({.name = file.substr(0, file.size() - 4), .sound = "sound/" + file});
    return hall;
}

class Gallery : public Node {
public:
    explicit Gallery(Size size)
    {
        setSize(size);
        add<Image>("ui_common/common_bg.png").cover(size);
        // Each tab holds a function, not a finished hall, so a hall is built only when its tab is
        // tapped, and anew each time.
        const struct {
            const char* title;
            Hall (*hall)();
        } halls[] = {{"侠客", people<data_card_card>},
            {"敌人",
                people<data_card_card_1, data_card_card_2, data_card_card_3, data_card_card_4,
                    data_card_card_5, data_card_card_6>},
            {"物品", things}, {"灵宠", pets}, {"特效", effects}, {"声音", sounds}};
        float x = 8;
        for (const auto& [title, hall] : halls) {
            auto& tab = add<Button>("theme/button_small_blue.png", title);
            tab.setSize(100, 46);
            tab.setPosition(x, size.height - 54);
            // The pointer is copied into the handler because the array is gone once the
            // constructor ends.
            tab.onTap([this, hall] { open(hall()); });
            x += 104;
        }
        open(people<data_card_card>());
    }

private:
    // Five cells of 124 take 620, which fits the list's 624 when the gallery is 640 wide.
    static constexpr int perRow = 5;
    static constexpr Size cell{124, 150};

    void open(Hall hall)
    {
        // The new hall must be in place before the new list is, since the list's callbacks look up
        // m_hall by index.
        m_hall = std::move(hall);
        if (m_list)
            m_list->remove();
        m_list = &add<List>(Size{size().width - 16, size().height - 64}, Scroll::Way::Down,
            List::Source{.make =
                             [this](int index) {
                                 auto row = std::make_unique<Node>();
                                 row->setSize(size().width - 16, cell.height);
                                 fill(*row, index);
                                 return row;
                             },
                .refresh = [this](Node& row, int index) { fill(row, index); },
                .cell = {size().width - 16, cell.height}});
        m_list->setPosition(8, 4);
        // Rounds up so that a last, partly filled row counts: 11 exhibits give 15 / 5 = 3 rows, 10
        // give 2 and none gives 0.
        m_list->setCount(int(m_hall.size() + perRow - 1) / perRow);
    }

    // Serves both new rows and refreshed ones, hence the clearing first; otherwise a refreshed row
    // would keep its former buttons.
    void fill(Node& row, int index)
    {
        row.removeChildren();
        // Row 2 covers exhibits 10 to 14, cut short at the end of the hall.
        for (size_t i = size_t(index) * perRow; i < std::min(m_hall.size(), size_t(index + 1) * perRow);
             i++) {
            const Exhibit& exhibit = m_hall[i];
            auto& button = row.add<Button>(
                exhibit.icon.empty() ? "theme/dark.png" : numbered("icon_frame_bg_", exhibit.quality));
            button.setSize(110, 110);
            button.setPosition(float(i % perRow) * cell.width + 7, 34);
            // The exhibit is copied, so the handler keeps no reference into m_hall, which open()
            // replaces.
            button.onTap([this, exhibit] { show(exhibit); });
            if (!exhibit.figure.empty()) {
                button.setClipped(true);
                auto& still = button.add<Figure>(exhibit.figure);
                still.setPosition(55, 55);
                still.setScale(0.36f);
                // Picks a frame two fifths of the way through, counting 30 to a unit of length: a
                // length of 2 gives 24 of 60.
                still.showFrame(still.length() * 30 * 0.4f);
            }
            if (!exhibit.sound.empty()) {
                auto& drum = button.add<Image>("icon/sound.png");
                drum.setPosition(23, 23);
            }
            if (!exhibit.icon.empty()) {
                button.add<Image>(exhibit.icon);
                button.add<Image>(numbered("icon_frame_board_", exhibit.quality));
            }
            auto& name = row.add<Label>(exhibit.name, TextStyle(18, Color::hex(0x5f4c36)));
            name.setSize(cell.width - 4, 26);
            name.setAlign(Across::Middle);
            name.setPosition(float(i % perRow) * cell.width + 2, 6);
        }
    }

    void show(const Exhibit& exhibit)
    {
        if (!exhibit.sound.empty()) {
            // A single slash means the file lies directly in the sound folder and is played as
            // music; "sound/a/b.mp3" has two and is played as an effect.
            if (exhibit.sound.find('/') == exhibit.sound.rfind('/'))
                Sound::playMusic(exhibit.sound, true);
            else
                Sound::play(exhibit.sound);
            return;
        }
        auto& curtain = add<Fill>(Color::hex(0x120806).faded(0.8f), size());
        // The pictures and the name are children of the curtain, so removing it clears them all.
        curtain.setTouchHandler({.began = [](const Touch&) { return Touched::Claimed; },
            .ended = [&curtain](const Touch&) { curtain.remove(); }});
        const Vec2 middle{size().width / 2, size().height / 2};
        // The ground comes first so that the large picture lies over it; effects have neither.
        for (const std::string& picture : {exhibit.ground, exhibit.large}) {
            if (picture.empty())
                continue;
            auto& image = curtain.add<Image>(picture);
            image.setAnchor(0.5f, 0.5f);
            image.setPosition(middle);
        }
        if (!exhibit.figure.empty()) {
            auto& figure = curtain.add<Figure>(exhibit.figure);
            figure.setPosition(middle);
            figure.play({}, true);
        }
        auto& name = curtain.add<Label>(exhibit.name, TextStyle(30, Color::hex(0xffe9a8)));
        name.setAnchor(0.5f, 0.5f);
        name.setPosition(middle.x, 60);
    }

    Hall m_hall;
    List* m_list = nullptr;
};

// Constructed before main runs, so the viewer can find it by name.
const Sample gallery("Gallery", [](Scene& scene) {
    openPackages();
    scene.add<Gallery>(scene.size());
});

}
