/*
 * Registers two samples of what opens over the bag when an item is used: the box that asks for a
 * count, and the choice among a gift's things. Both first run the bag's own sample to have it as
 * background. ChoiceBox only draws a choice: its second cell is marked from the start, and neither
 * taps nor buttons are handled.
 */
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/CountBox.h"
#include "utility/IconSprite.h"
#include "utility/TableViewExt.h"

#include "layouts/bag/bag_select_item.h"
#include "layouts/reward/reward_msg_box.h"

namespace {

// Finds the bag's sample by its name, so the two must be changed together.
void openBag()
{
    Sample::all().at("look: bag")(*Stage::get().scene());
}

struct Choice final : Node {
    BagBagSelectItemLayout m_layout{*this};
};

struct ChoiceBox final : ShadeLayer {
    explicit ChoiceBox(int gift)
    {
        const auto& item = table<data_item_item>()[gift];
        m_layout.title.setText(item.name);
        m_layout.light.hide();
        m_layout.closeBtn.show();
        // Copies, which the callback below takes along, as it may run after the constructor has
        // ended. Both lists are read without a test, so the gift must have them.
        const Values<int> types = *item.para1, ids = *item.para2;
        Node& place = m_layout.listView;
        // Two things make the list 236 wide, and it is centred below; more are limited by the
        // width of the place.
        auto& list
            = place.add<TableViewExt>({.size = {std::min(place.size().width, 118.f * float(ids.size())), 180},
                .createFunc =
                    [types, ids](int i) {
                        auto cell = std::make_unique<Choice>();
                        cell->m_layout.thing.refresh(
                            Icon::Look{.type = ITEM_TYPE(types[size_t(i)]), .id = ids[size_t(i)]});
                        cell->m_layout.chosen.setVisible(i == 1);
                        return cell;
                    },
                .refreshFunc = [](Node&, int) {},
                .cellNum = int(ids.size()),
                .cellSize = {118, 170}});
        list.setAnchor(0.5f, 0.5f);
        list.setPosition(place.size().width / 2, place.size().height / 2);
    }
    Node& m_frame = addFrame({563, 350});
    RewardRewardMsgBoxLayout m_layout{m_frame};
};

const Sample count("look: use count", [](Scene&) {
    openBag();
    // The scene is asked for only now, because openBag() may have put another in place of the one
    // handed in.
    CountBox::open({.name = common::getLanguageString("@SelectNumber", "金宝箱"),
                       .have = common::getLanguageString("@HaveTxt", 8),
                       .most = 8},
        *Stage::get().scene(), [](int) {});
});

const Sample choice("look: gift choice", [](Scene&) {
    openBag();
    openPopup(std::make_unique<ChoiceBox>(4027));
});

}
