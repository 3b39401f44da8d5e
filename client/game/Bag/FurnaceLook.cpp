/*
 * Registers samples that put the furnace screens on the stage with fixed things and numbers.
 * Screen shows either melting or rebirth, Picker a list of seven rows to choose from, and Help a
 * text in a popup. The samples at the end hand their arguments to constructors, which fill the
 * layouts at once; only list rows and cells are filled through callbacks. No button gets a handler
 * here, so what is seen depends on the arguments alone.
 */
#include "data/data_item_item.h"
#include "data/data_message_message.h"
#include "engine/Sample.h"
#include "engine/Scroll.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "utility/Effects.h"
#include "utility/IconSprite.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/Stars.h"
#include "utility/TableViewExt.h"

#include "layouts/lianhualu/ccb_lianhualu.h"
#include "layouts/lianhualu/choose_item.h"
#include "layouts/lianhualu/lianhualu_bottom_frame.h"
#include "layouts/lianhualu/lianhualu_desc.h"
#include "layouts/lianhualu/lianhualu_item_tab_view.h"
#include "layouts/lianhualu/lianhualu_tab_view.h"

namespace {

enum class View { Melt, Reborn };

// The base class builds the frame first, then m_tabs and m_layout are built in the order of their
// declaration, and only then does the constructor's body fill them.
struct Screen final : BaseScene {
    Screen(Game& game, View view, int chosen)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        const bool melts = view == View::Melt;
        m_tabs.tab[melts ? 0 : 1]->setSelected(true);
        // The flame is added in both views, before one of the two nodes below is hidden.
        m_layout.fire.add(ResMgr::createArma({.armaName = "lianhualuhuoyan", .isRetain = true}));
        m_layout.refineNode.setVisible(melts);
        m_layout.rebornNode.setVisible(!melts);
        m_layout.costLabel.setText(chosen ? "280" : "0");
        // Three chosen things take the places 0 to 2 with the ids 1301 to 1303. The number isn't
        // checked against the layout, so it must be neither negative nor larger than the count of
        // its places.
        for (size_t i = 0; melts && i < size_t(chosen); i++) {
            m_layout.empty[i]->hide();
            m_layout.thing[i]->setVisible(true);
            m_layout.thing[i]->refresh(Icon::Look{.type = ITEM_TYPE::zhuangbei, .id = 1301 + int(i)});
        }
        // Rebirth takes a single thing, so here any number but 0 means the same.
        if (!melts && chosen) {
            const RewardEntry thing{.type = ITEM_TYPE::zhuangbei, .id = 1301};
            m_layout.rebornEmpty.hide();
            m_layout.rebornIcon.show();
            m_layout.rebornIcon.refreshIcon(thing);
            showName(m_layout.rebornName, thing);
        }
        // With nothing chosen no list is built, and the layout's noReturns node is left as it is.
        if (chosen)
            listReturns({{.id = 2, .num = 128000}, {.id = 10, .num = 64}, {.id = 53, .num = 12},
                {.id = 4088, .num = 30}, {.id = 16, .num = 8}, {.id = 4016, .num = 1},
                {.id = 7, .num = 2000}});
    }
    // Both callbacks hold a copy of the things, because the list keeps them after the
    // constructor's temporary vector is gone. The cast in the second one holds since the first
    // makes nothing but IconSprite cells.
    void listReturns(const std::vector<RewardEntry>& things)
    {
        m_layout.noReturns.hide();
        m_layout.listView.add<TableViewExt>({.size = m_layout.listView.size(),
            .createFunc =
                [things](int i) {
                    auto thing = std::make_unique<IconSprite>(things[size_t(i)]);
                    thing->setSize(92, 124);
                    return thing;
                },
            .refreshFunc
            = [things](Node& thing, int i) { static_cast<IconSprite&>(thing).refresh(things[size_t(i)]); },
            .cellNum = int(things.size()),
            .cellSize = {92, 124},
            .gap = 12});
    }
    // Must stay above m_layout: content() measures the tabs when it is first called, and doesn't
    // make room for tabs that are built later.
    LianhualuLianhualuTabViewLayout m_tabs{subTop()};
    LianhualuCcbLianhualuLayout m_layout{content()};
};

