#include "engine/Sample.h"
#include "engine/Settings.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/login/ChoosePlayerNameLayer.h"
#include "game/login/GenNamelayer.h"
#include "game/login/LoginScene.h"

static const Sample title("LoginScene", [](Scene&) {
    Game& game = SampleGame::get();
    game.player = {};  // Somebody who has never been here.
    Settings::remove("accid");
    Stage::get().replace(std::make_unique<LoginScene>(game));
});

static const Sample role("ChoosePlayerNameLayer",
    [](Scene& scene) { scene.add<ChoosePlayerNameLayer>(SampleGame::get(), [] {}); });

static const Sample account("GenNamelayer", [](Scene& scene) { scene.add<GenNamelayer>(SampleGame::get()); });
