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

double until(Show& show, const std::function<bool()>& there)
{
    using Time = std::chrono::steady_clock;
    const auto start = Time::now();
    while (!there() && Time::now() - start < 10s) {
        show.stage.frame(1ms);
        show.stage.paint();
    }
    return std::chrono::duration<double, std::milli>(Time::now() - start).count();
}

const Bench equipment("equipment", [] {
    Show show;
    Visitor player(show.stage);
    Game& game = SampleGame::get([](Role& role) {
        role.get<Profile>().level = 60;
        role.get<Purse>().silver = 100'000'000;
        give(role, {{ITEM_TYPE::zhuangbei, 1415, 100}, {ITEM_TYPE::zhuangbei, 1402, 100}});
    });
    game.player.m_level = 60;
    game.player.m_silver = 100'000'000;
    show.stage.replace(std::make_unique<BaseScene>(game, BaseLayer::Params{}));
    show.stage.frame(0s);

    double best = 1e9;
    for (int i = 0; i < 5; i++) {
        setState(game, GAME_STATE::STATE_EQUIPMENT);
        best = std::min(best, until(show, [&] { return player.sees("@zbsuipian"); }));
        setState(game, GAME_STATE::STATE_BEIBAO);
        until(show, [&] { return player.sees("@wuxue"); });
    }
    printRow("the fullest equipment list opens", 150, best, "ms", 1);

    setState(game, GAME_STATE::STATE_EQUIPMENT);
    until(show, [&] { return player.sees("@zbsuipian"); });
    player.tap("@Intensify");
    player.pass(1s);
    best = 1e9;
    for (int i = 0; i < 5; i++) {
        const int64_t silver = game.player.m_silver;
        player.tapNamed("onceBtn");
        best = std::min(best, until(show, [&] { return game.player.m_silver < silver; }));
        player.pass(3s);
    }
    printRow("a strengthening is answered", 100, best, "ms", 1);
});

}
