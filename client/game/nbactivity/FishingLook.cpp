// Fishing with the old man, and what he has caught.
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"

#include "layouts/nbhuodong/diaoyu_layer.h"

namespace {

// Shows the page with fixed figures as the running scene. The layout is returned so that a sample
// can lay a catch over it.
NbhuodongDiaoyuLayerLayout& lake(bool gone)
{
    auto scene = std::make_unique<HubPage<NbhuodongDiaoyuLayerLayout>>(23);
    auto& layout = scene->layout;
    layout.diaoyu_spine.add(ResMgr::createArma({.armaName = "Tamvo_diaoyulaozhe"}));
    layout.timeCountDown.setText("125:13:45");
    const auto best = things(
        std::vector{4, 8, 6, 14, 7}, std::vector{5101, 155, 6409, 10028, 4001}, std::vector{1, 1, 1, 1, 1});
    const int all[]{2, 5, 10, 20, 100};
    for (size_t i = 0; i < 5; i++) {
        auto look = Icon::lookOf(best[i]);
        // Here the place decides, and the first two shine; the page itself goes by poolId.
        look.shines = i < 2;
        layout.reward_item[i]->refreshIcon(look);
        // Three fifths are left, cut to whole numbers: 2 gives 1/2, 5 gives 3/5 and 100 gives
        // 60/100. With gone, the left figure is 0 in all five.
        layout.left[i]->setText((gone ? "0" : std::to_string(all[i] * 3 / 5)) + "/" + std::to_string(all[i]));
    }
    layout.costOneLabel.setText("50");
    layout.costTenLabel.setText("500");
    Stage::get().replace(std::move(scene));
    return layout;
}

const Sample fishing("look: game, fishing", [](Scene&) { lake(false); });

const Sample caught("look: game, fishing, a catch", [](Scene&) {
    auto& layout = lake(true);
    layout.shade_node.show();
    layout.reward_node.add<IconSprite>(RewardEntry{.type = ITEM_TYPE::daoju, .id = 4012, .num = 5});
});

}
