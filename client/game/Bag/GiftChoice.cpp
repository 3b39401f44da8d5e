/*
 * Shows the things of a gift in a row and, if asked to, lets one be chosen. The gift's record
 * becomes m_things, and the cells, the taps and m_choice all refer to a thing by its place in that
 * list. A tap marks a place and reloads the list; the confirm button then closes the box and hands
 * on the id of the marked thing.
 */
#include "game/Bag/GiftChoice.h"

#include "data/data_item_item.h"
#include "game/popups/ItemInformation.h"
#include "utility/Motion.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/bag/bag_select_item.h"

namespace {

constexpr int s_rare = 10;  // The effect of gifts whose things shine.
constexpr Size s_cell{118, 170};

// The three parameter lists run side by side: type, id and number of the same thing. The second
// one sets the length, so the others must be at least as long; without it the gift has no things.
std::vector<RewardEntry> thingsOf(const data_item_item& gift)
{
    std::vector<RewardEntry> things;
    for (size_t i = 0; gift.para2 && i < gift.para2->size(); i++)
        things.push_back({.type = ITEM_TYPE((*gift.para1)[i]),
            .id = (*gift.para2)[i],
            .num = (*gift.para3)[i],
            .shines = gift.effecttype == s_rare});
    return things;
}

struct Choice final : Node {
    BagBagSelectItemLayout m_layout{*this};
};

}

void GiftChoice::open(Game& game, int gift, const Node& owner, Chosen chosen)
{
    // Ties the callback to the life of the owner, since the box is a popup of its own and not the
    // owner's child.
    openPopup(std::make_unique<GiftChoice>(game, gift, owner.life().bind(std::move(chosen))));
}

GiftChoice::GiftChoice(Game& game, int gift, Chosen chosen)
    : m_game(game)
    , m_chosen(std::move(chosen))
    , m_things(thingsOf(table<data_item_item>().get(gift)))
    , m_frame(addFrame({563, 350}))
    , m_layout(m_frame)
{
    m_layout.title.setText(table<data_item_item>().get(gift).name);
    m_layout.light.hide();
    m_layout.closeBtn.show();
    m_layout.closeBtn.onTap([this] { close(); });
    m_layout.confirmBtn.onTap([this] { confirm(); });

    Node& place = m_layout.listView;
    // Three things take 354 and stand in the middle of the place; a longer row is cut to the
    // place's width.
    const float width = std::min(place.size().width, s_cell.width * float(m_things.size()));
    m_list = &place.add<TableViewExt>({.size = {width, s_cell.height},
        .createFunc =
            [this](int i) {
                auto cell = std::make_unique<Choice>();
                cell->m_layout.thing.refresh(m_things[size_t(i)]);
                return cell;
            },
        .refreshFunc =
            [this](Node& cell, int i) {
                auto& layout = static_cast<Choice&>(cell).m_layout;
                layout.thing.refresh(m_things[size_t(i)]);
                // False for all cells while nothing is chosen, as an empty optional equals no
                // number.
                layout.chosen.setVisible(m_choice == i);
            },
        .cellNum = int(m_things.size()),
        .cellSize = s_cell,
        .touchFunc = [this](Node&, int i) { touch(i); }});
    m_list->setAnchor(0.5f, 0.5f);
    m_list->setPosition(place.size().width / 2, place.size().height / 2);
    popUp(m_frame);
}

void GiftChoice::touch(int place)
{
    if (!m_chosen)
        return ItemInformation::open(m_game, m_things[size_t(place)]);
    m_choice = place;
    // Runs refreshFunc again, which moves the mark from the old cell to the new one.
    m_list->reloadData();
}

void GiftChoice::confirm()
{
    // The box stays open until something is chosen. When it only shows things, the button just
    // closes it.
    if (m_chosen && !m_choice)
        return show_tip_label("@xuanzeduihuan");
    close();
    if (m_chosen)
        m_chosen(m_things[size_t(*m_choice)].id);
}
