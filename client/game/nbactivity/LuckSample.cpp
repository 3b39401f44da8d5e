/*
 * Registers samples that show the luck pages with a prepared player, so they can be looked at
 * without playing up to them. Most go through showHall() with a function that sets up the role;
 * the black market is opened directly on a bare node.
 */
#include "game/Game.h"
#include "game/nbactivity/BlackMarket.h"
#include "game/nbactivity/HallSample.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/LuckyPool.h"
#include "server/game/activity/Scores.h"

using enum nbActivityShowType;

namespace {

void rich(Role& role)
{
    role.get<Profile>().level = 60;
    give(role, {.id = Money::treasurePoints, .num = 2680});
}

const Sample heroes("Hall, limited hero", [](Scene&) {
    showHall(LimitHero, [](Role& role) {
        rich(role);
        score(role, "limitedHero", 240);
    });
});
const Sample pool("Hall, lucky pool", [](Scene&) { showHall(luckyPool, rich); });
const Sample richPool("Hall, lucky pool, full of points", [](Scene&) {
    SampleGame::begin("luckyPool");
    showHall(luckyPool, [](Role& role) {
        rich(role);
        gatherLuck(role, Recruiting::Great, 24);
        gatherLuckOfPets(role, 24);
    });
});
const Sample hunt("Hall, treasure hunt", [](Scene&) { showHall(huanggongTanBao, rich); });
// The market needs a parent with a size, so the node is stretched over the scene. Its callback
// does nothing, because no hunt page waits for the points.
const Sample market("Hall, black market", [](Scene& scene) {
    Game& game = SampleGame::get(rich);
    SampleGame::begin("treasureHunt");
    Node& page = scene.add<Node>();
    page.setSize(scene.size());
    openBlackMarket(game, page, [](int64_t) {});
});

}
