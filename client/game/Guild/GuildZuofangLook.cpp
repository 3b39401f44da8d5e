// The guild's workshop: idle, at work, and before it makes anything.
#include "data/data_union_gongfang_union_gongfang.h"
#include "game/Guild/GuildLook.h"
#include "utility/Icon.h"
#include "utility/Things.h"

#include "layouts/guild/guild_zuofang_layer.h"

namespace {

using Popup = PopupLook<GuildGuildZuofangLayerLayout>;

// Builds the popup for a level but leaves opening it to the caller, who can change the layout
// first. The amounts are fixed samples; names, gains and locks come from the table, so they follow
// its rows.
std::unique_ptr<Popup> workshop(int level)
{
    showGuildLand();
    auto popup = std::make_unique<Popup>(Size{616, 748});
    auto& layout = popup->layout;
    layout.level_lbl.setText("LV." + std::to_string(level));
    layout.gold_lbl.setText("86200");
    layout.cost_lbl.setText("24000");
    layout.own_lbl.setText("12860");
    for (const int id : {1, 2}) {
        const auto& line = table<data_union_gongfang_union_gongfang>()[id];
        // The rows count from 1 and the places in the layout from 0.
        const size_t place = size_t(id - 1);
        // A line opens at exactly its own level. Either its unlock text or its lock is shown,
        // never both.
        const bool open = level >= line.level;
        layout.open[place]->setText(line.unlock);
        layout.open[place]->setVisible(open);
        layout.lockText[place]->setText(line.lock);
        layout.lock[place]->setVisible(!open);
    }
    layout.tab[0]->setSelected(level > 0);
    // The normal and the fast work both show row 1: the same item, with different amounts.
    const auto& line = table<data_union_gongfang_union_gongfang>()[1];
    // Holds line by reference, so it may only be used inside this function.
    const auto gain = [&line](int count) {
        return getLanguageString("@Increase") + std::to_string(count)
            + ResMgr::getItemNameByType(ITEM_TYPE::daoju, line.itemid);
    };
    layout.normal_icon.refreshIcon({.id = line.itemid});
    layout.fast_icon.refreshIcon({.id = line.itemid});
    layout.normal_add_lbl.setText(gain(line.gongfang_num));
    layout.fast_add_lbl.setText(gain(line.double_gongfang_num));
    layout.fast_build_lbl.setText(std::to_string(line.fast_build_gold));
    layout.normal_end_lbl.setText(std::to_string(line.end_cost_gold));
    layout.free_lbl.setText("2");
    return popup;
}

// Each sample builds its popup only when it is called, not when the constant is made.
const Sample idle("look: guild workshop", [](Scene&) { openPopup(workshop(4)); });
const Sample works("look: guild workshop at work", [](Scene&) {
    auto popup = workshop(4);
    // The reference leads into the popup, so all changes are made before the pointer is moved away
    // at the end.
    auto& layout = popup->layout;
    layout.line[1]->hide();
    layout.normal_build_btn.hide();
    layout.normal_end_node.show();
    layout.normal_time_lbl.show();
    layout.normal_time_lbl.setText("03:42:18");
    layout.fast_build_btn.disable();
    layout.free_node.hide();
    layout.extra_node.show();
    layout.extra_lbl.setText("3");
    layout.extraGold_lbl.setText("20");
    openPopup(std::move(popup));
});
const Sample closed("look: guild workshop, new", [](Scene&) {
    // Level 0 leaves the tab unselected and locks each line whose level is 1 or more. The gains
    // that workshop() wrote are replaced below, since nothing is determined yet.
    auto popup = workshop(0);
    auto& layout = popup->layout;
    for (Label* label : {&layout.normal_add_lbl, &layout.fast_add_lbl})
        label->setText(getLanguageString("@HintUndetermined"));
    layout.normal_notOpen.show();
    layout.fast_notOpen.show();
    layout.normal_build_btn.disable();
    layout.fast_build_btn.disable();
    openPopup(std::move(popup));
});

}
