/*
 * Two samples that record a rise in level, from 4 to 14 and from 1 to 60, and let showNews open
 * its popups over a menu picture.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/OpenLayer.h"
#include "game/SampleGame.h"

namespace {

void grow(Scene& scene, int from, int to)
{
    scene.add<Image>("theme/menu_day.jpg").cover(scene.size());
    Game& game = SampleGame::get();
    game.player.m_levelUpAry = {.isLevelUp = true, .beforeLevel = from, .curLevel = to};
    OpenLayer::showNews(game, scene);
}

const Sample news("OpenLayer", [](Scene& scene) { grow(scene, 4, 14); });
const Sample all("OpenLayer, all there is", [](Scene& scene) { grow(scene, 1, 60); });

}
