/*
 * Lays out icons with names to look at: several types, a grey one, a long name at four widths and
 * a lone high id, with next() handing out the places in the order of the calls.
 */
#include "engine/Sample.h"
#include "utility/IconSprite.h"
#include "utility/RewardEntry.h"

static const Sample things("IconSprite", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    const float top = scene.size().height;
    int place = 0;
    // Five to a row, 124 apart, with the rows 170 apart: the seventh call has at = 6 and gets x =
    // 136, y = top - 350.
    const auto next = [&] {
        const int at = place++;
        return Vec2{12 + float(at % 5) * 124, top - 180 - float(at / 5) * 170};
    };
    for (const Icon::Look& look : {Icon::Look{ITEM_TYPE::xiake, 101}, {.type = ITEM_TYPE::canhun, .id = 601},
             {.type = ITEM_TYPE::zhuangbei, .id = 1205},
             {.type = ITEM_TYPE::daoju, .id = 2, .iconNum = 999999},
             {.type = ITEM_TYPE::xiake, .id = 102, .isGray = true}})
        scene.add<IconSprite>(look).setPosition(next());
    const RewardEntry longName{
        .type = ITEM_TYPE::daoju, .id = 4012, .num = 12, .name = "十二个字的名字也放得下吧"};
    for (const float width : {110.f, 94.f, 76.f, 60.f}) {
        auto& thing = scene.add<IconSprite>(longName);
        thing.setSize(width, width + 48);
        thing.setPosition(next());
    }
    scene.add<IconSprite>(Icon::Look{.type = ITEM_TYPE::daoju, .id = 987654}).setPosition(next());
});
