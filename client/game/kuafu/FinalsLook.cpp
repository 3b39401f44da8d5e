// Around the war's finals: signing up, the schedule, the champions and the toast to them.
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/kuafu/WarLook.h"
#include "utility/Motion.h"

#include "layouts/kuafu/final_schedule_layer.h"
#include "layouts/kuafu/kuafu_apply_msgBox.h"
#include "layouts/kuafu/retrospection_layer.h"

namespace {

using common::getLanguageString;

// Draws the pages around the finals from fixed data, so they can be looked at without a game.
// champions() and schedule() each build a scene whose variant depends on the stage number, and
// ApplyBox is a window to lie over one. The samples at the end choose the stages: champions() is a
// past season at 1, the sign-up at 2 and the latest champions at 12.
std::string season(std::string_view number = "一二")
{
    return getLanguageString("@KuafuTitle", std::string(number));
}

std::unique_ptr<WarLook> champions(int stage)
{
    auto scene = std::make_unique<WarLook>(stage, stage == 1 ? 3 : 0);
    const KuafuRetrospectionLayerLayout layout(scene->content());
    layout.title_label.setText(season(stage == 1 ? "一一" : "一二"));
    layout.left_btn.setVisible(stage == 1);
    layout.right_btn.setVisible(stage == 1);
    // The same margins and limit as in ChampionsPage, repeated here, so a change there has to be
    // made here as well. A content 760 high leaves 584.
    const float room = scene->content().size().height - 94 - 82;  // Below the title.
    layout.champions.setScale(std::min(1.08f, room / layout.champions.size().height));
    // At the sign-up nobody has won yet; the stands are filled below all the same, but stay
    // hidden.
    layout.champions.setVisible(stage != 2);
    for (size_t i = 0; i < 3; i++) {
        const int hero[]{103, 105, 112};
        layout.hero[i]->setPicture("hero/large/" + ResMgr::getCardData(hero[i]).arr_body[2] + ".png");
        layout.name[i]->setText(warPlayers[i].name);
        layout.server[i]->setText(warPlayers[i].server);
        layout.gang[i]->setText("[" + warPlayers[i].guild + "]");
        layout.gang[i]->setVisible(!warPlayers[i].guild.empty());
    }
    // One button serves both pages: it signs up at stage 2 and toasts at the others. A past season
    // has it disabled, as on the real page.
    layout.toast_btn.setTitle(getLanguageString(stage == 2 ? "@baoming" : "@kfs_jingjiu"));
    layout.toast_btn.setEnabled(stage != 1);
    return scene;
}

std::unique_ptr<WarLook> schedule(int stage)
{
    auto scene = std::make_unique<WarLook>(stage, stage == 2 || stage == 12 ? 1 : 0);
    const KuafuFinalScheduleLayerLayout layout(scene->content());
    layout.title_label.setText(season());
    Label* const moments[]{&layout.moment_name0, &layout.moment_name1, &layout.moment_name2,
        &layout.moment_name3, &layout.moment_name4, &layout.moment_name5, &layout.moment_name6,
        &layout.moment_name7, &layout.moment_name8, &layout.moment_name9};
    for (int i = 0; i < 10; i++) {
        // Row i stands for stage i + 2, so the ten rows cover stages 2 to 11: schedule(6) lights
        // row 4, and stage 12 would light none.
        const bool now = i + 2 == stage;
        moments[i]->setText(table<data_kuafuzhanconfig_kuafuzhanconfig>()[i + 2].lang);
        moments[i]->setColor(Color::hex(now ? 0xff2600 : 0x703300));
        layout.now[size_t(i)]->setVisible(now);
    }
    return scene;
}

// One layout holds both versions, and the flag shows exactly one of the two nodes. The texts are
// set either way.
struct ApplyBox final : ShadeLayer {
    explicit ApplyBox(bool knockout)
    {
        Node& window = addFrame({540, 330});
        const KuafuKuafuApplyMsgBoxLayout layout(window);
        layout.apply_node.setVisible(!knockout);
        layout.knockout_node.setVisible(knockout);
        layout.content3.setText(getLanguageString("@kuafuApplyTip3", 1286));
        layout.content4.setText(getLanguageString("@kuafuApplyTip4"));
        layout.content5.setText(getLanguageString("@kuafuApplyTip5"));
        popUp(window);
    }
};

const Sample last("look: war, champions", [](Scene&) { Stage::get().replace(champions(12)); });
const Sample past("look: war, past champions", [](Scene&) { Stage::get().replace(champions(1)); });
const Sample apply("look: war, sign-up", [](Scene&) { Stage::get().replace(champions(2)); });
const Sample finals("look: war, schedule", [](Scene&) { Stage::get().replace(schedule(6)); });
const Sample sure("look: war, sign-up box", [](Scene&) {
    // The scene is replaced before the box opens, so that the box lies over the new scene.
    Stage::get().replace(champions(2));
    openPopup(std::make_unique<ApplyBox>(false));
});
const Sample knockout("look: war, knockout", [](Scene&) {
    Stage::get().replace(schedule(3));
    openPopup(std::make_unique<ApplyBox>(true));
});

}
