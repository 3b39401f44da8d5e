/*
 * Shows a rise of two levels at once, which adds up rows 9 and 10.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/popups/ShengjiLayer.h"

static const Sample levelUp("ShengjiLayer", [](Scene&) {
    Game& game = SampleGame::get();
    SampleGame::stand(game);
    ShengjiLayer::open(game, 9, 11);
});
