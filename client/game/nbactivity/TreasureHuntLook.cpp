// The wheel in the palace, what a place of it can bring, and a chest that points open.
#include "data/data_item_item.h"
#include "data/data_rouletteitem_rouletteitem.h"
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"

#include "layouts/huodong/huodong_jifenjiangli.h"
#include "layouts/huodong/huodong_suijijiangli.h"
#include "layouts/huodong/huodong_suijijiangli_item.h"
#include "layouts/nbhuodong/tanbao_layer.h"

#include <cmath>
#include <numbers>

namespace {

using common::getLanguageString;

// Shows the page with the arrow at place shown, counted from 0, and free choosing the button and
// price. It returns the game because a caller's item list needs one.
Game& hunt(bool free, int shown)
{
    auto scene = std::make_unique<HubPage<NbhuodongTanbaoLayerLayout>>(14);
    auto& layout = scene->layout;
    const Size screen = Stage::get().size();
    // Wide screens have less height for the wheel. 768 by 1024 is exactly 0.75 and gets the
    // smaller one; 720 by 1280 is about 0.56 and keeps the layout's size.
    if (screen.width / screen.height >= 0.75f)
        layout.wheel.setScale(0.9f);
    layout.period.setText(getLanguageString("@ActivityTime", "2026年05月01日", "2026年05月07日"));
    layout.timeLabel.setText("125:13:45");
    for (int i = 0; i < 10; i++) {
        // Places 0 and 5 get fixed items; the others take the item of their table row, whose
        // number is one higher than i, so i = 1 reads row 2.
        const int item = i == 0 ? 4001
            : i == 5            ? 6409
                                : table<data_rouletteitem_rouletteitem>()[i + 1].itemDisplay;
        const RewardEntry thing{.type = ITEM_TYPE(table<data_item_item>()[item].type), .id = item};
        layout.slot[size_t(i)]->refreshIcon(thing);
        showName(*layout.name[size_t(i)], thing, ResMgr::Ground::Dark);
    }
    // Ten places make a fifth of pi, or 36 degrees, for each. For place 7 that is 252 degrees,
    // which puts the arrow at about 114, 198: left of the middle at 238 and lower in y.
    const float angle = float(shown) * std::numbers::pi_v<float> / 5;
    layout.arrow.setPosition(238 + 130 * std::sin(angle), 238 + 130 * std::cos(angle));
    layout.arrow.setRotation(float(shown) * 36);
    if (free)
        layout.oneBtn.setPicture("mianfei.png");
    layout.oneCost.setVisible(!free);
    layout.oneCostLabel.setText("50");
    layout.tenCostLabel.setText("500");
    layout.freeLabel.setText(free ? "2" : "0");
    layout.pointsLabel.setText("12860");
    layout.leftLabel.setText("18");
    Game& game = *HubLook::shown;
    Stage::get().replace(std::move(scene));
    return game;
}

const Sample wheel("look: game, treasure hunt", [](Scene&) { hunt(false, 7); });
const Sample freeHunt("look: game, treasure hunt, free", [](Scene&) { hunt(true, 0); });

struct FourThings final : Node {
    HuodongHuodongSuijijiangliItemLayout layout{*this};
};

// The page is put up first, as hunt() replaces the scene, and the popup is opened after it.
const Sample preview("look: game, treasure hunt, preview", [](Scene&) {
    hunt(false, 0);
    auto popup = std::make_unique<PopupLook<HuodongHuodongSuijijiangliLayout>>(Size{540, 604});
    const auto all = things(std::vector{7, 12, 12, 7, 6, 11, 7, 12, 7},
        std::vector{2, 53, 4012, 4001, 6409, 4902, 4016, 4093, 4007},
        std::vector{50000, 20, 5, 1, 1, 3, 2, 10, 8});
    // Three rows of four hold the nine things with three cells to spare. The number is written by
    // hand, so a list of more than twelve needs more rows here.
    addRows<FourThings>(popup->layout.listView, 3, [all](FourThings& row, int index) {
        for (size_t i = 0; i < 4; i++) {
            const size_t at = size_t(index) * 4 + i;
            // In the last row only index 8 has a thing; 9 to 11 are hidden and never read from the
            // list.
            row.layout.thing[i]->setVisible(at < all.size());
            if (at < all.size())
                row.layout.thing[i]->refresh(all[at]);
        }
    });
    openPopup(std::move(popup));
});

// One chest in its three states: ready, too few points, and taken. It stands over the wheel page,
// which also supplies the game for the list.
void chest(int needs, int points, bool taken)
{
    Game& game = hunt(false, 0);
    auto popup = std::make_unique<PopupLook<HuodongHuodongJifenjiangliLayout>>(Size{560, 400});
    auto& layout = popup->layout;
    layout.scoreLabel.setText(std::to_string(needs));
    // Enough means at least as many: 240 points enable the button for 200 but not for 300, where
    // it stays visible and disabled. A taken chest hides the button and shows its mark, whatever
    // the points.
    layout.okBtn.setEnabled(points >= needs);
    layout.okBtn.setVisible(!taken);
    layout.taken.setVisible(taken);
    auto& list = layout.listView.add<ItemList>(game, 4 * RewardItem::cellSize.width,
        things(std::vector{7, 12, 12, 7}, std::vector{2, 53, 4012, 4001}, std::vector{50000, 20, 5, 1}));
    // Half of the width left over goes to each side: a list 400 wide in a view of 500 starts at
    // 50.
    list.setPosition((layout.listView.size().width - list.size().width) / 2, 0);
    openPopup(std::move(popup));
}

// The three samples keep 240 points and change only what the chest needs and whether it was taken.
const Sample ready("look: game, points chest", [](Scene&) { chest(200, 240, false); });
const Sample notYet("look: game, points chest, not yet", [](Scene&) { chest(300, 240, false); });
const Sample taken("look: game, points chest, taken", [](Scene&) { chest(100, 240, true); });

}
