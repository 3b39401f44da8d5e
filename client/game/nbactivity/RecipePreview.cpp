/*
 * Opens a popup that lists recipes, each with a title and a grid of the things it can give. The
 * text of each recipe is parsed once into Gifts, whose height then sets the size of its table
 * cell. Cells are filled by one function both when created and when refreshed, and GiftsRow lays
 * out the things inside them. The height and the positions rest on the same constants for line and
 * columns, so these have to change together.
 */
#include "game/nbactivity/RecipePreview.h"

#include "data/data_message_message.h"
#include "game/popups/RewardItem.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/nbhuodong/duihuan_preview.h"
#include "layouts/nbhuodong/duihuan_preview_item.h"

#include <sstream>

namespace {

constexpr int s_about = 22;  // Of data_message_message.
constexpr int s_columns = 4;
constexpr float s_line = 150, s_heading = 56;

struct Gifts {
    std::string title;
    std::vector<RewardEntry> things;

    // Reads pairs of type and id divided by semicolons: "1;23;2;45" gives two things. A type with
    // no id after it ends the loop and is dropped, and text that is not a number becomes 0.
    explicit Gifts(const RecipeGifts::Recipe& recipe)
        : title(recipe.tagName)
    {
        std::istringstream fields(recipe.view);
        for (std::string type, id; std::getline(fields, type, ';') && std::getline(fields, id, ';');)
            things.push_back({.type = ITEM_TYPE(std::atoi(type.c_str())), .id = std::atoi(id.c_str())});
    }
    // Rounds up to full lines: 4 things need 56 + 150 = 206, 5 need 56 + 300 = 356, and none leave
    // just the heading.
    float height() const { return s_heading + s_line * float((things.size() + s_columns - 1) / s_columns); }
};

class GiftsRow final : public Node {
public:
    GiftsRow(Game& game, const Gifts& gifts, Size size)
    {
        setSize(size);
        NbhuodongDuihuanPreviewItemLayout layout(*this);
        layout.titleLabel.setText(gifts.title);
        const Size room = layout.thingsNode.size();
        for (size_t i = 0; i < gifts.things.size(); i++) {
            auto& thing = layout.thingsNode.add<RewardItem>(game, gifts.things[i]);
            thing.setSize(104, 146);
            thing.setPosition(room.width / s_columns * (float(i % s_columns) + 0.5f) - 52,
                room.height - s_line * float(i / s_columns + 1) + 4);
        }
    }
};

class RecipePreviewLayer final : public ShadeLayer {
public:
    // The recipes are converted into the layer's own list, so the caller's RecipeGifts need not
    // outlive this call.
    RecipePreviewLayer(Game& game, const RecipeGifts& gifts)
        : m_gifts(gifts.list.begin(), gifts.list.end())
    {
        m_layout.aboutLabel.setText(table<data_message_message>()[s_about].text);
        m_layout.closeBtn.onTap([this] { close(); });
        const auto size = [this](int i) {
            return Size{m_layout.listView.size().width, m_gifts[size_t(i)].height()};
        };
        const auto fill = [this, &game, size](Node& cell, int i) {
            // A refreshed cell may still hold the row of another recipe, so it is emptied and
            // resized before the new row is added.
            cell.removeChildren();
            cell.setSize(size(i));
            cell.add<GiftsRow>(game, m_gifts[size_t(i)], size(i));
        };
        m_layout.listView.add<TableViewExt>(TableViewExt::Params{.size = m_layout.listView.size(),
            .direction = Scroll::Way::Down,
            .createFunc =
                [fill](int i) {
                    auto cell = std::make_unique<Node>();
                    fill(*cell, i);
                    return cell;
                },
            .refreshFunc = fill,
            .cellNum = int(m_gifts.size()),
            .gap = 4,
            .cellSizeFunc = size});
        popUp(m_layout.window);
    }

private:
    const std::vector<Gifts> m_gifts;
    NbhuodongDuihuanPreviewLayout m_layout{*this};
};

}

void openRecipePreview(Game& game, const RecipeGifts& gifts)
{
    openPopup(std::make_unique<RecipePreviewLayer>(game, gifts));
}
