#include "engine/Sample.h"
#include "game/Drama/Drama.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "server/game/usr/Prologue.h"
#include "utility/TipLabel.h"

namespace {

const Sample said("Drama", [](Scene& scene) {
    Game& game = SampleGame::get();
    SampleGame::stand(game);
    scene.add<Node>();
    Stage::get().scene()->after(100ms, [&game] {
        tell(game, *Stage::get().scene(), {85, 86, 110204, 110205, 110206, 4}, [] { show_tip_label("完"); });
    });
});

const Sample prologuePlayed("Drama: the prologue", [](Scene& scene) {
    scene.add<Node>();
    openPrologue(SampleGame::get(), prologue(), [] { show_tip_label("选择侠客"); });
});

}
