// The tower from its foot to the summit, who holds a floor, and its shop.
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/huashan/Defenders.h"
#include "server/game/Others.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"
#include "server/game/swordfight/Tower.h"

namespace {

// Prepares the role before the game is used: opened is the number of chests taken, so floor 6 with
// 5 means that the sixth still waits.
Game& enter(int floor, int opened)
{
    Game& game = SampleGame::get([&](Role& role) {
        train(role, 42);
        give(role, {.id = Money::spiritStone, .num = 12860});
        auto& tower = role.get<Tower>();
        tower.floor = floor;
        tower.opened = opened;
        // Somebody has fought once a floor is won, so one hero has fallen and another has 0.4
        // left. At the foot all are unhurt.
        if (floor > 0) {
            tower.lives[role.get<Team>().at(2).hero] = 0;
            tower.lives[role.get<Team>().at(3).hero] = 0.4;
        }
    });
    SampleGame::stand(game);
    return game;
}
void climb(int floor, int opened)
{
    ChangeState(enter(floor, opened), GAME_STATE::STATE_HUASHAN);
}

// The scene draws a floor below 0 as the foot.
const Sample foot("Tower", [](Scene&) { climb(-1, 0); });
const Sample first("Tower: the first floor", [](Scene&) { climb(1, 0); });
const Sample chest("Tower: a chest", [](Scene&) { climb(6, 5); });
const Sample further("Tower: further up", [](Scene&) { climb(10, 10); });
const Sample summit("Tower: the summit", [](Scene&) { climb(15, 15); });
const Sample shop("Tower: shop", [](Scene&) { ChangeState(enter(6, 6), GAME_STATE::STATE_HUASHAN_SHOP); });

const Sample defenders("Tower: defenders", [](Scene&) {
    // The window needs a TowerState, so it opens from the reply. Floor 7 is the one after the
    // floor reached, which lets the player choose a team.
    Game& game = enter(6, 6);
    game.server.send(
        huashan::state(), game,
        [&game](const TowerState& state) { openDefenders(game, state, 7, [](const TowerFought&) {}); },
        [](const Failure&) {});
});

}
