#include "game/Friend/Friend.h"

#include "engine/Stage.h"
#include "game/Friend/FriendModel.h"
#include "game/Game.h"
#include "game/popups/RequestBox.h"
#include "utility/ResMgr.h"

void askFriendship(Game& game, const std::string& account)
{
    constexpr int s_oneself = 3200009;  // A row of data_error_error.
    if (game.player.checkIsSelfByAcc(account))
        return ResMgr::showErr(s_oneself);
    RequestBox::open(
        *Stage::get().scene(), [&game, account](const std::string& words, std::function<void()> heard) {
            askFriendship(game, account, words, std::move(heard));
        });
}

void askFriendship(
    Game& game, const std::string& account, const std::string& words, std::function<void()> heard)
{
    game.server.send(
        friend_::applyFriend{words, account}, game,
        [heard = std::move(heard)](const friend_::applyFriend::Reply& reply) {
            constexpr int s_asked = 3200115, s_askedAlready = 2900018;  // In data_error_error.
            if (heard)
                heard();
            ResMgr::showErr(reply.result == 1 ? s_asked : s_askedAlready);
        },
        [](const Failure& failure) { failure.tip(); });
}

void blockPlayer(Game& game, const std::string& account)
{
    game.get<FriendModel>().block(account);
}
