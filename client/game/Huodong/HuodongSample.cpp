/*
 * Registers a sample that stands a game on the stage and changes to the events.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"

static const Sample events("Events", [](Scene&) {
    Game& game = SampleGame::get();
    SampleGame::stand(game);
    ChangeState(game, GAME_STATE::STATE_HUODONG);
});
