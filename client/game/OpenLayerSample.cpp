#include "engine/Sample.h"
#include "game/Game.h"
#include "game/OpenLayer.h"
#include "game/SampleGame.h"

static const Sample news("OpenLayer", [](Scene& scene) {
    scene.add<Image>("theme/menu_day.jpg").cover(scene.size());
    Game& game = SampleGame::get();
    game.player.m_levelUpAry = {.isLevelUp = true, .beforeLevel = 4, .curLevel = 14};
    OpenLayer::showNews(game, scene);
});
