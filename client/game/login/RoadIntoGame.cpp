#include "game/login/RoadIntoGame.h"

#include "game/GameStateManager.h"
#include "game/login/ChoosePlayerNameLayer.h"
#include "game/login/Entering.h"
#include "game/news/news.h"
#include "network/messages/gift.h"
#include "network/messages/help.h"
#include "sdk/CSDKShell.h"
#include "sdk/SDKTkData.h"

void makeRole(Game& game, Scene& login)
{
    const auto enterAgain = [&game, &login] {
        game.server.send(
            enterGameAs(game.player), login,
            [&game, &login](const EnterReply&) { goHome(game, login, true); }, tellWhy);
    };
    login.add(std::make_unique<ChoosePlayerNameLayer>(game, enterAgain), 1000);
}

void goHome(Game& game, Scene& login, bool isNew)
{
    CSDKShell::get().submitExtData({.isNewUser = isNew});
    SDKTKData::onLogin(game.player.m_uid);
    const auto answered
        = [&game](const std::optional<onlineReward::getRewardList::Reply>& reward, const auto&) {
              if (reward) {
                  game.player.m_onlineRewardTime = reward->seconds;
                  game.player.m_isShowOnlineReward = reward->running;
              }
              ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
              openAnnouncements(game);
          };
    game.server.sendAll(
        login, answered, [](const Failure&) {}, onlineReward::getRewardList(), getGuide());
}
