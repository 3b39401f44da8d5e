/*
 * Shows three strips: one of words with numbers and a locked tab, one that runs down, and one of
 * pictures. The first writes the chosen page into a label.
 */
#include "engine/Sample.h"
#include "utility/BaseTab.h"
#include "utility/TipLabel.h"

namespace {

BaseTab& strip(Scene& scene, Vec2 at, BaseTab::Params params)
{
    BaseTab& tabs = scene.add<BaseTab>(std::move(params));
    tabs.setAnchor(0, 1);
    // Places are given from the upper left corner, while y counts upwards: 78 becomes the scene's
    // height less 78.
    tabs.setPosition(at.x, scene.size().height - at.y);
    return tabs;
}

const Sample tabs("BaseTab", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    Label& chosen = scene.add<Label>("", textStyle("heading"));
    chosen.setPosition(200, scene.size().height - 300);

    BaseTab& kinds = strip(scene, {12, 78},
        {.tabs = {"侠客", "残魂", "珍藏的兵器", "战利品"},
            .tabListener = [&](int tab) { chosen.setText("第 " + std::to_string(tab + 1) + " 页"); },
            .checkFunc =
                [](int tab) {
                    // The check is asked when another tab is tapped, so it is also the place to
                    // say why this one is refused.
                    if (tab == 3)
                        show_tip_label("十级开启");
                    return tab != 3;
                }});
    // From no number to three digits, to show the badge hidden, at its least width and stretched.
    for (const auto& [tab, count] : {std::pair{0, 0}, {1, 7}, {2, 12}, {3, 999}})
        kinds.setNum(tab, count);

    strip(scene, {12, 180}, {.tabs = {"攻击", "防御", "辅助"}, .direction = Scroll::Way::Down}).setNum(1, 12);
    // Without unSelImage, so the tabs that aren't chosen are darkened.
    strip(scene, {12, 400}, {.tabs = {"zhenrong_work_1.png", "zhenrong_work_2.png", "zhenrong_work_3.png"}})
        .setNum(2, 3);
});

}
