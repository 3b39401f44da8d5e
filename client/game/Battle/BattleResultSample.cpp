// How fights end, over the field on which the losing side has gone.
#include "engine/Sample.h"
#include "game/Battle/Battle.h"
#include "game/Battle/BattleField.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/owned/FormationModel.h"
#include "game/owned/MapModel.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "utility/Things.h"

namespace {

// The side that is left stands on the field in all six slots, the own cards after a win and the
// foes after a loss, and the result opens over them. A caller gives only what differs between
// samples: name, most stars, coins and leave are overwritten here.
void end(Scene& scene, FightResult result)
{
    static constexpr std::array own{1, 101, 405, 155, 452, 707},
        foes{31312, 31314, 31311, 31313, 31315, 31313};
    auto& field = scene.add<BattleField>(battleStage(NORMAL_FUBEN, 130310));
    for (int slot = 1; slot <= 6; slot++) {
        // Slots count from 1 and the arrays from 0, so slot 6 takes index 5.
        const int id = (result.won ? own : foes)[size_t(slot - 1)];
        field
            .put({.place = {result.won ? OwnSide : FoeSide, slot},
                .entry
                = {.id = id, .slot = slot, .life = 100, .star = ResMgr::getItemStar(ITEM_TYPE::xiake, id)}})
            .show();
    }
    Game& game = SampleGame::get([](Role& role) {
        // The level is set first, because the experience is then reckoned from the role itself.
        role.get<Profile>().level = 42;
        role.get<Profile>().exp = nextLevelExp(role) * 2 / 3;
    });
    result.name = "10-正午";
    result.mostStars = 3;
    result.coins = {{.id = 2, .num = 1746}, {.id = 7, .num = 3291}, {.id = 6, .num = 438}};
    // BattleResult::back() calls this without testing it, so it has to hold something callable.
    result.leave = [] {};
    showResult(game, std::move(result));
}

Progress before(int level, float part)
{
    Progress progress{Player()};
    progress.level = level;
    progress.part = part;
    return progress;
}

const std::vector<RewardTriple> loot{{ITEM_TYPE::daoju, 4012, 2}, {ITEM_TYPE::zhuangbei, 1201},
    {ITEM_TYPE::canhun, 405, 2}, {ITEM_TYPE::daoju, 4016}, {ITEM_TYPE::zhuangbei_suipian, 2301, 5}};

const Sample won("Battle: won", [](Scene& scene) {
    end(scene,
        {.won = true,
            .difficulty = 2,
            .stars = 2,
            .things = {loot.begin(), loot.begin() + 3},
            .before = before(42, 0.5f)});
});
// The progress before is level 41, while end() puts the player at 42, so the result has a level to
// tell of.
const Sample wonMuch("Battle: won much, and a level", [](Scene& scene) {
    end(scene, {.won = true, .difficulty = 7, .stars = 3, .things = loot, .before = before(41, 0.8f)});
});
const Sample lost("Battle: lost",
    [](Scene& scene) { end(scene, {.difficulty = 3, .stars = 1, .before = before(42, 0.5f)}); });
const Sample lostAgain("Battle: lost again and again", [](Scene& scene) {
    Game& game = SampleGame::get([](Role& role) {
        train(role, 42, 0.8);
        role.get<Purse>().silver = 90'000;
    });
    for (int i = 0; i < 3; i++)
        game.get<MapModel>().lost(130310);
    // The result opens only when the formation's answer has come, and also when that has failed,
    // as the Failure is not looked at.
    game.get<FormationModel>().ask(scene.add<Node>().life().bind(
        [&scene](const Failure*) { end(scene, {.difficulty = 3, .stars = 1, .before = before(42, 0.5f)}); }));
});

}
