/*
 * Opens the question about three bags over an empty screen, once the server has told the real
 * sizes and prices of two of them.
 */
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/popups/LackBagSpaceLayer.h"

static const Sample dialog("LackBagSpaceLayer", [](Scene&) {
    Game& game = SampleGame::get();
    auto screen = std::make_unique<BaseScene>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png"});
    // Fetched before the screen is moved to the stage. The node stays where it is, and the
    // requests need it as their owner.
    const Node& page = screen->content();
    Stage::get().replace(std::move(screen));
    // The bags and their prices are the server's; only that they are full is pretended.
    game.server.sendAll(
        page,
        [&game](const auto& props, const auto& books) {
            // Needs both replies. Each bag is said to hold as much as it has room for; the third,
            // with a cost of -1, offers no purchase.
            if (props && books)
                LackBagSpaceLayer::open(game,
                    {{BAG_TYPE::daoju, props->size, props->cost, props->room},
                        {BAG_TYPE::wuxue, books->size, books->cost, books->room},
                        {BAG_TYPE::chongwu_suipian, 0, -1, 999}});
        },
        [](const Failure&) {}, getBag(), getKongFuList());
});
