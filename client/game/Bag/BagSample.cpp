#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Things.h"

// What a player owns stands on the server; the bag is opened from another screen, as its button does it.
static const Sample bag("Bag", [](Scene&) {
    Game& game = SampleGame::get([](Role& role) {
        const std::pair<int, int> things[]{{4007, 80}, {4005, 6}, {4006, 4}, {4027, 1}, {4073, 1}, {57, 1},
            {4088, 156}, {4016, 40}, {4001, 2}, {4901, 6}, {4902, 12}, {4904, 1}};
        for (const auto& [id, count] : things)
            give(role, {ITEM_TYPE::daoju, id, count});
        give(role, {{ITEM_TYPE::wuxue, 5015}, {ITEM_TYPE::wuxue, 5006, 2}, {ITEM_TYPE::wuxue, 5003}});
    });
    Stage::get().replace(
        std::make_unique<BaseScene>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png"}));
    setState(game, GAME_STATE::STATE_BEIBAO);
});