void open(View view, int chosen)
{
    Stage::get().replace(std::make_unique<Screen>(SampleGame::get(), view, chosen));
}

// One line of the picker. The same layout serves both lists: grade and aptitude text are for
// heroes, the board with its number and the natures for equipment.
struct Row final : Node {
    void show(int index, bool equipment)
    {
        // As many ids as Picker adds rows; a longer list of heroes needs more ids here.
        const std::array heroes{104, 106, 108, 401, 454, 207, 217};
        const RewardEntry thing = equipment
            ? RewardEntry{.type = ITEM_TYPE::zhuangbei, .id = 1301 + index}
            : RewardEntry{.type = ITEM_TYPE::xiake, .id = heroes[size_t(index)]};
        const int star = ResMgr::getItemStar(thing.type, thing.id);
        m_layout.headIcon.refreshIcon(thing);
        showName(m_layout.nameLabel, thing);
        m_layout.clsLabel.setText(index == 1 && !equipment ? "+2" : "");
        // The levels rise by seven from row to row: 1, 8, 15, up to 43 in the seventh.
        m_layout.levelLabel.setText("LV." + std::to_string(1 + index * 7));
        m_layout.zizhiLabel.setText(equipment ? "" : "资质 12");
        m_layout.grade.show(star);
        m_layout.grade.setVisible(!equipment);
        m_layout.gradeBg.setVisible(equipment);
        m_layout.gradeBg.setPicture("item_board_num_" + std::to_string(star) + ".png");
        m_layout.gradeLabel.setText("8");
        m_layout.natureNode.setVisible(equipment);
        m_layout.nature[0]->setText("生命+225");
        m_layout.nature[1]->setText("物防+52");
        m_layout.flag.setPicture(equipment ? "equip_armour_tab.png" : "zhenrong_job_2.png");
        // The first two rows are ticked, which agrees with the "2" that Picker writes into its
        // bar.
        m_layout.selectBtn.setSelected(index < 2);
    }
    LianhualuChooseItemLayout m_layout{*this};
};

// With ownBottom the frame leaves its bottom band empty but keeps its height, and m_bar is built
// there in place of the usual menu.
struct Picker final : BaseScene {
    Picker(Game& game, bool equipment)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .ownBottom = true})
    {
        // The flag serves as the index: false selects tab 0, true tab 1.
        m_tabs.tab[equipment]->setSelected(true);
        m_bar.numLabel.setText("2");
        Node& place = content();
        // The content stands on its lower edge, so the 8 are taken off at the top and leave a gap
        // below the tabs. It must be done before addRows() gets the place.
        place.setSize(place.size().width, place.size().height - 8);
        addRows<Row>(place, 7, [equipment](Row& row, int i) { row.show(i, equipment); });
    }
    LianhualuLianhualuItemTabViewLayout m_tabs{subTop()};
    LianhualuLianhualuBottomFrameLayout m_bar{bottom()};
};

struct Help final : ShadeLayer {
    Help()
    {
        m_layout.title.setText("熔炼说明");
        m_layout.descLabel.setText(table<data_message_message>()[11].text);
        // The label has its size only once the text is set, the scroll view takes its content size
        // from it, and only then can it be moved to the top.
        m_layout.scrollView.setContentSize(m_layout.descLabel.size());
        m_layout.scrollView.toTop();
    }
    // Declared before m_layout, which is built into it.
    Node& m_frame = addFrame({540, 420});
    LianhualuLianhualuDescLayout m_layout{m_frame};
};

const Sample melt("look: furnace", [](Scene&) { open(View::Melt, 3); });
const Sample empty("look: furnace, empty", [](Scene&) { open(View::Melt, 0); });
const Sample reborn("look: furnace, reborn", [](Scene&) { open(View::Reborn, 1); });
const Sample heroes("look: furnace picker",
    [](Scene&) { Stage::get().replace(std::make_unique<Picker>(SampleGame::get(), false)); });
const Sample pieces("look: furnace picker, equipment",
    [](Scene&) { Stage::get().replace(std::make_unique<Picker>(SampleGame::get(), true)); });
// The furnace comes first, so that the popup opens over it and not over the scene that it
// replaces.
const Sample help("look: help text", [](Scene&) {
    open(View::Melt, 3);
    openPopup(std::make_unique<Help>());
});

}
