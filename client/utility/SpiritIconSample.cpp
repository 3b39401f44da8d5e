/*
 * Lays out icons that differ in level, name, ground and number, then an empty bowl and a shrunken
 * one, to compare them at a glance.
 */
#include "engine/Image.h"
#include "engine/Sample.h"
#include "utility/SpiritIcon.h"

static const Sample orbs("SpiritIcon", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    int place = 0;
    const auto next = [&] {
        // Five to a row, 122 apart: place 7 gives x 264, one row of 170 lower.
        const int at = place++;
        return Vec2{20 + float(at % 5) * 122, scene.size().height - 180 - float(at / 5) * 170};
    };
    for (const SpiritIcon::Look& look :
        {SpiritIcon::Look{6404, 12}, {6305, 0}, {6206}, {.resId = 6107, .hasNameBg = false},
            {.resId = 6003, .num = 3}, {.resId = 6412, .hasName = false}, {.resId = 987654, .level = 1}})
        scene.add<SpiritIcon>(look).setPosition(next());
    scene.add<SpiritIcon>().setPosition(next());
    auto& small = scene.add<SpiritIcon>(SpiritIcon::Look{6311, 99});
    small.setSize(70, 88);
    small.setPosition(next());
});
