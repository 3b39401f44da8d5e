// The dragon asleep and awake, and what opens over him.
#include "engine/Clock.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/boss/BossPopups.h"
#include "server/game/Others.h"
#include "server/game/bossbattle/Dragon.h"

namespace {

// Trains the role and hands back the game both samples start from. With isAwake the fight is also
// made to be running, whatever the hour.
Game& player(bool isAwake)
{
    if (isAwake)
        SampleGame::begin("worldBoss");
    Game& game = SampleGame::get([isAwake](Role& role) {
        train(role, 46);
        BossFight& fight = Dragon::fight(role.world);
        // A fight still under way is left as it is. One that is over gets its full life back, half
        // an hour to run and a fresh time of passing.
        if (isAwake && fight.isOver()) {  // It is late in the evening.
            fight.life = fight.fullLife;
            fight.ends = Clock::seconds() + 1800;
            fight.passed = Clock::seconds();
        }
    });
    SampleGame::stand(game);
    return game;
}
Game& visit()
{
    Game& game = player(true);
    ChangeState(game, GAME_STATE::STATE_WORLD_BOSS);
    return game;
}

const Sample awake("Dragon", [](Scene&) { visit(); });
const Sample asleep(
    "Dragon: asleep", [](Scene&) { ChangeState(player(false), GAME_STATE::STATE_WORLD_BOSS_NORMAL); });

// Shared by the samples below: "found" adds to a copy, and "gone" takes its rewards from here.
const BossStrike strike{.rewards = {{ITEM_TYPE::daoju, 2, 920}, {ITEM_TYPE::daoju, 5, 10}},
    .own = {{.damage = 1286400, .lastDamage = 1286400}}};
const Sample struck("Dragon: struck", [](Scene&) { showStrike(SampleGame::get(), strike); });
const Sample found("Dragon: found", [](Scene&) {
    BossStrike more = strike;
    more.rewards.push_back({ITEM_TYPE::daoju, 4012, 2});
    // Agrees with the two pieces of thing 4012 added above.
    more.found = 2;
    showStrike(SampleGame::get(), more);
});
const Sample gone("Dragon: gone", [](Scene&) {
    showBossEnd({.told = {.slayer = "江晚照", .damage = 128640000, .rank = 128}, .rewards = strike.rewards},
        {.slain = "@jishaleys", .gone = "@yishouwbjs"}, [] {});
});

}
