// The arena as a player in the middle of the ladder finds it, and what opens over it.
#include "engine/Sample.h"
#include "engine/Visitor.h"
#include "game/Arena/ArenaPopups.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

Game& enter()
{
    Game& game = SampleGame::get([](Role& role) {
        train(role, 42);
        role.get<Stamina>().add(86 - role.get<Stamina>().now());
        role.get<Endurance>().add(24 - role.get<Endurance>().now());
        give(role, {.id = Money::prestige, .num = 3420});
        people(role);  // Makes the others, which takes a busy machine longer than clients wait.
    });
    SampleGame::stand(game);
    ChangeState(game, GAME_STATE::STATE_ARENA);
    return game;
}

const Sample arena("Arena", [](Scene&) { enter(); });

const Sample moved("Arena: another rank", [](Scene& scene) {
    askWhetherToFight(
        scene, [] {}, [] {});
});
const Sample risen("Arena: risen", [](Scene&) { openRisen({.rank = 118, .climbed = 10, .gold = 45}, 118); });
const Sample again("Arena: risen again", [](Scene&) { openRisen({.rank = 118, .climbed = 10}, 96); });

}
