/*
 * Takes the player from the game server's welcome to the first fight or home. Without a role he
 * sees the prologue, names himself and is entered again as that role; goHome then asks for the
 * guide's progress, by which comeIn chooses the state. The requests belong to the login scene.
 */
#include "game/login/RoadIntoGame.h"

#include "engine/Settings.h"
#include "game/Drama/Drama.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/Tutorial/Tutorial.h"
#include "game/login/ChoosePlayerNameLayer.h"
#include "game/login/Entering.h"
#include "game/news/news.h"
#include "network/messages/gift.h"
#include "network/messages/help.h"
#include "network/messages/usr.h"
#include "sdk/CSDKShell.h"
#include "sdk/SDKTkData.h"

static void makeRole(Game& game, Scene& login)
{
    const auto enterAgain = [&game, &login] {
        game.server.send(
            enterGameAs(game.player), login,
            [&game, &login](const EnterReply&) { goHome(game, login, true); }, tellWhy);
    };
    login.add(std::make_unique<ChoosePlayerNameLayer>(game, enterAgain), 1000);
}

void tellPrologue(Game& game, Scene& login, const std::optional<Json>& fight)
{
    // A fight that is missing or can't be read doesn't stop the prologue, which then opens without
    // one.
    Message::Fault fault;
    openPrologue(game,
        fight ? Message::read<BattleRecord>(*fight, Message::Reading::Loose, fault) : std::nullopt,
        [&game, &login] { makeRole(game, login); });
}

static void comeIn(Game& game, int stored)
{
    auto& guide = game.get<TutoMgr>();
    // The stored progress must be resumed first, since plot() is read from it: 0 means the first
    // fight is still to come.
    guide.resume(stored);
    if (guide.plot() == 0)
        return ChangeState(game, GAME_STATE::STATE_BATTLE_FISRT);
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    openAnnouncements(game);
}

void goHome(Game& game, Scene& login, bool isNew)
{
    Settings::set("isExamined", OpenCheck::isExamined(game.player));
    CSDKShell::get().submitExtData({.isNewUser = isNew});
    SDKTKData::onLogin(game.player.m_uid);
    const auto answered = [&game](const auto&, const auto& guide) {
        if (guide)  // Else the server was only busy, and the next press leads on.
            comeIn(game, guide->guide);
    };
    game.server.sendAll(
        login, answered, [](const Failure&) {}, onlineReward::getRewardList(), getGuide());
}
