/*
 * Registers three scenes of the prize windows: a list made by hand, a pool from the table and a
 * pool that isn't there.
 */
#include "engine/Image.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/popups/PrizePreview.h"

namespace {

const Sample few("PrizePreview", [](Scene& scene) {
    scene.add<Image>("theme/menu_day.jpg").cover(scene.size());
    std::vector<RewardEntry> prizes;
    // Nine stacks make three rows of 4, 4 and 1, with numbers of one and two digits.
    for (const int count : {2, 3, 4, 5, 6, 10, 15, 20, 30})
        prizes.push_back({.id = 4011, .num = count});
    openPrizes(SampleGame::get(), std::move(prizes));
});
const Sample pool("PrizePreview, pool", [](Scene& scene) {
    scene.add<Image>("theme/menu_day.jpg").cover(scene.size());
    openPrizePool(SampleGame::get(), 100);
});
// The window must open even though it has nothing to list.
const Sample unknown("PrizePreview, unknown pool", [](Scene& scene) {
    scene.add<Image>("theme/menu_day.jpg").cover(scene.size());
    openPrizePool(SampleGame::get(), 4711);
});

}
