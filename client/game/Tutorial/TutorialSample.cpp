#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/Tutorial/Tutorial.h"
#include "server/game/Player.h"

namespace {

// Home, as a player of this level finds it who has this to learn.
void learn(int level, int plot)
{
    Game& game = SampleGame::get([level](Role& role) { role.get<Profile>().level = level; });
    game.player.m_level = level;
    game.get<TutoMgr>().resume(plot);
    setState(game, GAME_STATE::STATE_MAIN_MENU);
}

const Sample first("Tutorial", [](Scene& scene) { scene.add<Node>().after(0s, [] { learn(2, 40); }); });
const Sample folded(
    "Tutorial: a folded button", [](Scene& scene) { scene.add<Node>().after(0s, [] { learn(6, 550); }); });

}
