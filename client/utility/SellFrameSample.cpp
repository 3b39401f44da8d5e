/*
 * Shows three selling bars above one another, to compare usual words and numbers with very long
 * ones and with a bar that has no icon.
 */
#include "engine/Sample.h"
#include "utility/SellFrame.h"
#include "utility/TipLabel.h"

static const Sample bars("SellFrame", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    const auto sell = [] { show_tip_label("出售成功"); };
    // Stays where the constructor puts it, at the bottom; the others are moved up to 300 and 500.
    auto& heroes = scene.add<SellFrame>(
        {.leftTitle = "@Selected", .rightTitle = "@TotalSell", .icon = "#mm_silver.png", .sellFunc = sell});
    heroes.setLeftNum(12);
    heroes.setRightNum(986400);

    auto& longest = scene.add<SellFrame>({.leftTitle = "已经选择的宠物：",
        .rightTitle = "全部出售的总价：",
        .icon = "#mm_silver.png",
        .sellFunc = sell});
    longest.setPosition(scene.size().width / 2, 300);
    longest.setLeftNum(999999);
    longest.setRightNum(999999999);

    scene.add<SellFrame>({.leftTitle = "@selectedPet", .rightTitle = "@TotalSell", .sellFunc = sell})
        .setPosition(scene.size().width / 2, 500);
});
