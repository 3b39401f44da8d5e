/*
 * Samples of the story: a run of several dramas, a line under the longest name, and the prologue.
 */
#include "engine/Sample.h"
#include "game/Drama/Drama.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "server/game/usr/Prologue.h"
#include "utility/TipLabel.h"

namespace {

void say(Scene& scene, Game& game, std::vector<int> dramas)
{
    SampleGame::stand(game);
    scene.add<Node>();
    // The scene is asked of the stage when the time is up, not taken from before.
    Stage::get().scene()->after(100ms, [&game, dramas = std::move(dramas)] {
        tell(game, *Stage::get().scene(), dramas, [] { show_tip_label("完"); });
    });
}

const Sample said("Drama", [](Scene& scene) {
    say(scene, SampleGame::get(), {85, 86, 110204, 110205, 110206, 4});
});
const Sample longName("Drama, the longest name", [](Scene& scene) {
    Game& game = SampleGame::get();
    // Set before say(), because the layer reads the name when it shows the line.
    game.player.m_name = "渡口最后一个点灯的人没睡";
    say(scene, game, {110205});
});

const Sample prologuePlayed("Drama: the prologue", [](Scene& scene) {
    scene.add<Node>();
    openPrologue(SampleGame::get(), prologue(), [] { show_tip_label("选择侠客"); });
});

}
