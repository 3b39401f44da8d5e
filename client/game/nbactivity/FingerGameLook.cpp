// Rock, paper, scissors against the swordsman in the tavern, and the cards that are turned afterwards.
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"

#include "layouts/nbhuodong/caiquan_layer.h"

namespace {

using common::getLanguageString;

// Fills the page with fixed figures, makes it the running scene and returns its layout, so that a
// sample can change the look afterwards.
NbhuodongCaiquanLayerLayout& tavern(int guesses, int turns)
{
    auto scene = std::make_unique<HubPage<NbhuodongCaiquanLayerLayout>>(6);
    auto& layout = scene->layout;
    auto& leaves = layout.fan_yan.add<Label>(
        getLanguageString("@WineSwordGod") + "05:12:30" + getLanguageString("@AfterLeave"),
        textStyle("onpicture"));
    leaves.setColor({217, 255, 201});
    leaves.setAnchor(0.5f, 0.5f);
    leaves.setPosition(layout.fan_yan.size().width / 2, layout.fan_yan.size().height * 0.6f);
    // Follows the page's height within bounds: a height of 803 gives about 1.2, while 1000 would
    // give 1.49 and is held at 1.4.
    layout.jiujianxian.setScale(std::clamp(scene->getContentHeight() / 669, 0.9f, 1.4f));
    // Three lists side by side. They must keep eight places, since the loop below reads pool[0] to
    // pool[7].
    const auto pool = things(std::vector{7, 12, 7, 12, 7, 11, 12, 7},
        std::vector{1, 4012, 2, 53, 4001, 4902, 4093, 4007}, std::vector{100, 5, 50000, 20, 1, 3, 5, 8});
    for (size_t i = 0; i < 8; i++) {
        layout.item_icon[i]->refreshIcon(pool[i]);
        showName(*layout.item_name[i], pool[i], ResMgr::Ground::Dark);
    }
    // A count other than zero shows the dot.
    layout.turnDot.setVisible(turns);
    layout.rest_cai_num.setText(std::to_string(guesses));
    layout.jingjiu_cost.setText("20");
    layout.rest_ttf.setText(getLanguageString("@DrawCardTimeLeft") + std::to_string(turns));
    layout.fan_pai_rest.setText(getLanguageString("@DrawCardTimeLeft") + std::to_string(turns));
    Stage::get().replace(std::move(scene));
    return layout;
}

const Sample playing("look: game, finger guessing", [](Scene&) { tavern(2, 1); });

const Sample cards("look: game, finger guessing, cards", [](Scene&) {
    auto& layout = tavern(1, 1);
    layout.main_node.hide();
    layout.jiujianxian.hide();
    layout.fanpai_node.show();
    // The same index in all three calls, so that back, face and prize belong to one card; the
    // others stay as the layout has them.
    layout.back[0]->hide();
    layout.face[0]->show();
    layout.prize[0]->refresh({.type = ITEM_TYPE::daoju, .id = 4012, .iconNum = 5});
});

}
