/*
 * Registers four samples that show the login's screens and windows one at a time, with made-up
 * accounts and callbacks that need no server.
 */
#include "engine/Sample.h"
#include "engine/Settings.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/login/AccountLayer.h"
#include "game/login/ChoosePlayerNameLayer.h"
#include "game/login/GenNamelayer.h"
#include "game/login/LoginScene.h"

static const Sample title("LoginScene", [](Scene&) {
    Game& game = SampleGame::get();
    game.player = {};  // Somebody who has never been here.
    Settings::remove("accid");
    Stage::get().replace(std::make_unique<LoginScene>(game));
});

static const Sample accounts("AccountLayer", [](Scene&) {
    // Account "3" has no role, to show how such a row looks. The others have names of different
    // lengths.
    for (const auto& [account, role] : {std::pair{"1", "渡口边等灯亮的那个小孩儿"}, {"2", "聂无舟"},
             {"3", ""}, {"4", "摆渡人"}, {"5", "阿苇"}, {"6", "叶红绫"}}) {
        // remember() isn't told the account, so each one is put in use before its role is noted.
        // The last, "6", stays in use.
        Accounts::use(account);
        Accounts::remember(role, "一区 青蓑渡");
    }
    openPopup(std::make_unique<AccountLayer>(AccountLayer::Login{
        .use =
            [](const std::string& account, auto then) {
                // Does at once what LoginScene does after the server's answer; without then() the
                // list wouldn't be read again.
                Accounts::use(account);
                then();
            },
        .enter = [] {},
    }));
});

static const Sample role("ChoosePlayerNameLayer",
    [](Scene& scene) { scene.add<ChoosePlayerNameLayer>(SampleGame::get(), [] {}); });

static const Sample account("GenNamelayer", [](Scene& scene) { scene.add<GenNamelayer>(SampleGame::get()); });
