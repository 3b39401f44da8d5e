/*
 * Sets out small cards with boss icons in one sample and large cards of several item types in the
 * other. Both place their cards in rows of three by a running number: the remainder gives the
 * column, the quotient the row.
 */
#include "engine/Sample.h"
#include "utility/BossIcon.h"
#include "utility/CardObj.h"
#include "utility/LargeCard.h"

namespace {

const Sample cards("CardObj", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    int place = 0;
    for (const int id : {101, 1, 102, 201, 401, 99999999}) {
        // Stars run from 1 to 5 and start again, so the sixth card has 1.
        auto& card = scene.add<CardObj>(CardObj::Hero{.id = id, .star = place % 5 + 1});
        // The fifth card, place 4, stands in column 1 of row 1: x is 240, y is 410 below the top.
        card.setPosition(40 + float(place % 3) * 200, scene.size().height - 210 - float(place / 3) * 200);
        place++;
    }
    for (int cover = 0; cover <= 3; cover++) {
        auto& boss = scene.add<BossIcon>();
        boss.show("hero_157", cover);
        boss.setPosition(30 + float(cover) * 150, scene.size().height - 560);
    }
});

const Sample large("LargeCard", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    const std::pair<ITEM_TYPE, int> things[]{{ITEM_TYPE::xiake, 101}, {ITEM_TYPE::zhuangbei, 1205},
        {ITEM_TYPE::chongwu, 10002}, {ITEM_TYPE::wuxue, 5001}, {ITEM_TYPE::daoju, 4012},
        {ITEM_TYPE::xiake, 99999999}};
    int place = 0;
    for (const auto& [type, id] : things) {
        auto& card = scene.add<LargeCard>();
        card.show(type, id);
        // The last card, place 5, stands at x 428 and 600 below the top.
        card.setPosition(8 + float(place % 3) * 210, scene.size().height - 300 - float(place / 3) * 300);
        place++;
    }
});

}
