// A shop for another money than gold, and the preview of rewards.
#include "data/data_lunjian_lunjian.h"
#include "engine/Image.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/popups/ExchangePage.h"
#include "game/popups/RewardPreview.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

// Level 45 and 50,000 spirit stones are given to the role first, so that the page has a player who
// can pay.
const Sample shop("ExchangePage", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    Game& game = SampleGame::get([](Role& role) {
        role.get<Profile>().level = 45;
        give(role, {.id = Money::spiritStone, .num = 50'000});
    });
    // The height is 40 less than the scene's and the page stands at 20, which leaves 20 free above
    // and below.
    auto& page = scene.add<ExchangePage>(
        game, Size{616, scene.size().height - 40}, PrestigeShop::Tower, [](int64_t) {});
    page.setPosition(12, 20);
    // The goods arrive through the reply handler that the page's constructor has bound.
    page.ask();
});

const Sample preview("RewardPreview", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    std::vector<RewardPreview::Row> floors;
    // One row for each floor, in the order of the table.
    for (const auto& floor : table<data_lunjian_lunjian>())
        floors.push_back(previewOf(floor, 30));
    openRewardPreview(SampleGame::get(),
        {.title = "@TalkSwordReward", .caption = "@SaturdayTxt", .rows = std::move(floors)});
});

}
