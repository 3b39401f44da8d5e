/*
 * Shows the real home layer as a sample, once with the sample player as he is and once with
 * everything running. The plain one is also the ground on which other samples open their popups.
 */
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/scenes/FeastDay.h"
#include "game/scenes/HomeSample.h"
#include "game/scenes/MainMenuLayer.h"

Game& showHomeLook(Scene& scene)
{
    Game& game = SampleGame::get();
    game.currentState = GAME_STATE::STATE_MAIN_MENU;
    scene.add<MainMenuLayer>(game);
    return game;
}

namespace {

const Sample home("MainMenuLayer", [](Scene& scene) { showHomeLook(scene); });

const Sample crowded("MainMenuLayer, a feast day", [](Scene& scene) {
    Game& game = SampleGame::get();
    game.currentState = GAME_STATE::STATE_MAIN_MENU;
    game.player.SERVER_URL.clear();  // No server would say so.
    // Before the layer is added, since that reads the record.
    celebrate(game.player);
    scene.add<MainMenuLayer>(game);
});

}
