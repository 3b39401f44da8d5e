#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/scenes/MainMenuLayer.h"

static const Sample home("MainMenuLayer", [](Scene& scene) { scene.add<MainMenuLayer>(SampleGame::get()); });
