/*
 * Shows icons in a grid of five columns, to compare stars, counts, marks, glow and grey side by
 * side. firstOf picks a real thing for each star from the tables; add places the next icon, and
 * show fills it and writes its coloured name below. The icons take 20 cells, four full rows, with
 * the pet skill in the last.
 */
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Sample.h"
#include "utility/Icon.h"
#include "utility/RewardEntry.h"
#include "utility/Stars.h"

static int firstOf(ITEM_TYPE type, int star)
{
    if (type == ITEM_TYPE::xiake) {
        for (const data_card_card& card : table<data_card_card>())
            if (ResMgr::getItemStar(type, card.id) == star)
                return card.id;
    } else {
        // From star 4 on only pieces of a set are taken, so those icons glow; lower stars take any
        // piece.
        for (const data_item_item& item : table<data_item_item>())
            if (ITEM_TYPE(item.type) == type && item.quality == star && (item.Suit || star < 4))
                return item.id;
    }
    // Nothing in the table fits; the icon is then drawn with id 0.
    return 0;
}

static const Sample icons("Icon", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    // Inside this lambda the name hides the table lookup, which firstOf, standing outside, can
    // still use.
    Node& table = scene.add<Node>();
    int place = 0;
    const auto add = [&]() -> Icon& {
        Icon& icon = table.add<Icon>();
        // Place 7 is column 2 of row 1: x = 12 + 248 = 260, y = height - 290.
        icon.setPosition(12 + float(place % 5) * 124, scene.size().height - 150 - float(place / 5) * 140);
        place++;
        return icon;
    };
    const auto show = [&](const Icon::Look& look) {
        Icon& icon = add();
        icon.refreshIcon(look);
        Label& name = table.add<Label>(ResMgr::getItemNameByType(look.type, look.id), textStyle("quiet"));
        name.setColor(ResMgr::getItemNameColorByType(look.type, look.id));
        name.setAlign(Across::Middle);
        name.setSize(120, 24);
        // The label is 120 wide and the icon 110, so starting 5 to the left centres it.
        name.setPosition(icon.position() + Vec2{-5, -24});
    };
    for (const auto type : {ITEM_TYPE::xiake, ITEM_TYPE::zhuangbei})
        for (int star = 1; star <= 5; star++)
            show({.type = type, .id = firstOf(type, star)});
    show({.type = ITEM_TYPE::daoju, .id = 1, .iconNum = 999999});
    // Close to the largest int, to see how a very long count fits.
    show({.type = ITEM_TYPE::daoju, .id = 2, .iconNum = 2000000000});
    show({.type = ITEM_TYPE::daoju, .id = 3, .iconNum = 12});
    show({.type = ITEM_TYPE::daoju, .id = 4001, .isGray = true});
    show({.type = ITEM_TYPE::daoju, .id = 987654, .iconNum = 3});
    show({.type = ITEM_TYPE::canhun, .id = 101, .iconNum = 20});
    show({.type = ITEM_TYPE::chongwu_suipian, .id = 10001, .iconNum = 80});
    show({.type = ITEM_TYPE::chongwu, .id = 10002, .hasCorner = true, .shines = true});
    show({.type = ITEM_TYPE::xiake, .id = 102, .isGray = true});
    add().showSkill(1);
    Stars& stars = table.add<Stars>();
    stars.show(3, 5);
    stars.setPosition(20, 40);
});
