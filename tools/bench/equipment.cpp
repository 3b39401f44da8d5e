// What a player of equipment waits for, hundreds of times a week: the fullest list, and each strengthening.
#include "Bench.h"
#include "Show.h"

#include "engine/Visitor.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/owned/EquipModel.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

// Plays as a player would, through taps and what can be seen, on a role made rich enough
// beforehand to pay for every strengthening.
const Bench equipment("equipment", [] {
    Show show;
    Visitor player(show.stage);
    Game& game = SampleGame::get([](Role& role) {
        role.get<Profile>().level = 60;
        role.get<Purse>().silver = 100'000'000;
        give(role, {{ITEM_TYPE::zhuangbei, 1415, 100}, {ITEM_TYPE::zhuangbei, 1402, 100}});
    });
    show.stage.replace(std::make_unique<BaseScene>(game, BaseLayer::Params{}));
    // One frame lets the new scene take its place before anything is asked of it.
    show.stage.frame(0s);

    const auto openList = [&] {
        return show.wait(
            [&] { setState(game, GAME_STATE::STATE_EQUIPMENT); }, [&] { return player.sees("@zbsuipian"); });
    };
    double best = openList();
    // Each round goes to another screen first and waits until it is there; otherwise the list
    // would be seen at once and the time would be next to nothing.
    for (int i = 1; i < 5; i++) {
        show.wait([&] { setState(game, GAME_STATE::STATE_BEIBAO); }, [&] { return player.sees("@wuxue"); });
        best = std::min(best, openList());
    }
    // Nothing is done by hand here: 150 ms stands in its place as the limit, and a goal of 1 means
    // no more than that.
    printRow("the fullest equipment list opens", 150, best, "ms", 1);

    player.tap("@Intensify");
    player.pass(1s);
    best = 1e9;
    for (int i = 0; i < 5; i++) {
        // Read anew before each tap, as the answer is known by silver that has become less since.
        const int64_t silver = game.player.m_silver;
        const auto isPaid = [&] { return game.player.m_silver < silver; };
        best = std::min(best, show.wait([&] { player.tapNamed("onceBtn"); }, isPaid));
        player.pass(3s);  // The hammer falls.
        show.rest(500ms);  // Who presses sooner presses twice.
    }
    printRow("a strengthening is answered", 100, best, "ms", 1);
});

}
